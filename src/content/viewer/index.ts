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
  /** 1 pictures of a post, 2 with thumbnails, 3 pictures that can be removed from `list`. */
  fullType?: number
  /** Called with a picture's id on a long press. */
  press?: (id: string) => void
}

/** Looks at pictures in full screen. Import this file when it is first needed: it is not small. */
export function openImagePreview({ list, initIndex = 0, fullType = 1, press }: PreviewOptions) {
  if (!Array.isArray(list) || !list.length) return
  const start = list[initIndex] ? initIndex : 0
  const props = { list, initIndex: start, fullType, press }
  mountComponent({ component: FullscreenSwiper, props })
}

// After a failed load the list of the last one still serves, but never another post's.
onPostReset(() => {
  previewImageList.value = []
})

/** The post's pictures as the service has them now; after a failure those of the last load stay. */
async function loadPreviewImages(isWanted: () => boolean): Promise<void> {
  const uuid = topicUuid.value
  const { status, data } = await withLoadingSign(postApi.getPreviewImageData(uuid), isWanted)
  if (uuid !== topicUuid.value || !isWanted()) return
  if (status === '0') previewImageList.value = Array.isArray(data?.images) ? data.images : []
  else host.showToastMessage({ message: text('detail.previewImageError') })
}

let latest: PictureRequest | undefined

/** A tap on a picture of the page: of the post, or of the list that the picture brings along. */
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
