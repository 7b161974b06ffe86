import type { Flag, Id, JsonText, Numeric } from './basics'
import type { ReviewStatus } from './reviewStatus'

// Markers inside the HTML of posts and comments, ids in digits:
//   [img::::ID:::| style="width:800px;height:600px;"::]      a picture of the post or comment
//   [::::video::ID::::]                                      a video of it
//   [emoji:CODE]                                             an emoji
//   [at::::maskName=NAME::::maskId=ID::::]                   a mention, with one blank after it

export interface EmojiItem {
  id: Id
  /** Equal to id: the editor writes the id into the marker, the reader looks up the code. */
  code: string
  name: string
  /** A large one carries its size in the file name: ..._120x80.png */
  url: string
  /** "1": small, drawn at text size. */
  type: string
}

export interface EmojiPackage {
  packageId: Id
  /** "1": the one the editor offers. */
  type: string
}

/** A sensitive word found in a text waiting for review. */
export interface MatchedWord {
  word: string
  /** Its category; "politics" is marked more strongly. */
  label: string
}

export interface PostImage {
  id: Id
  url: string
  width: Numeric
  height: Numeric
  status: ReviewStatus
  /** Bytes. */
  size?: number
  extension?: string
}

export interface PostVideo {
  id: Id
  status: ReviewStatus
  /** 1: ready to play. */
  publishStatus: number
  /** A name with ".mp3" marks sound only, played from audioUrl. */
  fileName?: string
  audioUrl?: string
  imgUrl: string
  lowUrl?: string
  mediumUrl?: string
  highUrl?: string
  extremeUrl?: string
  /** As shown: "3:05" or "1:03:05". */
  totalTime: string
  /** 1: bullet comments are on. */
  openSubtitles?: Flag
  /** 1: viewers may send them. */
  allowSendSubtitles?: Flag
}

export interface PostAttachment {
  id: Id
  fileName: string
  status: ReviewStatus
  enablePreview?: Flag
  /** Seconds; above 0 marks sound. */
  mp3Duration?: number
  /** Cover of a sound file. */
  src?: string
  isHide?: Flag
  /** Bytes. */
  fileSize?: Numeric
}

/** Names an attachment (FILE) or a picture (IMAGE) of the post or comment. */
export interface AttachmentEntry {
  id: Id
  type: 'FILE' | 'IMAGE'
}

/** A picture of the rules text or of a linked page. */
export interface LinkedPicture {
  id: Id
  url: string
  width?: Numeric
  height?: Numeric
  extension?: string
}

/** A picture of the full-screen viewer. */
export interface ViewerImage {
  id: Id
  url: string
  originalUrl?: string
  downloadUrl?: string
  fileName?: string
  width: number
  height: number
  realWidth?: number
  realHeight?: number
}

export interface UploadedImage {
  id: Id
  url: string
  width: number
  height: number
}

export interface AttachmentPreview {
  /** Address of the document in the viewer. */
  wpsUrl: JsonText<{ url: string }>
  cloudToken: string
}
