import { watch } from 'vue'
import {
  commentListState,
  isLookOnlyAuthor,
  isPatrolMode,
  topic,
  topicUuid,
} from '../../../core/post'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { adminMode } from '../../../core/user/user'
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
    await withLoadingSign(loadComments(undefined, true))
  } else {
    commentListState.patrolCommentList = []
    await withLoadingSign(reloadPatrolList())
  }
  if (uuid !== topicUuid.value) return
  isPatrolMode.value = !wasOn
  scrollToCommentArea()
}

// In patrol mode moderators see all comments in one list. The menu entry that ends it disappears
// with the administration mode, so end it here.
watch(adminMode, (isOn) => {
  if (!isOn && isPatrolMode.value) void togglePatrolMode()
})
