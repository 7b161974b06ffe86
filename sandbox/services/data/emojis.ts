/*
 * Defines the emojis, and converts between their names, the markers in texts and the full records.
 * Small ones are numbered from 501 and large ones from 601, by their position in the lists.
 */
import type { EmojiItem } from '../../../src/core/records'
import { pictureUrl } from './addresses'

const small: [string, string][] = [
  ['smile', '微笑'],
  ['laugh', '大笑'],
  ['love', '喜欢'],
  ['cry', '流泪'],
  ['cool', '酷'],
  ['think', '思考'],
  ['surprise', '惊讶'],
  ['sleep', '困'],
  ['thumb', '赞'],
  ['clap', '鼓掌'],
  ['heart', '爱心'],
  ['rose', '玫瑰'],
  ['coffee', '咖啡'],
  ['party', '庆祝'],
]
const large: [string, string][] = [
  ['hug', '抱抱'],
  ['cheer', '加油'],
]

export const emojis: EmojiItem[] = [
  ...small.map(([drawing, name], index) => {
    const id = String(501 + index)
    return { id, code: id, name, url: `/qzmedia/tinyimage/emoji-${drawing}.png`, type: '1' }
  }),
  ...large.map(([drawing, name], index) => {
    const id = String(601 + index)
    return { id, code: id, name, url: pictureUrl(`sticker-${drawing}`, 160, 120, 'png'), type: '2' }
  }),
]

/**
 * The name must be in one of the lists. For example, "大笑" gives [emoji:502].
 */
export const emoji = (name: string) => `[emoji:${emojis.find((item) => item.name === name)?.code}]`

/**
 * Returns an emoji once however often the text repeats it, in the order of the lists and not of
 * the text.
 */
export const emojisIn = (text: string) =>
  emojis.filter(({ code }) => text.includes(`[emoji:${code}]`))
