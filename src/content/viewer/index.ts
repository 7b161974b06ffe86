import { host } from '#host'
import { mountComponent } from '../../components/overlays/mountComponent'
import { postApi } from '../../core/api/postApi'
import { onPostReset, topicUuid } from '../../core/post'
import type { ViewerImage } from '../../core/records'
import { withLoadingSign } from '../../core/requests/withLoadingSign'
import { text } from '../../locales'
import type { PictureRequest } from '../mediaSlots'
import FullscreenSwiper from './FullscreenSwiper.vue'
import { openImagePopMenu } from './pictureMenu'
import { previewImageList } from './state'

interface PreviewOptions {
  list: ViewerImage[]
  initIndex?: number
  /** 1: only pictures. 2: with thumbnails. 3: with a button that removes a picture from `list`. */
  fullType?: number
  press?: (id: string) => void
}

/** Opens the full-screen viewer. Import this file only when it is needed, because it is large. */
export function openImagePreview({ list, initIndex = 0, fullType = 1, press }: PreviewOptions) {
  if (!Array.isArray(list) || !list.length) return
  const start = list[initIndex] ? initIndex : 0
  const props = { list, initIndex: start, fullType, press }
  mountComponent({ component: FullscreenSwiper, props })
}

// After a failed load, the viewer shows the previous list, but never that of another post.
onPostReset(() => {
  previewImageList.value = []
})

async function loadPreviewImages(isWanted: () => boolean): Promise<void> {
  const uuid = topicUuid.value
  const { status, data } = await withLoadingSign(postApi.getPreviewImageData(uuid), isWanted)
  if (uuid !== topicUuid.value || !isWanted()) return
  if (status === '0') previewImageList.value = Array.isArray(data?.images) ? data.images : []
  else host.showToastMessage({ message: text('detail.previewImageError') })
}

let latest: PictureRequest | undefined

export async function openPicture(request: PictureRequest): Promise<void> {
  const { imgid, images, fullType } = request
  latest = request
  const isWanted = () => latest === request && request.isWanted()
  if (!Array.isArray(images)) await loadPreviewImages(isWanted)
  else if (images.length) previewImageList.value = images
  if (!isWanted()) return
  const list = previewImageList.value
  const initIndex = list.findIndex(({ id }) => String(id) === imgid)
  openImagePreview({ list, initIndex, fullType, press: openImagePopMenu })
}
