/*
 * Fetches what is needed to share the open post and passes it to the place that can show it.
 * `sharePost` handles a tap and opens the popup in the host or, inside an iframe, in the top
 * window. `openSharePopup` then shares directly or mounts the app's popup, and `setupOstrelShare`
 * gives the host the data in advance. Each request may outlast the post, so the current topic or
 * page is compared again afterwards.
 */
import { host } from '#host'
import { postApi } from '../../core/api/postApi'
import type { ShareData } from '../../core/host/slots'
import { postToTopWindow } from '../../core/host/topWindow'
import { samePageCheck } from '../../core/page/samePageCheck'
import { isApp, isInIframe, isOstrel } from '../../core/page/userAgent'
import { isPreview, postAddress, topic } from '../../core/post'
import type { Post } from '../../core/records'
import { showOperationError } from '../../core/requests/failureToasts'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { text } from '../../locales'
import { reportShareAction } from './shareCount'
import { toHostShare } from './shareData'

/** Returns null after a failure, or if another post has been opened meanwhile. */
export async function loadShareInfo(
  post: Post,
  { errorTip = true } = {},
): Promise<ShareData | null> {
  const answer = await postApi.getPostShareInfo(post.uuid)
  if (topic.value?.uuid !== post.uuid) return null
  if (answer.status !== '0') {
    if (errorTip) showOperationError(answer)
    return null
  }
  return answer.data ? { ...answer.data, uuid: post.uuid, shareUrl: postAddress() } : null
}

/**
 * Shared by all callers of `sharePost`, so a second tap during the request does nothing.
 */
let isLoading = false

export async function sharePost(): Promise<void> {
  const post = topic.value
  if (!post || isPreview.value || isLoading) return
  const isStillHere = samePageCheck()
  isLoading = true
  const info = await withLoadingSign(loadShareInfo(post), isStillHere)
  isLoading = false
  if (!info || !isStillHere()) return
  if (isInIframe()) {
    const params = { uuid: post.uuid, imgUrl: info.imgUrl }
    postToTopWindow({ key: 'dialog', data: { dialog: 'share', params } })
  } else host.openSharePopup(info)
}

export async function openSharePopup(shareData: ShareData = {}): Promise<void> {
  if (isOstrel()) {
    const { shareByMessenger } = await import('../../core/host/messengerShare')
    const isShared = shareByMessenger(toHostShare(shareData))
    // The id comes from the original data, because `toHostShare` keeps just four fields.
    if (isShared) await reportShareAction(shareData.uuid as string | undefined, 'OSTREL')
    else host.showToastMessage({ message: text('detail.operationFail') })
  } else if (isApp()) {
    // Taken before the imports: if the user leaves while they load, no popup appears on the next
    // page.
    const isStillHere = samePageCheck()
    const [{ default: component }, { mountComponent }] = await Promise.all([
      import('./SharePopup.vue'),
      import('../../components/overlays/mountComponent'),
    ])
    if (isStillHere()) mountComponent({ component, props: { shareData } })
  }
}

export async function setupOstrelShare(): Promise<void> {
  const post = topic.value
  if (!post || !isOstrel()) return
  // The user hasn't asked for anything yet, so a failure shows no message.
  const info = await loadShareInfo(post, { errorTip: false })
  // `info` is null both after a failure and after a change of post. This tells them apart: a
  // failure goes on with empty texts, a change of post stops here.
  if (topic.value?.uuid !== post.uuid) return
  const { title = '', shareUrl: url = '', digest = '', imgUrl: imageUrl = '' } = info ?? {}
  host.shareToOstrel({ title, url, digest, imageUrl, shareType: imageUrl ? 'image-txt' : 'text' })
}
