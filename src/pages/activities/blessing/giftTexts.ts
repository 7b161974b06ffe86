export const isValidMobile = (value: string): boolean => /^1[3456789]\d{9}$/.test(value)

/** The service takes marked-up text: all but emphasis is escaped. */
export const escapeSentText = (value: unknown): string =>
  String(value || '')
    .trim()
    .replace(/&/g, '&amp;')
    .replace(/>/g, '&gt;')
    .replace(/</g, '&lt;')
    .replace(/&lt;(\/?)em&gt;/g, '<$1em>')

const emoji = [
  /[\ud83c-\ud83e][\udc00-\udfff][\u200d\ufe0f]?/g,
  /[\d*#]\ufe0f\u20e3|[\d#]\u20e3/g,
  /[\u203c-\u3299]\ufe0f\u200d?/g,
  /[\u2122-\u2b55]/g,
  /[\u303d\u3030\u00a9\u00ae]/g,
]

/** Parcel labels and text messages cannot carry them. */
export const stripEmoji = (value: string): string =>
  emoji.reduce((text, pattern) => text.replace(pattern, ''), value)
