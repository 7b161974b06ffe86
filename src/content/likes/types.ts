import type { CommentRecord, Post, ReplyRecord } from '../../core/records'

/** Where the button stands: the post's text, the bar below, a comment or a reply under one. */
export type LikeType = 'topicLike' | 'bottomLike' | 'commentLike' | 'childCommentLike'

export type LikedRecord = Post | CommentRecord | ReplyRecord

export interface LikeRequest {
  type: 'topic' | 'comment' | 'childComment'
  comment: LikedRecord
  /** Runs after a confirmed change. */
  callback?: () => void
  /** Seconds from a confirmed like to the callback. */
  time?: number
}

export interface LikeButtonState {
  /** The animation stands in the icon's place. */
  isShowLikeAnimate: boolean
  /** A request is under way. */
  isLikeClickLock: boolean
}
