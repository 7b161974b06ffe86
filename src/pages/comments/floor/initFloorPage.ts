import { setupOstrelShare } from '../../../content/share'
import { takeNextPageData } from '../../../core/navigation/nextPage'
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
  maskId?: Id
}

export async function initFloorPage(count = 0): Promise<void> {
  isFloorPage.value = true
  floorComment.value = null
  floorHasNext.value = true
  floorLoadError.value = ''
  floorCommentId.value = getQueryText('commentId')
  const uuid = getQueryText('uuid')
  if (uuid !== topicUuid.value) resetForPost(uuid)

  const preset = ((await takeNextPageData()) ?? {}) as FloorHandOver
  // If the user opened this page with a link, the stored data may be that of another page.
  const { currentComment } = preset
  if (currentComment?.commentId === floorCommentId.value) {
    setEmojiData(preset.emojiData)
    indexCommentMasks([currentComment])
    floorComment.value = currentComment
    defaultReplyMaskId.value ||= preset.maskId ?? ''
    if (!topic.value && preset.topic?.uuid === uuid) {
      applyTopicDetail({ status: '0', data: preset.topic }, false)
    }
  }
  noteFloorCounts()
  if (topic.value) void setupOstrelShare()
  const pageSize = Math.max(PAGE_SIZE, count)
  if (floorCommentId.value) await loadFloorReplies(true, { pageSize })
  // Load the post only after the replies: its response also removes the loading view, and the page
  // would be empty until the replies come.
  if (!topic.value && uuid === topicUuid.value) void loadTopicDetail().then(noteFloorCounts)
}
