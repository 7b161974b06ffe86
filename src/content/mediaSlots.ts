import type {
  CommentRecord,
  Id,
  Post,
  PostAttachment,
  PostImage,
  PostVideo,
  ReplyRecord,
  ViewerImage,
} from '../core/records'
import type { QzPlayer } from './player/types'

export type ReviewAction = 'approve' | 'reject' | 'transfer'

export interface PictureRequest {
  imgid: Id
  /** The list to show instead of the post's pictures. */
  images?: ViewerImage[]
  fullType: number
  /** The reader still waits for it: no other picture was tapped, no other page opened. */
  isWanted: () => boolean
}

/** Bullet comments over the main video of a video post. */
export interface BulletService {
  httpGetSubtitle(): void
  initBullet(player: QzPlayer): void
  setData(video: PostVideo): void
  setMaskId(maskId: Id): void
  videoEvent(player: QzPlayer): void
}

export type MediaOwner = Post | CommentRecord | ReplyRecord

interface MediaSlots {
  /** Moderators say why whenever they refuse or delete a picture, a file or a video. */
  asksReasons?: boolean
  /** Files of comments can be downloaded also where those of the post cannot. */
  offersCommentFiles?: boolean
  /** A tap on a video that plays without its controls brings them, and does not pause it yet. */
  firstTapBringsControls?: boolean
  bullets?: BulletService
  /** The name that bullets are sent under; empty where it is not known. */
  findBulletMaskId?: () => Promise<Id>
  /** The full-screen viewer. */
  openPicture?: (request: PictureRequest) => void
  /** Shares the post on screen. */
  sharePost?: () => Promise<void>
  reviewAttachment?: (action: ReviewAction, file: PostAttachment) => void
  reviewImage?: (action: ReviewAction, image: PostImage) => void
  /** `type` "videoTopic": the post is reviewed, not the video. */
  reviewVideo?: (action: ReviewAction, video: PostVideo, type: string) => void
}

/** What media need of features that stand above them or load later. */
export const mediaSlots: MediaSlots = {}

export const fillMediaSlots = (slots: MediaSlots): void => void Object.assign(mediaSlots, slots)
