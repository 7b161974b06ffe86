/**
 * How stored texts name what stands in them: plain text inside the HTML, read when a text is shown
 * and written when one is sent. No pattern's inside may hold its own beginning: a text of nothing but
 * beginnings would hang the page.
 */

/** Id, style text. */
export const imageMarker = /\[img::::(\d+):::\|\s*style="([^\\[\]<>]*)"\s*::\]/
/** Id. The form that `writeVideoMarker` gives never comes back from the services. */
export const videoMarker = /\[::::video::(\d+)::::\]/
/** Code. */
export const emojiMarker = /\[emoji:([^[\]]+)\]/
/** Name, mask id, the blank behind it. */
export const mentionMarker = /\[at::::maskName=((?:(?!\[at::::).)+?)::::maskId=(\d+)::::\]( ?)/

type Size = { width: number | string; height: number | string }

export const writeImageMarker = (id: string, { width, height }: Size): string =>
  `[img::::${id}:::| style="width:${width}px;height:${height}px;"::]`

export const writeEmojiMarker = (id: string): string => `[emoji:${id}]`

/** Names a video by its upload; the services put its id there once they have it. */
export function writeVideoMarker(video: {
  uuid: string
  cover?: string
  fileName: string
  isDownloadable?: 0 | 1
}): string {
  const { uuid, cover = '', fileName, isDownloadable = 1 } = video
  // What separates the marker's parts would begin a new one within the name.
  const videoFileName = fileName.replace(/\|/g, '').replace(/:{4,}/g, '')
  const pairs = { uuid, cover, videoFileName, isDownloadable }
  const parts = Object.entries(pairs).map(([name, value]) => `${name}|:|${value}`)
  return `[::::video::${parts.join('|::|')}::::]`
}
