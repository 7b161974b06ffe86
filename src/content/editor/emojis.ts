/*
 * Loads and records recently used emojis, and puts emojis into the text as pictures. An inserted
 * picture carries its emoji id, by which `refreshEmojiImages` later finds the current URL in the
 * catalogue.
 */
import { ref } from 'vue'
import { host } from '#host'
import { commonApi } from '../../core/api/commonApi'
import type { EmojiItem } from '../../core/records'
import { createUuid } from '../../core/text/ids'
import { escapeAttribute } from '../../core/text/markupText'
import { emojiCatalogue, loadEmojiCatalogue, withProxy } from '../text/emojiCatalogue'
import type { Editor } from './editor'
import { insertHtml, withoutKeyboard } from './insertion'

export const recentEmojis = ref<EmojiItem[]>([])

/**
 * A failed request empties the list instead of keeping the previous one.
 */
export async function loadRecentEmojis(): Promise<void> {
  const { status, data } = await commonApi.getRecentEmoji()
  const isList = status === '0' && Array.isArray(data)
  recentEmojis.value = isList ? withProxy(data) : []
  if (!isList) host.logInfo('get-recent-used-emoji-fail', status)
}

export async function recordEmojiUse(id: string): Promise<void> {
  if (!id) return
  const { status } = await commonApi.recordRecentUsed(id)
  if (status !== '0') host.logInfo('post-recent-used-emoji-fail', status)
}

/** The zero-width space lets the user put the caret after the picture. */
function emojiHtml(emoji: EmojiItem): string {
  // Both values end up inside quoted attributes, and `insertHtml` expects safe HTML. The id is
  // also in `alt`, from which `writeEditorHtml` can restore `data` after sanitising.
  const [id, url] = [emoji.id, emoji.url].map(escapeAttribute)
  const attributes = `alt="[emoji:${id}]" data-img-type="emoji" data="${id}" class="editor-emoji"`
  return `<img src="${url}" id="emoji-${createUuid()}" ${attributes}>\u200b`
}

export function insertEmoji(editor: Editor, emoji: EmojiItem): void {
  withoutKeyboard(editor, () => insertHtml(editor, emojiHtml(emoji)))
}

/**
 * The catalogue must be loaded before it is read. If it is still empty, the pictures keep their
 * present URLs.
 */
export async function refreshEmojiImages(editor: Editor): Promise<void> {
  await loadEmojiCatalogue()
  const { defEmojiItemArr: emojis } = emojiCatalogue
  if (!emojis.length) return
  for (const image of editor.editorElement?.querySelectorAll('.editor-emoji') ?? []) {
    const id = image.getAttribute('data')
    // An id that the catalogue doesn't contain gets an empty `src`.
    image.setAttribute('src', emojis.find((emoji) => emoji.id === id)?.url ?? '')
  }
}
