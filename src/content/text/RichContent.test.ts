/*
 * Tests `RichContent` as a mounted component: when it renders again, how it adapts colours and
 * tables, and how it treats clicks on links. The tests change the comment or the shared display
 * state, wait, and then inspect the real DOM.
 */
import { expect, onTestFinished, test } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import { directivesPlugin } from '../../components/directives'
import type { CommentRecord } from '../../core/records'
import { fontSizeLevel, isDarkMode } from '../../core/state/display'
import RichContent from './RichContent.vue'

/**
 * The comment is reactive, so a test can change `content` after mounting. The page is attached to
 * the document, and the app is unmounted when the test ends.
 */
function show(content: string) {
  const comment = reactive({ content, status: 1 }) as CommentRecord
  const app = createApp({ render: () => h(RichContent, { type: 'comment', comment }) })
  const page = document.body.appendChild(document.createElement('div'))
  app.use(directivesPlugin).mount(page)
  onTestFinished(() => app.unmount())
  const element = (selector: string) => page.querySelector<HTMLElement>(selector)
  return { comment, element }
}

/** Colours and layout are adapted a few ticks after the text is rendered. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5))

test('a text is rendered again only if its HTML has changed', async () => {
  const { comment, element } = show('<p>一</p>')
  const first = element('p')
  fontSizeLevel.value = 2
  await nextTick()
  // `toBe` compares the node itself: a new paragraph with the same text would fail.
  expect(element('p')).toBe(first)
  comment.content = '<p>二</p>'
  await nextTick()
  expect(element('p')?.textContent).toBe('二')
})

test('leaving dark mode restores the original colours', async () => {
  const { element } = show('<p style="color:black">一</p>')
  isDarkMode.value = true
  await settled()
  expect(element('p')?.style.color).toBe('var(--txt-black-color)')
  // Also resets the shared state for the tests that follow.
  isDarkMode.value = false
  await settled()
  expect(element('p')?.style.color).toBe('black')
})

test('a table beside other elements gets its own scrolling wrapper', async () => {
  const { element } = show(
    '<div class="marvek-table-wrapper"></div><div><p>一</p><table><tr><td style="width:300px">二</td></tr></table></div>',
  )
  // The paragraph gives the table a sibling, so the existing outer wrapper isn't enough.
  await settled()
  expect(element('.marvek-table-wrapper > table')).not.toBeNull()
  expect(element('td')?.getAttribute('style')).toBe('min-width: 300px;')
})

test('the default action of a click on a link is prevented', () => {
  // The `>` inside the title must not be taken for the end of the tag.
  const { element } = show('<a title=">" href="https://a.example">一</a>')
  const click = new MouseEvent('click', { bubbles: true, cancelable: true })
  // `defaultPrevented` can become true just for a cancelable event, and bubbling lets a listener
  // on an ancestor handle it.
  element('a')?.dispatchEvent(click)
  expect(click.defaultPrevented).toBe(true)
})
