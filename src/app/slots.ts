import { showToastPopup } from '../components/overlays/toast'
import { fillMediaSlots } from '../content/mediaSlots'
import { fillSlots } from '../core/host/slots'
import { afterMount } from '../core/page/afterMount'
import { retryUntilLoaded } from '../core/retry/retryUntilLoaded'

const loadingOverlay = () => import('../components/overlays/loading')
afterMount(() => retryUntilLoaded(loadingOverlay))

/**
 * Functions that `core` and `content` call, but can't import without circular imports. Each loads
 * when it is first used, with two exceptions: the toast must be able to say that there is no
 * network, and the loading overlay appears while the files that a tap needs are still loading.
 */
fillSlots({
  showToastPopup,
  showLoadingOverlay(options) {
    let isHidden = false
    let remove = () => {}
    loadingOverlay().then(({ showLoadingOverlay }) => {
      if (!isHidden) remove = showLoadingOverlay(options)
    })
    return () => {
      isHidden = true
      remove()
    }
  },
  async openSharePopup(data) {
    const { openSharePopup } = await import('../content/share')
    await openSharePopup(data)
  },
  async normalizeShareData(data) {
    const { normalizeShareData } = await import('../content/share')
    normalizeShareData(data)
  },
})

const mediaReview = () => import('../pages/comments/menu/mediaReview')

fillMediaSlots({
  async openPicture(request) {
    const { openPicture } = await import('../content/viewer')
    await openPicture(request)
  },
  async sharePost() {
    const { sharePost } = await import('../content/share')
    await sharePost()
  },
  reviewImage: async (...review) => (await mediaReview()).reviewImage(...review),
  reviewAttachment: async (...review) => (await mediaReview()).reviewAttachment(...review),
  reviewVideo: async (...review) => (await mediaReview()).reviewVideo(...review),
})
