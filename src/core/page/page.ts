/*
 * Helpers that act directly on the document: they copy and download through temporary elements,
 * restrict selection and copying, swallow clicks, scroll and report visibility. They share no
 * variables, but some write global state of the page, such as styles of the root elements and the
 * document's handler properties, so the latest call wins. The visibility watcher hands its cleanup
 * to `untilGone`.
 */
import { untilGone } from '../state/lifetime'

/** Always resolves; the old copy command serves where the clipboard is refused. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text)
  } catch {
    const input = document.createElement('textarea')
    input.value = text
    // Keeps the on-screen keyboard closed while the textarea has the focus.
    input.readOnly = true
    input.style.cssText = 'position:fixed;top:0;opacity:0'
    document.body.appendChild(input)
    input.select()
    input.setSelectionRange(0, text.length)
    document.execCommand('copy')
    input.remove()
  }
}

export function downloadByLink(file: { fileName: string; href: string; type?: string }): void {
  if (!file.href) return
  const link = document.createElement('a')
  link.href = file.href
  link.download = file.fileName
  link.hidden = true
  document.body.appendChild(link)
  link.click()
  // A blob stays in memory until its URL is revoked, so such a URL serves a single download.
  if ((file.type ?? 'Blob') === 'Blob') URL.revokeObjectURL(file.href)
  link.remove()
}

/** Turns the selection of text off or back on. */
export function setNoCopy(on: boolean | number = false): void {
  for (const element of [document.documentElement, document.body]) {
    element.style.webkitUserSelect = on ? 'none' : 'text'
    element.style.userSelect = on ? 'none' : 'text'
  }
  document.body.classList.toggle('appQzNocopy', Boolean(on))
}

/**
 * Uses the single handler properties, so each call replaces the handlers set there before. A
 * handler that returns false cancels the event.
 */
export function blockCopyShortcuts(on: boolean): void {
  document.oncontextmenu = () => !on
  document.onkeydown = (event) => !(on && event.ctrlKey && event.key.toLowerCase() === 'c')
}

/** Swallows every click for a while, such as the one that follows the touch that closed a sheet. */
export function blockClicks(ms?: number): void {
  const swallow = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  // The capture phase on the document comes before the handlers of the elements. The removal must
  // pass `true` as well, or it would not find this listener.
  document.addEventListener('click', swallow, true)
  // An `ms` of 0 also means 500.
  window.setTimeout(() => document.removeEventListener('click', swallow, true), ms || 500)
}

export function scrollToNextFrame(element: Element | null, options: ScrollToOptions): void {
  if (element) window.requestAnimationFrame(() => element.scrollTo(options))
}

export function watchPageVisibility(watcher: {
  onHide?: (code: 3) => void
  onShow?: (code: 4) => void
}): () => void {
  const tell = () => (document.hidden ? watcher.onHide?.(3) : watcher.onShow?.(4))
  document.addEventListener('visibilitychange', tell)
  return untilGone(() => document.removeEventListener('visibilitychange', tell))
}
