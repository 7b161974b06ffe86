import { nextTick, onMounted, type Ref, watch } from 'vue'
import { highlightCodeBlock } from '../../components/text/highlight'
import { isAdminMode, topic } from '../../core/post'
import type { CommentRecord } from '../../core/records'
import { fontSizeLevel, isDarkMode } from '../../core/state/display'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'
import { holdReadingPlace } from './readingPlace'
import { type ContentRenderContext, renderContentHtml } from './renderContent'
import { useSidewaysScrollGuard } from './useSidewaysScrollGuard'

/** Keeps the element filled with a stored text, its pictures and emojis drawn. */
export function useContentHtml(
  container: Readonly<Ref<HTMLElement | null>>,
  text: () => unknown,
  context: () => ContentRenderContext = () => ({ type: 'topic' }),
): void {
  useSidewaysScrollGuard(container)
  const isTopic = () => context().type === 'topic'
  const status = () =>
    isTopic() ? topic.value?.status : (context().comment as CommentRecord | null)?.status

  let shown: { box?: HTMLElement; html?: string; dark?: boolean } = {}
  function show(): void {
    const box = container.value
    if (!box) return
    const html = renderContentHtml(text(), context(), container)
    // Colours fitted to dark mode are not to be had back: a switch starts from the stored text.
    const dark = isDarkMode.value
    if (shown.box === box && shown.html === html && shown.dark === dark) return
    shown = { box, html, dark }
    box.innerHTML = sanitizeHtml(html)
    const blocks = box.querySelectorAll<HTMLElement>('pre code')
    for (const code of Array.from(blocks)) void highlightCodeBlock(code)
  }

  onMounted(() => {
    const sources = [container, text, status, fontSizeLevel, isDarkMode, isAdminMode]
    watch(sources, show, { immediate: true, flush: 'post' })
  })
  // At once: the page still shows the old letters.
  watch(
    fontSizeLevel,
    () => {
      if (container.value && isTopic()) void nextTick(holdReadingPlace(container.value))
    },
    { flush: 'sync' },
  )
}
