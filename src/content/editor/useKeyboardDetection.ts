import { onMounted, onScopeDispose } from 'vue'
import type { Editor } from './editor'

/** Browsers' own bars come and go too, but are lower than any keyboard. */
const LEAST_KEYBOARD_HEIGHT = 100

/** Some web views shrink for the keyboard, others lay it over the page. */
function visibleSize(): { width: number; height: number } {
  const { visualViewport: view, innerHeight } = window
  const height = view ? Math.min(innerHeight, view.height * view.scale) : innerHeight
  return { width: document.documentElement.clientWidth, height }
}

/** Keeps `keyboardVisible` true to what the page can see of the keyboard. */
export function useKeyboardDetection(editor: Editor): void {
  let free = visibleSize()

  function detectKeyboardResize(): void {
    const { width, height } = visibleSize()
    // Turned or split screens start anew.
    if (width !== free.width) free = { width, height }
    else {
      free.height = Math.max(free.height, height)
      editor.keyboardVisible = height < free.height - LEAST_KEYBOARD_HEIGHT
    }
  }

  const targets = [window, window.visualViewport]
  onMounted(() => {
    free = visibleSize()
    for (const target of targets) target?.addEventListener('resize', detectKeyboardResize)
  })
  onScopeDispose(() => {
    for (const target of targets) target?.removeEventListener('resize', detectKeyboardResize)
  })
}
