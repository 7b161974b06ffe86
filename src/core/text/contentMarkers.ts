/**
 * Markers for images, videos, emojis and mentions in the HTML of stored texts. The patterns must
 * not match across the beginning of another marker: many unclosed markers would freeze the page.
 */

export const imageMarker = /\[img::::(\d+):::\|\s*style="([^\\[\]<>]*)"\s*::\]/
/** The services replace the markers of `writeVideoMarker` by this form once the video has an id. */
export const videoMarker = /\[::::video::(\d+)::::\]/
export const emojiMarker = /\[emoji:([^[\]]+)\]/
export const mentionMarker = /\[at::::maskName=((?:(?!\[at::::).)+?)::::maskId=(\d+)::::\]( ?)/

type Size = { width: number | string; height: number | string }

export const writeImageMarker = (id: string, { width, height }: Size): string =>
  `[img::::${id}:::| style="width:${width}px;height:${height}px;"::]`

export const writeEmojiMarker = (id: string): string => `[emoji:${id}]`

export function writeVideoMarker(video: {
  uuid: string
  cover?: string
  fileName: string
  isDownloadable?: 0 | 1
}): string {
  const { uuid, cover = '', fileName, isDownloadable = 1 } = video
  // A file name that contains the marker's separators would break the marker.
  const videoFileName = fileName.replace(/\|/g, '').replace(/:{4,}/g, '')
  const pairs = { uuid, cover, videoFileName, isDownloadable }
  const parts = Object.entries(pairs).map(([name, value]) => `${name}|:|${value}`)
  return `[::::video::${parts.join('|::|')}::::]`
}
