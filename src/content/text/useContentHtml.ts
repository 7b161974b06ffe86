/*
 * Keeps the HTML inside a container element in step with a text and with the settings that affect
 * how it is rendered. A watcher started on mount turns the text into HTML, sanitizes it, writes it
 * into the container and then highlights its code blocks. A second watcher handles the reading
 * position of a topic when the font size changes.
 */
import { nextTick, onMounted, type Ref, watch } from 'vue'
import { highlightCodeBlock } from '../../components/text/highlight'
import { isAdminMode, topic } from '../../core/post'
import type { CommentRecord } from '../../core/records'
import { fontSizeLevel, isDarkMode } from '../../core/state/display'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'
import { keepReadingPosition } from './readingPlace'
import { type ContentRenderContext, renderContentHtml } from './renderContent'
import { useSidewaysScrollGuard } from './useSidewaysScrollGuard'

export function useContentHtml(
  container: Readonly<Ref<HTMLElement | null>>,
  text: () => unknown,
  context: () => ContentRenderContext = () => ({ type: 'topic' }),
): void {
  useSidewaysScrollGuard(container)
  const isTopic = () => context().type === 'topic'
  const status = () =>
    isTopic() ? topic.value?.status : (context().comment as CommentRecord | null)?.status

  let lastRender: { box?: HTMLElement; html?: string; dark?: boolean } = {}
  function show(): void {
    const box = container.value
    if (!box) return
    const html = renderContentHtml(text(), context(), container)
    // Dark mode overwrites colours in the page, so a change of mode renders the text again.
    const dark = isDarkMode.value
    // A watched source can change without altering the HTML. Setting `innerHTML` again would
    // replace all nodes in the box, so an identical render into the same element is skipped.
    if (lastRender.box === box && lastRender.html === html && lastRender.dark === dark) return
    lastRender = { box, html, dark }
    box.innerHTML = sanitizeHtml(html)
    const blocks = box.querySelectorAll<HTMLElement>('pre code')
    for (const code of Array.from(blocks)) void highlightCodeBlock(code)
  }

  onMounted(() => {
    const sources = [container, text, status, fontSizeLevel, isDarkMode, isAdminMode]
    watch(sources, show, { immediate: true, flush: 'post' })
  })
  // Synchronous, to measure the text before its font size changes.
  watch(
    fontSizeLevel,
    () => {
      // `keepReadingPosition` itself runs at once, in the old layout. Only what it returns waits
      // for `nextTick`.
      if (container.value && isTopic()) void nextTick(keepReadingPosition(container.value))
    },
    { flush: 'sync' },
  )
}
