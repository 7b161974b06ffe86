import {
  commentListState,
  isLookOnlyAuthor,
  isPatrolMode,
  topic,
  topicUuid,
} from '../../../core/post'
import { showWait } from '../../../core/requests/showWait'
import { filterComments, loadComments, reloadPatrolList, scrollToCommentArea } from '../../comments'

export async function toggleLookOnlyAuthor(): Promise<void> {
  const { author } = topic.value ?? {}
  if (author) await filterComments(isLookOnlyAuthor.value ? [] : [author.maskId])
}

export async function togglePatrolMode(): Promise<void> {
  const uuid = topicUuid.value
  const wasOn = isPatrolMode.value
  if (wasOn) {
    Object.assign(commentListState, { topList: [], commentList: [], waterList: [] })
    await showWait(loadComments(undefined, true))
  } else {
    commentListState.patrolCommentList = []
    await showWait(reloadPatrolList())
  }
  if (uuid !== topicUuid.value) return
  isPatrolMode.value = !wasOn
  scrollToCommentArea()
}
