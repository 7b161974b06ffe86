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
  /** Pictures to show instead of those of the post. */
  images?: ViewerImage[]
  fullType: number
  /** False after the user has opened another page, where the pictures must not appear. */
  isWanted: () => boolean
}

export interface BulletService {
  httpGetSubtitle(): void
  initBullet(player: QzPlayer): void
  setData(video: PostVideo): void
  setMaskId(maskId: Id): void
  videoEvent(player: QzPlayer): void
}

export type MediaOwner = Post | CommentRecord | ReplyRecord

interface MediaSlots {
  /** Moderators must give a reason to reject or delete a picture, file or video. */
  asksReasons?: boolean
  /** Files of comments can be downloaded even if those of the post can't. */
  offersCommentFiles?: boolean
  /** The first tap on a playing video only shows its controls, the next one pauses it. */
  firstTapBringsControls?: boolean
  bullets?: BulletService
  findBulletMaskId?: () => Promise<Id>
  openPicture?: (request: PictureRequest) => void
  sharePost?: () => Promise<void>
  reviewAttachment?: (action: ReviewAction, file: PostAttachment) => void
  reviewImage?: (action: ReviewAction, image: PostImage) => void
  /** `type` "videoTopic": the main video of a video post. Its review applies to the whole post. */
  reviewVideo?: (action: ReviewAction, video: PostVideo, type: string) => void
}

/**
 * Functions that pictures and videos can't import without circular imports, and settings that only
 * the pages for older versions of the community app change.
 */
export const mediaSlots: MediaSlots = {}

export const fillMediaSlots = (slots: MediaSlots): void => void Object.assign(mediaSlots, slots)
