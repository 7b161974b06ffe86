export {
  clearSelection,
  refocusEditor,
} from './caret'
export {
  scrollCaretIntoView,
  setCaretTracking,
  updateCaretVisibility,
} from './caretInSight'
export { default as EditableArea } from './EditableArea.vue'
export { default as EmojiPanel } from './EmojiPanel.vue'
export { createEditor, type Editor } from './editor'
export { defineEditorElements } from './elements'
export { toggleEmojiPanel } from './emojiPanel'
export {
  resetEditor,
  setEditorHtml,
} from './insertion'
export { default as MentionStrip } from './MentionStrip.vue'
export {
  cropVideoCover,
  imageProblem,
  insertImg,
  pickEditorVideo,
  retryEditorUploads,
  uploadEditorImage,
} from './media'
export { getEditorContent, getUploadedEditorHtml } from './serialize'
export {
  clearSuggestions,
  insertMentionTrigger,
  insertTopic,
  searchSuggestions,
  setTriggerContext,
} from './suggestions'
export type * from './types'
export { createUnsentTexts } from './unsentTexts'
export * from './uploads'
export { useKeyboardDetection } from './useKeyboardDetection'
