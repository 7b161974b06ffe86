import { onMounted, onScopeDispose } from 'vue'
import type { Editor } from './editor'

/** Pixels. Browser bars also resize the page, but are smaller than any keyboard. */
const MIN_KEYBOARD_HEIGHT = 100

/** Some web views shrink the page for the keyboard, others put the keyboard over the page. */
function visibleSize(): { width: number; height: number } {
  const { visualViewport: view, innerHeight } = window
  const height = view ? Math.min(innerHeight, view.height * view.scale) : innerHeight
  return { width: document.documentElement.clientWidth, height }
}

export function useKeyboardDetection(editor: Editor): void {
  let sizeWithoutKeyboard = visibleSize()

  function detectKeyboardResize(): void {
    const { width, height } = visibleSize()
    // After turning or splitting the screen, the old height is no longer valid.
    if (width !== sizeWithoutKeyboard.width) sizeWithoutKeyboard = { width, height }
    else {
      sizeWithoutKeyboard.height = Math.max(sizeWithoutKeyboard.height, height)
      editor.keyboardVisible = height < sizeWithoutKeyboard.height - MIN_KEYBOARD_HEIGHT
    }
  }

  const targets = [window, window.visualViewport]
  onMounted(() => {
    sizeWithoutKeyboard = visibleSize()
    for (const target of targets) target?.addEventListener('resize', detectKeyboardResize)
  })
  onScopeDispose(() => {
    for (const target of targets) target?.removeEventListener('resize', detectKeyboardResize)
  })
}
