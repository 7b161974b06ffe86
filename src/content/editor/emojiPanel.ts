/*
 * Switches between the emoji panel and the keyboard, and between the drawn caret and the browser's
 * own.
 */
import { hasMouse } from '../../core/page/pointer'
import { refocusEditorNow } from './caret'
import { updateFakeCaretPosition } from './caretPlace'
import type { Editor } from './editor'

export function toggleEmojiPanel(editor: Editor): void {
  const { emojiPanelState: panel } = editor
  panel.isShow = !panel.isShow
  if (panel.isShow) {
    // With a mouse, the text keeps its focus and needs no drawn caret.
    if (hasMouse()) return
    editor.editorElement?.blur()
    editor.keyboardVisible = false
    updateFakeCaretPosition(editor)
  } else {
    editor.hideCaret = false
    refocusEditorNow(editor)
  }
}
