import {
  commentListState,
  isLookOnlyAuthor,
  isMaskStringsView,
  isPatrolMode,
  topic,
  topicUuid,
} from '../../../core/post'
import { loadComments, reloadPatrolList, scrollToCommentArea } from '../../comments'

export async function toggleLookOnlyAuthor(): Promise<void> {
  const { uuid, author } = topic.value ?? {}
  if (!author || commentListState.topLoading) return
  const maskIds = isLookOnlyAuthor.value ? [] : [author.maskId]
  isLookOnlyAuthor.value = !isLookOnlyAuthor.value
  // The list has one filter, whoever sets it.
  isMaskStringsView.value = false
  commentListState.topLoading = true
  await loadComments(maskIds, true)
  if (uuid === topicUuid.value) commentListState.topLoading = false
}

export async function togglePatrolMode(): Promise<void> {
  const uuid = topicUuid.value
  const wasOn = isPatrolMode.value
  if (wasOn) {
    Object.assign(commentListState, { topList: [], commentList: [], waterList: [] })
    await loadComments(undefined, true)
  } else {
    commentListState.patrolCommentList = []
    await reloadPatrolList()
  }
  if (uuid !== topicUuid.value) return
  isPatrolMode.value = !wasOn
  scrollToCommentArea()
}
