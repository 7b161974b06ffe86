/*
 * Escapes, strips and reads markup with string operations alone, without a DOM. Most functions
 * stand by themselves, but `stripPostMarkup` hands its decoded text to `stripTags`, and
 * `parseImageTag` reads the sizes through `getStyleValue`.
 */
import { imageMarker } from './contentMarkers'

/**
 * The ampersand must be replaced first; otherwise those of the entities just written would be
 * escaped again.
 */
export const escapeHtml = (text: string): string =>
  text.replace(/&/g, '&amp;').replace(/>/g, '&gt;').replace(/</g, '&lt;')

/** For attribute values in double quotes. */
export const escapeAttribute = (text: string): string => escapeHtml(text).replace(/"/g, '&quot;')

export function stripTags(html: string, replacement = ''): string {
  // No tag ends after the last ">". Searching there could take minutes if there are many "<".
  const end = html.lastIndexOf('>') + 1
  return html.slice(0, end).replace(/<[^>]*>/g, replacement) + html.slice(end)
}

export function stripPostMarkup(text: unknown, media = false, video = true): string {
  if (typeof text !== 'string') return ''
  let plain = text
  if (media === true && plain.includes('[img::::')) {
    plain = plain.replace(/\[img::::\d+:::\|[^[\]]*::\]/g, '')
    if (video && plain.includes('[::::video')) {
      plain = plain
        .replace(/\[::::video::url\|:\|(?:(?!\[::::video).)*?::::\]/g, '')
        .replace(/\[::::video::\d+::::\]/g, '')
    }
  }
  // Tags are stripped last, so that tags written with entities disappear as well.
  return stripTags(
    plain
      .replace(/\s/g, '')
      .replace(/&amp;/g, '&')
      .replace(/&nbsp;/g, '')
      .replace(/&lt;/g, '<')
      .replace(/&gt;/g, '>'),
  )
}

const attachmentKinds: Record<string, string> = {
  pdf: 'pdf',
  doc: 'docx',
  docx: 'docx',
  xls: 'xlsx',
  xlsx: 'xlsx',
  ppt: 'pptx',
  pptx: 'pptx',
  rar: 'zip',
  zip: 'zip',
  jpg: 'img',
  png: 'img',
  gif: 'img',
  jpeg: 'img',
  mp3: 'mp3',
}

export function getAttachIconClass(name: unknown): string {
  // Without a dot, `lastIndexOf` returns -1 and the whole name counts as the extension: "pdf"
  // gives "attach-pdf".
  const extension = typeof name === 'string' ? name.slice(name.lastIndexOf('.') + 1) : ''
  // The check for an own property keeps an extension such as "constructor" from finding a member
  // of `Object.prototype`.
  const kind = Object.prototype.hasOwnProperty.call(attachmentKinds, extension.toLowerCase())
    ? attachmentKinds[extension.toLowerCase()]
    : 'others'
  return `attach-${kind}`
}

export const isImageFileName = (name: string): boolean => /png|jpg|gif|jpeg|webp/.test(name)

export const isPoliticsKeyword = (text: string): boolean => /politics|政治|涉政/i.test(text)

export const escapeRegExp = (text: string): string =>
  typeof text === 'string' ? text.replace(/[[($^.\]*\\?+{}|)]/g, '\\$&') : text

/**
 * Null can also be a valid result, namely for the text "null".
 */
export function parseJsonSafe<T = unknown>(text: string): T | null {
  try {
    return JSON.parse(text) as T
  } catch {
    return null
  }
}

/**
 * The last rule with a value wins, as in CSS. `parseFloat` drops the unit, so "width:120px" gives
 * 120, while "width:auto" gives NaN instead of null.
 */
export function getStyleValue(style: unknown, name: string): number | null {
  if (typeof style !== 'string') return null
  let found: number | null = null
  for (const rule of style.split(';')) {
    const [key, value = ''] = rule.split(':').map((part) => part.trim())
    if (key === name && value) found = Number.parseFloat(value)
  }
  return found
}

/**
 * Reads only the first marker in the text. With the style "width:120px;height:80px;" the result
 * has width 120, height 80 and `v` null.
 */
export function parseImageTag(text: unknown) {
  const marker = typeof text === 'string' ? imageMarker.exec(text) : null
  if (!marker) return null
  const [, imgid, stylestr] = marker
  return {
    imgid,
    stylestr,
    width: getStyleValue(stylestr, 'width'),
    height: getStyleValue(stylestr, 'height'),
    v: getStyleValue(stylestr, 'v'),
  }
}
