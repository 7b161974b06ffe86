import type { Id, MaskSearchItem } from '../../core/records'

export interface UploadedImage {
  id: Id
  width: number | string
  height: number | string
}

/** A picked picture. If it is inside a text, a placeholder element there has the same id. */
export interface EditorImage {
  id: string
  /** URL that the page shows, normally a local file. */
  fileUri: string
  fileName: string
  tempFilePath: string
  /** Bytes. */
  size: number
  width?: number
  height?: number
  /** 0 uploading, 1 uploaded, -1 failed. */
  uploadState: 0 | 1 | -1
  uploadRes?: UploadedImage | null
  /** Path of a copy, because the phone may delete the picked file. */
  localPath?: string
  [more: string]: unknown
}

/** `id` is missing if the upload of the cover failed. */
export interface EditorVideoCover {
  id?: Id
  fileUri?: string
  localPath?: string
  [more: string]: unknown
}

/** A picked video. The community app uploads it; `busVideos.ts` stores the upload state. */
export interface EditorVideo {
  id: string
  fileName: string
  tempFilePath: string
  size: number
  localPath?: string
  cover?: EditorVideoCover
  [more: string]: unknown
}

export interface TopicSuggestion {
  id: Id
  name: string
}
export type MaskSuggestion = MaskSearchItem

/** The "@" or "#" before the caret, with the text typed after it. */
export interface TriggerContext {
  keyword: string
  char?: string
  start?: number
  end?: number
  container?: Text
  /** Set by the title field, which is outside the editor: it inserts the chosen #topic# itself. */
  insertTopic?: (keyword: string, name: string) => void
}

export interface EditorContent {
  /** The HTML with text markers like "[emoji:5]" instead of pictures, videos and emojis. */
  innerHTML: string
  innerText: string
  /** The text to send to the service: escaped for HTML, with line feeds and the same markers. */
  sendText: string
  /** `sendText` without whitespace. Empty if there is nothing to send. */
  checkText: string
}
