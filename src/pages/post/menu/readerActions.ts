/*
 * Carries out what a reader can choose in the post menu: favoriting, copying the link, reporting
 * and applying for deletion. The last two open a page and use `reloadPost`, which does nothing if
 * another post is on screen by then.
 */
import { host } from '#host'
import { copyWithToast } from '../../../components/copyWithToast'
import { postApi } from '../../../core/api/postApi'
import {
  openReportPage,
  openResultPage,
  toastPageResult,
} from '../../../core/navigation/resultPages'
import { isFavorited, postAddress, topic, topicUuid } from '../../../core/post'
import type { Id } from '../../../core/records'
import { REMOVED } from '../../../core/records/reviewStatus'
import { confirmChange } from '../../../core/requests/confirmChange'
import { showOperationError } from '../../../core/requests/failureToasts'
import { withLoadingSign } from '../../../core/requests/withLoadingSign'
import { text } from '../../../locales'
import { reloadPost } from './operation'

export async function togglePostFavorite(uuid: Id = topicUuid.value): Promise<boolean> {
  // Read before the request, so that a change of `isFavorited` in the meantime alters neither the
  // message nor the new value.
  const wasFavorited = isFavorited.value
  const change = wasFavorited ? postApi.setPostFavoriteCancel : postApi.setPostFavorite
  // The last function compares a fetched status with the starting one: if the post was not
  // favorited, 'FAVORITED' means that the change has happened.
  const answer = await withLoadingSign(
    confirmChange(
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
  // The user may have moved to another post while waiting, whose own state must not be
  // overwritten.
  if (uuid === topicUuid.value) isFavorited.value = !wasFavorited
  return true
}

export async function copyPostLink(): Promise<void> {
  if (topic.value) await copyWithToast(postAddress(), text('detail.copySuccess'))
}

export async function openPostReport(): Promise<void> {
  const post = topic.value
  if (post && (await openReportPage({ uuid: post.uuid }))) await reloadPost(post)
}

export async function applyPostDeletion(): Promise<void> {
  const post = topic.value
  if (!post) return
  const message = text('detail.delTips')
  // A post that is already removed gets the message at once, without the page.
  if (post.status === REMOVED) host.showToastMessage({ message })
  else {
    const result = await openResultPage('/applyDelPage', { uuid: post.uuid })
    toastPageResult(result, message, () => reloadPost(post))
  }
}
