/*
 * Renders a piece of interview text into an element and repeats this when the text, the post's
 * status or a display setting changes. The watcher starts on mounting and runs after Vue has
 * updated the DOM, so the element is up to date when it is filled.
 */
import { onMounted, type ShallowRef, watch } from 'vue'
import { renderContentHtml } from '../../../../content/text/renderContent'
import { useSidewaysScrollGuard } from '../../../../content/text/useSidewaysScrollGuard'
import { isAdminMode, topic } from '../../../../core/post'
import { fontSizeLevel, isDarkMode } from '../../../../core/state/display'
import { sanitizeHtml } from '../../../../core/text/sanitizeHtml'

/** Keeps the element filled with a piece of the interview's text, its pictures and emojis drawn. */
export function useContentHtml(
  container: Readonly<ShallowRef<HTMLElement | null>>,
  content: () => string | undefined,
): void {
  useSidewaysScrollGuard(container)
  const show = () => {
    if (!container.value) return
    // The HTML is sanitized as the last step, after rendering, because it goes straight into
    // `innerHTML`.
    const html = renderContentHtml(content(), { type: 'topic' }, container)
    container.value.innerHTML = sanitizeHtml(html)
  }
  onMounted(() =>
    watch(
      [container, content, () => topic.value?.status, fontSizeLevel, isDarkMode, isAdminMode],
      show,
      { immediate: true, flush: 'post' },
    ),
  )
}
