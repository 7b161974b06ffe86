import type { Flag, Id, JsonText, Numeric } from './basics'
import type { ReviewStatus } from './reviewStatus'

// The HTML of posts and comments contains these markers. Each ID consists of digits.
//   [img::::ID:::| style="width:800px;height:600px;"::]      a picture of the post or comment
//   [::::video::ID::::]                                      a video of the post or comment
//   [emoji:CODE]                                             an emoji
//   [at::::maskName=NAME::::maskId=ID::::]                   a mention, followed by one space

export interface EmojiItem {
  id: Id
  /** Equal to `id`: the editor writes the id into a marker, the renderer searches for the code. */
  code: string
  name: string
  /** The file name of a large emoji contains its size: ..._120x80.png */
  url: string
  /** "1": as small as the text around it. */
  type: string
}

export interface EmojiPackage {
  packageId: Id
  /** "1": the package that the editor offers. */
  type: string
}

/** A sensitive word that was found in a text under review. */
export interface MatchedWord {
  word: string
  /** Category of the word. Political words are highlighted more strongly. */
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
  /** A name with ".mp3" means a sound without pictures, played from `audioUrl`. */
  fileName?: string
  audioUrl?: string
  imgUrl: string
  lowUrl?: string
  mediumUrl?: string
  highUrl?: string
  extremeUrl?: string
  /** Displayed unchanged: "3:05" or "1:03:05". */
  totalTime: string
  /** 1: comments that fly over the video ("bullets") are shown. */
  openSubtitles?: Flag
  /** 1: viewers may send such comments. */
  allowSendSubtitles?: Flag
}

export interface PostAttachment {
  id: Id
  fileName: string
  status: ReviewStatus
  enablePreview?: Flag
  /** Seconds; a value above 0 means that the file is a sound. */
  mp3Duration?: number
  /** Cover of a sound file. */
  src?: string
  isHide?: Flag
  /** Bytes. */
  fileSize?: Numeric
}

/** Reference to an attachment (FILE) or a picture (IMAGE) of the same post or comment. */
export interface AttachmentEntry {
  id: Id
  type: 'FILE' | 'IMAGE'
}

/** A picture in the community's rules, or in a post that a moderator wants to recommend. */
export interface LinkedPicture {
  id: Id
  url: string
  width?: Numeric
  height?: Numeric
  extension?: string
}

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
  /** `url`: the document's address in the viewer for office files. */
  wpsUrl: JsonText<{ url: string }>
  cloudToken: string
}
