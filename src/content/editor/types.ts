import type { Id, MaskSearchItem } from '../../core/records'

/** An uploaded picture, as the services answer. */
export interface UploadedImage {
  id: Id
  width: number | string
  height: number | string
}

/** A picked picture; in the text stands a placeholder element with its id. */
export interface EditorImage {
  id: string
  /** What the page shows before the services have the picture. */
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
  /** The copy that outlives the picked file. */
  localPath?: string
  [more: string]: unknown
}

/** The id is missing until the cover's upload has succeeded. */
export interface EditorVideoCover {
  id?: Id
  fileUri?: string
  localPath?: string
  [more: string]: unknown
}

/** A picked video. How far its upload is stands in `busVideoList`, under the same id. */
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

/** The "@" or "#" that is being typed, with the letters behind it. */
export interface TriggerContext {
  keyword: string
  char?: string
  start?: number
  end?: number
  container?: Text
  /** A field with topics of its own puts the chosen one in itself. */
  insertTopic?: (keyword: string, name: string) => void
}

export interface EditorContent {
  /** The text with markers in place of pictures, videos and emojis. */
  innerHTML: string
  innerText: string
  /** What the services get. */
  sendText: string
  /** The same without blanks; empty when there is nothing to send. */
  checkText: string
}
