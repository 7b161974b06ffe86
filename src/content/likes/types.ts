import type { CommentRecord, Post, ReplyRecord } from '../../core/records'

/** Place of the button: in the post, in the bottom bar, at a comment or at a reply. */
export type LikeType = 'topicLike' | 'bottomLike' | 'commentLike' | 'childCommentLike'

export type LikedRecord = Post | CommentRecord | ReplyRecord

export interface LikeRequest {
  type: 'topic' | 'comment' | 'childComment'
  comment: LikedRecord
  /** Called after a confirmed change. */
  callback?: () => void
  /** Seconds from a confirmed like to the callback. */
  time?: number
}

export interface LikeButtonState {
  /** True while the animation replaces the icon. */
  isShowLikeAnimate: boolean
  /** True while a request is pending. */
  isLikeClickLock: boolean
}
