import { setupOstrelShare } from '../../../content/share'
import { loadNextPagePresetData } from '../../../core/navigation/nextPage'
import { getQueryText } from '../../../core/page/url'
import {
  applyTopicDetail,
  floorComment,
  loadTopicDetail,
  resetForPost,
  setEmojiData,
  topic,
  topicUuid,
} from '../../../core/post'
import type { CommentRecord, EmojiItem, Id, Post } from '../../../core/records'
import { PAGE_SIZE } from '../cursor'
import { indexCommentMasks } from '../loadedComments'
import { defaultReplyMaskId } from '../reply/masks'
import {
  floorCommentId,
  floorHasNext,
  floorLoadError,
  loadFloorReplies,
  noteFloorCounts,
} from './floorReplies'
import { isFloorPage } from './state'

interface FloorHandOver {
  currentComment?: CommentRecord
  topic?: Post
  emojiData?: EmojiItem[]
  /** The name that the reader writes under on the page before. */
  maskId?: Id
}

/** Shows what the page before knew already, while the first replies load: at least `count` of them. */
export async function initFloorPage(count = 0): Promise<void> {
  isFloorPage.value = true
  floorComment.value = null
  floorHasNext.value = true
  floorLoadError.value = ''
  floorCommentId.value = getQueryText('commentId')
  const uuid = getQueryText('uuid')
  if (uuid !== topicUuid.value) resetForPost(uuid)

  const given = ((await loadNextPagePresetData()) ?? {}) as FloorHandOver
  // It may be left over from another page, where this one was opened by a link.
  const { currentComment } = given
  if (currentComment?.commentId === floorCommentId.value) {
    setEmojiData(given.emojiData)
    indexCommentMasks([currentComment])
    floorComment.value = currentComment
    defaultReplyMaskId.value ||= given.maskId ?? ''
    if (!topic.value && given.topic?.uuid === uuid) {
      applyTopicDetail({ status: '0', data: given.topic }, false)
    }
  }
  noteFloorCounts()
  if (topic.value) void setupOstrelShare()
  const pageSize = Math.max(PAGE_SIZE, count)
  if (floorCommentId.value) await loadFloorReplies(true, { pageSize })
  // Its answer takes the loading view away, so the replies come first.
  if (!topic.value && uuid === topicUuid.value) void loadTopicDetail().then(noteFloorCounts)
}
