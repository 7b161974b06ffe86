/*
 * Types shared by the sending of likes and their animation.
 */
import type { CommentRecord, Post, ReplyRecord } from '../../core/records'

/**
 * Selects the drawing. The `type` of a `LikeRequest` is separate and selects the request.
 */
export type LikeType = 'topicLike' | 'bottomLike' | 'commentLike' | 'childCommentLike'

export type LikedRecord = Post | CommentRecord | ReplyRecord

export interface LikeRequest {
  type: 'topic' | 'comment' | 'childComment'
  comment: LikedRecord
  /**
   * Runs at once after a like is removed, but after `time` seconds when one is added. It doesn't
   * run if the request fails.
   */
  callback?: () => void
  /** Seconds from a confirmed like to the callback. */
  time?: number
}

export interface LikeButtonState {
  isShowLikeAnimate: boolean
  isLikeClickLock: boolean
}
