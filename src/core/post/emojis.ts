import { ref } from 'vue'
import type { EmojiItem } from '../records'

/** Every emoji that an answer of this page brought along; texts name them by code only. */
export const emojiData = ref<EmojiItem[]>([])

export function setEmojiData(list?: EmojiItem[] | null): void {
  if (!Array.isArray(list)) return
  const known = new Set(emojiData.value.map(({ code }) => code))
  const added = list.filter(({ code }) => !known.has(code))
  if (added.length) emojiData.value = [...emojiData.value, ...added.map((item) => ({ ...item }))]
}
