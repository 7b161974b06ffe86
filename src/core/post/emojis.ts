import { ref } from 'vue'
import type { EmojiItem } from '../records'

/** The emojis from all responses of this page. Texts contain only their codes. */
export const emojiData = ref<EmojiItem[]>([])

export function setEmojiData(list?: EmojiItem[] | null): void {
  if (!Array.isArray(list)) return
  const known = new Set(emojiData.value.map(({ code }) => code))
  const added = list.filter(({ code }) => !known.has(code))
  if (added.length) emojiData.value = [...emojiData.value, ...added.map((item) => ({ ...item }))]
}
