import { nextTick } from 'vue'
import { type Editor, setEditorTimer } from './editor'

const SYNC_TRIES = 10

const isInside = (editor: Editor, node: Node | null | undefined): boolean =>
  Boolean(node && editor.editorElement?.contains(node))

export const savedRange = (editor: Editor): Range | undefined =>
  isInside(editor, editor.range?.commonAncestorContainer) ? editor.range : undefined

export function liveRange(editor: Editor): Range | undefined {
  const selection = window.getSelection()
  if (!selection?.rangeCount || !isInside(editor, selection.anchorNode)) return undefined
  return selection.getRangeAt(0)
}

export function clearSelection(selection: Selection | null = window.getSelection()): void {
  selection?.removeAllRanges()
}

/** Selects the range, which also focuses the text, and saves it for when the focus is lost. */
export function selectRange(editor: Editor, range: Range): void {
  const selection = window.getSelection()
  selection?.removeAllRanges()
  selection?.addRange(range)
  editor.range = range.cloneRange()
}

const lengthOf = (node: Node): number => (node as Text).length ?? node.childNodes.length

export function collapsedRange(node: Node, offset: number): Range {
  const range = document.createRange()
  range.setStart(node, Math.max(0, Math.min(offset, lengthOf(node))))
  range.collapse(true)
  return range
}

export function setCaret(editor: Editor, node = editor.editorElement as Node, offset = 0): void {
  if (isInside(editor, node)) selectRange(editor, collapsedRange(node, offset))
}

/** The end of the text, but before a final `<br>`: text typed after that could start a new line. */
export function lastCaretPosition(node?: Node): [node: Node, offset: number] | undefined {
  const last = node?.lastChild
  if (!node || !last) return undefined
  if (last instanceof Text) return [last, last.length]
  const isUnit = last instanceof HTMLElement && last.contentEditable === 'false'
  if (last.hasChildNodes() && !isUnit) return lastCaretPosition(last)
  return [node, node.childNodes.length - (last.nodeName === 'BR' ? 1 : 0)]
}

export function endRange(editor: Editor): Range | undefined {
  const { editorElement } = editor
  if (!editorElement) return undefined
  return collapsedRange(...(lastCaretPosition(editorElement) ?? [editorElement, 0]))
}

export function moveCaretToEnd(editor: Editor): void {
  const range = endRange(editor)
  if (range) selectRange(editor, range)
}

export function restoreCaret(editor: Editor): void {
  const range = savedRange(editor)
  if (range) setCaret(editor, range.endContainer, range.endOffset)
  else moveCaretToEnd(editor)
}

/** Saves the caret position. If the caret is outside the editor, moves it back and retries. */
export function syncEditorSelection(editor: Editor, tries = SYNC_TRIES): void {
  const range = liveRange(editor)
  if (range) {
    editor.range = range.cloneRange()
    return
  }
  if (!editor.editorElement || !tries) return
  editor.editorElement.focus()
  restoreCaret(editor)
  setEditorTimer(editor, 'sync', 100, () => syncEditorSelection(editor, tries - 1))
}

/** Opens the keyboard, even if the text has the focus. Phones allow this only during a tap. */
export function refocusEditorNow(editor: Editor): void {
  const { editorElement } = editor
  if (!editorElement) return
  const range = savedRange(editor)?.cloneRange()
  if (liveRange(editor)) editorElement.blur()
  editorElement.focus()
  // Focusing alone would put the caret at the start of the text.
  if (range) selectRange(editor, range)
}

export function refocusEditor(editor: Editor, deferred = true): void {
  const refocus = () => refocusEditorNow(editor)
  if (deferred) window.setTimeout(refocus)
  else void nextTick(refocus)
}

/** Call this when a tap on a button takes the focus from the text, to keep `hasFocus` true. */
export function holdEditorFocus(editor: Editor, autoRelease = true): void {
  if (!editor.hasFocus) return
  editor.canBlur = false
  editor.lastScrollTop = editor.editorScrollBox?.scrollTop ?? 0
  const release = () => {
    editor.canBlur = true
  }
  if (autoRelease) setEditorTimer(editor, 'holdFocus', 800, release)
  else window.clearTimeout(editor.timers.get('holdFocus'))
}

export function findMonomerAncestor(editor: Editor, className: string): HTMLElement | undefined {
  const node = savedRange(editor)?.startContainer
  const parent = node?.parentElement
  return className && parent?.classList.contains(className) ? parent : undefined
}
