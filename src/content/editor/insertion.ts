import { escapeHtml } from '../../core/text/markupText'
import { sanitizeHtml } from '../../core/text/sanitizeHtml'
import { collapsedRange, endRange, restoreCaret, savedRange, selectRange } from './caret'
import { scrollCaretIntoView } from './caretInSight'
import { placeFakeCaret } from './caretPlace'
import { type Editor, EMPTY_HTML } from './editor'

/** The typed "@…" or "#…" up to the caret, while it still stands in the text. */
function triggerRange({ trigger }: Editor, caret: Range): Range | undefined {
  const { container, char, start = 0, end = 0 } = trigger ?? {}
  if (!container?.isConnected || container.data[start] !== char) return undefined
  // Letters typed since the search began belong to it too.
  const isBehind = caret.endContainer === container && caret.endOffset > end
  const range = collapsedRange(container, start)
  range.setEnd(container, Math.min(isBehind ? caret.endOffset : end, container.length))
  return range
}

/**
 * Puts markup of our own at the caret, in place of what is selected. The browser's editing command
 * does it, so that paragraphs stay whole and undo takes it back.
 */
export function insertHtml(editor: Editor, html: string, replaceTrigger = false): void {
  const caret = savedRange(editor) ?? endRange(editor)
  if (!caret || !html) return
  selectRange(editor, (replaceTrigger && triggerRange(editor, caret)) || caret)
  document.execCommand('insertHTML', false, html)
  scrollCaretIntoView(editor)
}

/**
 * Literally as it is: nothing in it counts as markup. Line feeds stay what they are, and the area
 * shows them; the editing command would tear paragraphs apart at line break elements.
 */
export function insertText(editor: Editor, text: string, replaceTrigger = false): void {
  const html = escapeHtml(text.replace(/\r\n?/g, '\n')).replace(/\u00a0/g, '&nbsp;')
  insertHtml(editor, html, replaceTrigger)
}

/** For changes while the keyboard is away: the area must not keep the focus, which would open it. */
export function withoutKeyboard(editor: Editor, change: () => void): void {
  editor.emojiPanelState.isInsert = true
  change()
  editor.editorElement?.blur()
  window.setTimeout(() => {
    editor.emojiPanelState.isInsert = false
  })
  placeFakeCaret(editor)
}

/** Behind each emoji stands a letter without width: deleting that alone would look like nothing. */
export const isBehindNothing = (range: Range | undefined): boolean =>
  range?.endContainer instanceof Text &&
  range.collapsed &&
  range.endContainer.data[range.endOffset - 1] === '\u200b'

/** The emoji panel's own delete key. It takes letters, pictures and line breaks, not paragraphs. */
export function deleteBeforeCaret(editor: Editor): void {
  const range = savedRange(editor)
  if (!range) return
  const { endContainer: node, endOffset: offset } = range
  const startsText = node instanceof Text && node.length > 0 && !offset && !node.previousSibling
  if (range.collapsed && startsText) return
  withoutKeyboard(editor, () => {
    selectRange(editor, range)
    if (isBehindNothing(range)) document.execCommand('delete')
    document.execCommand('delete')
  })
}

/** Stored texts may come wrapped, or with their percent signs written for an address. */
function readStoredHtml(html: string): Element {
  let text = html
  if (!html.includes('<') && /%3c/i.test(html)) {
    try {
      text = decodeURIComponent(html)
    } catch {
      // It was no such text after all.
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

/** Replaces everything. The caret goes to the end, without calling the keyboard. */
export function writeEditorHtml(editor: Editor, html: string): void {
  if (!html) return
  const content = readStoredHtml(html)
  for (const emoji of content.querySelectorAll('.editor-emoji')) {
    // The id that is sent; sanitising leaves it only here.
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
