export {
  clearSelection,
  holdEditorFocus,
  moveCaretToEnd,
  refocusEditor,
  refocusEditorNow,
  restoreCaret,
  setCaret,
  syncEditorSelection,
} from './caret'
export {
  scrollCaretIntoView,
  scrollEditorForCaret,
  setCaretTracking,
  updateCaretVisibility,
} from './caretInSight'
export { updateFakeCaretPosition } from './caretPlace'
export { default as EditableArea } from './EditableArea.vue'
export { default as EmojiPanel } from './EmojiPanel.vue'
export { createEditor, type Editor } from './editor'
export { defineEditorElements } from './elements'
export { toggleEmojiPanel } from './emojiPanel'
export { insertEmoji } from './emojis'
export {
  deleteBeforeCaret,
  insertHtml,
  insertText,
  resetEditor,
  setEditorHtml,
  writeEditorHtml,
} from './insertion'
export { default as MentionStrip } from './MentionStrip.vue'
export {
  cropVideoCover,
  imageProblem,
  insertImg,
  pickEditorVideo,
  removeEditorImage,
  removeEditorVideo,
  retryEditorUploads,
  uploadEditorImage,
} from './media'
export { getEditorContent, getUploadedEditorHtml, serializeEditorHtml } from './serialize'
export {
  clearSuggestions,
  insertMention,
  insertMentionTrigger,
  insertTopic,
  searchSuggestions,
  setTriggerContext,
} from './suggestions'
export type * from './types'
export * from './uploads'
export { useKeyboardDetection } from './useKeyboardDetection'
