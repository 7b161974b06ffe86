/*
 * Opens a tapped picture in the app's viewer or, if it doesn't belong to a loaded post, in the
 * page's own. Some apps need just the ids and rights of the picture; for the others, the page
 * first loads the image data and share texts and passes them along.
 */
import { host } from '#host'
import type { PictureRequest } from '../content/mediaSlots'
import { postApi } from '../core/api/postApi'
import { isCorvel } from '../core/page/userAgent'
import { canShare, topic, windowofAdministration } from '../core/post'
import { text } from '../locales'
import { appLoadsPictures } from './appInfo'
import { appBridge } from './bridge/appBridge'

/** The app's viewer only shows pictures of a post. All others open in the page's own viewer. */
export async function openPictureInApp(request: PictureRequest): Promise<void> {
  const { imgid, images, isWanted } = request
  const post = topic.value
  if (images || !post) {
    const { openPicture } = await import('../content/viewer')
    await openPicture(request)
    return
  }
  const rights = {
    shareable: Boolean(canShare.value && !windowofAdministration.value),
    isHide: Boolean(Number(post.isHide)),
    no_copy: Number(post.watermark) > 0,
  }
  const { shareUrl } = post
  const preview = { tid: post.uuid, attachId: imgid, ...rights, shareUrl }
  // These load the picture themselves, so the requests below are spared.
  if (isCorvel() || appLoadsPictures()) {
    appBridge.previewImage(preview)
    return
  }

  const { loadShareInfo, toHostShare } = await import('../content/share')
  // Both run at once; the share texts are skipped if the post can't be shared.
  const [{ status, data }, info] = await Promise.all([
    postApi.getPreviewImageData(post.uuid, imgid),
    rights.shareable ? loadShareInfo(post, { errorTip: false }) : null,
  ])
  // The user may have moved on during the requests; then neither the viewer nor an error appears.
  if (!isWanted()) return
  if (status !== '0') {
    host.showToastMessage({ message: text('detail.previewImageError') })
    return
  }
  const share = info && toHostShare(info)
  const shared = {
    tid: post.uuid,
    title: share?.title,
    summary: share?.digest,
    shareImgUrl: share?.imgUrl,
    share_url: share?.shareUrl,
    type: 0,
    ...rights,
  }
  const pictures = data?.images?.map((picture) => ({ ...picture, ...shared }))
  // `preview` comes last, so its ids and rights win over equally named fields of the response.
  appBridge.previewImage({ ...data, images: pictures, ...preview })
}
