import { collapsedRange, endRange, savedRange } from './caret'
import { type Editor, setEditorTimer } from './editor'

interface CaretRect {
  left: number
  top: number
  bottom: number
}

function rectOf(node?: Node): DOMRect | undefined {
  if (!node) return undefined
  const range = document.createRange()
  range.selectNode(node)
  const rect = range.getBoundingClientRect()
  return rect.width || rect.height ? rect : undefined
}

/** Measures without inserting an element: that would interrupt input methods and break undo. */
export function getCaretRect(range?: Range): CaretRect | undefined {
  if (!range) return undefined
  const { endContainer: container, endOffset: offset } = range
  const caretRect = collapsedRange(container, offset).getClientRects()[0]
  if (caretRect?.height) return caretRect
  const before = container.childNodes[offset - 1]
  const rectBefore = before?.nodeName === 'BR' ? undefined : rectOf(before)
  if (rectBefore) return { left: rectBefore.right, top: rectBefore.top, bottom: rectBefore.bottom }
  return rectOf(container.childNodes[offset]) ?? rectOf(container)
}

/** Positions the caret that is drawn while the emoji panel is open: the text has no focus then. */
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
