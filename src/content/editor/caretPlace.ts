import { collapsedRange, endRange, savedRange } from './caret'
import { type Editor, setEditorTimer } from './editor'

interface CaretRect {
  left: number
  top: number
  bottom: number
}

function rectOf(node?: Node): DOMRect | undefined {
  if (!node) return undefined
  const around = document.createRange()
  around.selectNode(node)
  const rect = around.getBoundingClientRect()
  return rect.width || rect.height ? rect : undefined
}

/**
 * Where a caret stands on the screen. It is only measured: a helper element in the text would break
 * off what an input method is composing, and the browser's undo.
 */
export function getCaretRect(range?: Range): CaretRect | undefined {
  if (!range) return undefined
  const { endContainer: container, endOffset: offset } = range
  const own = collapsedRange(container, offset).getClientRects()[0]
  if (own?.height) return own
  const before = container.childNodes[offset - 1]
  const rectBefore = before?.nodeName === 'BR' ? undefined : rectOf(before)
  if (rectBefore) return { left: rectBefore.right, top: rectBefore.top, bottom: rectBefore.bottom }
  return rectOf(container.childNodes[offset]) ?? rectOf(container)
}

/** Draws a caret where the next emoji will go, since the area has no focus then. */
export function placeFakeCaret(editor: Editor): void {
  const area = editor.editorElement?.getBoundingClientRect()
  const caret = getCaretRect(savedRange(editor) ?? endRange(editor))
  editor.styleObj =
    area && caret
      ? { left: caret.left - area.left, top: (caret.top + caret.bottom) / 2 - area.top }
      : undefined
}

export function updateFakeCaretPosition(editor: Editor): void {
  setEditorTimer(editor, 'fakeCaret', 300, () => placeFakeCaret(editor))
}
