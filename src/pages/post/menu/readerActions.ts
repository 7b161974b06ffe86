import { host } from '#host'
import { copyAndTell } from '../../../components/copyAndTell'
import { postApi } from '../../../core/api/postApi'
import {
  openAnswerPage,
  openReportPage,
  toastPageResult,
} from '../../../core/navigation/answerPages'
import { isFavorited, postAddress, topic, topicUuid } from '../../../core/post'
import type { Id } from '../../../core/records'
import { REMOVED } from '../../../core/records/reviewStatus'
import { showOperationError } from '../../../core/requests/failureToasts'
import { showWait } from '../../../core/requests/showWait'
import { makeSure } from '../../../core/requests/unheard'
import { text } from '../../../locales'
import { reloadPost } from './operation'

export async function togglePostFavorite(uuid: Id = topicUuid.value): Promise<boolean> {
  const wasFavorited = isFavorited.value
  const change = wasFavorited ? postApi.setPostFavoriteCancel : postApi.setPostFavorite
  const answer = await showWait(
    makeSure(
      change(uuid),
      () => postApi.getPostFavoritesStatus(uuid),
      ({ status }) => (status === 'FAVORITED') !== wasFavorited,
    ),
  )
  if (answer.status !== '0') {
    showOperationError(answer)
    return false
  }
  const message = wasFavorited
    ? text('detail.removedFavoritesSuccessfully')
    : text('detail.favoritesSuccessfully')
  host.showToastMessage({ message })
  if (uuid === topicUuid.value) isFavorited.value = !wasFavorited
  return true
}

export async function copyPostLink(): Promise<void> {
  if (topic.value) await copyAndTell(postAddress(), text('detail.copySuccess'))
}

export async function openPostReport(): Promise<void> {
  const post = topic.value
  if (post && (await openReportPage({ uuid: post.uuid }))) await reloadPost(post)
}

export async function applyPostDeletion(): Promise<void> {
  const post = topic.value
  if (!post) return
  const message = text('detail.delTips')
  if (post.status === REMOVED) host.showToastMessage({ message })
  else {
    const result = await openAnswerPage('/applyDelPage', { uuid: post.uuid })
    toastPageResult(result, message, () => reloadPost(post))
  }
}
