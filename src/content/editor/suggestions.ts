/*
 * Finds an @ or # before the caret, looks up matching names and inserts the chosen one. Input
 * starts a delayed scan, which stores a trigger object in the editor and then starts a delayed
 * search. That object also serves as the search's ticket: once editor.trigger holds another one,
 * late results are discarded. Choosing a suggestion inserts its text and ends the trigger.
 */
import { commonApi } from '../../core/api/commonApi'
import { refocusEditorNow, savedRange } from './caret'
import { type Editor, readArea, setEditorTimer } from './editor'
import { insertText } from './insertion'
import type { MaskSuggestion, TopicSuggestion, TriggerContext } from './types'

export function findTrigger(
  range: Range | undefined,
  triggers: readonly string[],
): TriggerContext | undefined {
  const { startContainer: node, startOffset: offset = 0 } = range ?? {}
  // If the caret lies between nodes, the node before it is examined, and its whole text counts as
  // being before the caret. At offset 0 there is no such node.
  const container = node instanceof Text ? node : node?.childNodes[offset - 1]
  if (!(container instanceof Text)) return undefined
  const end = container === node ? offset : container.length
  // Walks back from the caret, so the nearest trigger wins. For a@b#c with the caret at 5, it
  // stops at # with start 3, end 5 and keyword c. A normal or non-breaking space ends the walk
  // without a result.
  for (let start = end - 1; start >= 0; start--) {
    const char = container.data[start]
    if (char === ' ' || char === '\u00a0') return undefined
    if (triggers.includes(char)) {
      return { char, keyword: container.data.slice(start + 1, end), start, end, container }
    }
  }
  return undefined
}

function emptySuggestions(editor: Editor): void {
  editor.maskSuggestions = []
  editor.topicSuggestions = []
}

export function setTriggerContext(editor: Editor, context: TriggerContext | undefined): void {
  editor.trigger = context
}

/**
 * The trigger must already be set when this is called, because it is captured here for the later
 * comparison.
 */
export function searchSuggestions(editor: Editor, char: string, keyword: string): void {
  emptySuggestions(editor)
  const { trigger } = editor
  // Compares identity, not content: a new scan makes a new object, so even the same keyword typed
  // again invalidates the older request.
  const isCurrent = () => editor.trigger === trigger
  setEditorTimer(editor, 'search', 500, async () => {
    // A lone @ or # sends no request, and the lists stay empty.
    if (!keyword || !isCurrent()) return
    if (char === '@') {
      const { data } = await commonApi.searchMask(keyword)
      if (isCurrent() && Array.isArray(data)) editor.maskSuggestions = data
    } else if (char === '#') {
      const { data } = await commonApi.searchTopic(keyword, 10)
      if (isCurrent() && Array.isArray(data)) editor.topicSuggestions = data
    }
  })
}

/**
 * Clearing the trigger also makes a running search outdated, so its answer can't fill the lists
 * again.
 */
function dropTrigger(editor: Editor): void {
  editor.trigger = undefined
  emptySuggestions(editor)
}

/** Removes the suggestions after the current tap, because that tap may be on one of them. */
export function clearSuggestions(editor: Editor): void {
  setEditorTimer(editor, 'clearSuggestions', 0, () => dropTrigger(editor))
}

export function onEditorInput(editor: Editor): void {
  readArea(editor)
  setEditorTimer(editor, 'scan', 300, () => {
    // The caret is read when the timer fires, not at the time of the input.
    const trigger = findTrigger(savedRange(editor), editor.triggers)
    if (!trigger?.char) {
      dropTrigger(editor)
      return
    }
    setTriggerContext(editor, trigger)
    searchSuggestions(editor, trigger.char, trigger.keyword)
  })
}

/**
 * The non-breaking space ends the mention: findTrigger stops there, so typing on doesn't search
 * for the name again.
 */
export function insertMention(editor: Editor, { maskName }: MaskSuggestion): void {
  insertText(editor, `@${maskName}\u00a0`, true)
  clearSuggestions(editor)
}

export function insertMentionTrigger(editor: Editor): void {
  if (document.activeElement !== editor.editorElement) refocusEditorNow(editor)
  insertText(editor, '@')
}

export function insertTopic(editor: Editor, { name }: TopicSuggestion): void {
  const { insertTopic: insertIntoField, keyword = '' } = editor.trigger ?? {}
  // The trigger came from the title field, so its callback receives the typed keyword and the
  // chosen name, and the editor's text stays untouched.
  if (insertIntoField) {
    insertIntoField(keyword, name)
    return
  }
  insertText(editor, `#${name}#\u00a0`, true)
  dropTrigger(editor)
}
