export const isValidMobile = (value: string): boolean => /^1[3456789]\d{9}$/.test(value)

/** The service expects HTML, so the text must be escaped. Only the tag `<em>` is allowed in it. */
export const escapeSentText = (value: unknown): string =>
  String(value || '')
    .trim()
    .replace(/&/g, '&amp;')
    .replace(/>/g, '&gt;')
    .replace(/</g, '&lt;')
    .replace(/&lt;(\/?)em&gt;/g, '<$1em>')

/** Digits, arrows and the like are emojis only if followed by a variation selector or keycap. */
const emoji =
  /(?:[\u{1f000}-\u{1fbff}©®™]|\p{Emoji_Presentation}|\p{Emoji}(?=[\ufe0f\u20e3]))[\u200d\ufe0f\u20e3]*/gu

export const stripEmoji = (value: string): string => value.replace(emoji, '')
