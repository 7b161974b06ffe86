import { hasMouse } from '../../core/page/pointer'
import { escapeHtml } from '../../core/text/markupText'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'
import { collapsedRange, endRange, restoreCaret, savedRange, selectRange } from './caret'
import { scrollCaretIntoView } from './caretInSight'
import { placeFakeCaret } from './caretPlace'
import { type Editor, EMPTY_HTML } from './editor'

function triggerRange({ trigger }: Editor, caret: Range): Range | undefined {
  const { container, char, start = 0, end = 0 } = trigger ?? {}
  if (!container?.isConnected || container.data[start] !== char) return undefined
  // Also replaces characters that the user has typed after the search for suggestions started.
  const isAfter = caret.endContainer === container && caret.endOffset > end
  const range = collapsedRange(container, start)
  range.setEnd(container, Math.min(isAfter ? caret.endOffset : end, container.length))
  return range
}

/** Expects safe HTML. Users can only undo changes that are made with `execCommand`. */
export function insertHtml(editor: Editor, html: string, replaceTrigger = false): void {
  const caret = savedRange(editor) ?? endRange(editor)
  if (!caret || !html) return
  selectRange(editor, (replaceTrigger && triggerRange(editor, caret)) || caret)
  document.execCommand('insertHTML', false, html)
  scrollCaretIntoView(editor)
}

/** Inserts line feeds, not `<br>` elements, at which `execCommand` would split the paragraph. */
export function insertText(editor: Editor, text: string, replaceTrigger = false): void {
  const html = escapeHtml(text.replace(/\r\n?/g, '\n')).replace(/\u00a0/g, '&nbsp;')
  insertHtml(editor, html, replaceTrigger)
}

export function withoutKeyboard(editor: Editor, change: () => void): void {
  editor.emojiPanelState.isInsert = true
  change()
  window.setTimeout(() => {
    editor.emojiPanelState.isInsert = false
  })
  if (hasMouse()) return
  editor.editorElement?.blur()
  placeFakeCaret(editor)
}

/** Emojis are followed by a zero-width space. Deleting only that would have no visible effect. */
export const isAfterZeroWidthSpace = (range: Range | undefined): boolean =>
  range?.endContainer instanceof Text &&
  range.collapsed &&
  range.endContainer.data[range.endOffset - 1] === '\u200b'

/** The emoji panel's delete key. Unlike Backspace, it doesn't join text to the paragraph above. */
export function deleteBeforeCaret(editor: Editor): void {
  const range = savedRange(editor)
  if (!range) return
  const { endContainer: node, endOffset: offset } = range
  const startsText = node instanceof Text && node.length > 0 && !offset && !node.previousSibling
  if (range.collapsed && startsText) return
  withoutKeyboard(editor, () => {
    selectRange(editor, range)
    if (isAfterZeroWidthSpace(range)) document.execCommand('delete')
    document.execCommand('delete')
  })
}

/** Stored texts can have a wrapper element or be URL-encoded. */
function readStoredHtml(html: string): Element {
  let text = html
  if (!html.includes('<') && /%3c/i.test(html)) {
    try {
      text = decodeURIComponent(html)
    } catch {
      // The text isn't URL-encoded after all.
    }
  }
  const { body } = new DOMParser().parseFromString(sanitizeHtml(text), 'text/html')
  const { firstElementChild: first } = body
  return first?.getAttribute('class')?.includes('article-editor') ? first : body
}

function showHtml(editor: Editor, html: string): void {
  const { editorElement } = editor
  if (editorElement) {
    editorElement.innerHTML = html || EMPTY_HTML
    editor.range = endRange(editor)
    if (document.activeElement === editorElement) restoreCaret(editor)
  }
  editor.html = html
  editor.editorTextContent = editorElement?.textContent ?? ''
}

export function writeEditorHtml(editor: Editor, html: string): void {
  if (!html) return
  const content = readStoredHtml(html)
  for (const emoji of content.querySelectorAll('.editor-emoji')) {
    // Sanitising removes the attribute with the emoji's id, which is needed for sending.
    const [, id] = /^\[emoji:(.+)\]$/.exec(emoji.getAttribute('alt') ?? '') ?? []
    if (id) emoji.setAttribute('data', id)
  }
  showHtml(editor, content.innerHTML)
}

export const setEditorHtml = writeEditorHtml

export function resetEditor(editor: Editor): void {
  editor.maskSuggestions = []
  editor.topicSuggestions = []
  editor.editorImages = []
  editor.editorVideos = []
  showHtml(editor, '')
}
