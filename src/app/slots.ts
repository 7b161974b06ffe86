import { fillMediaSlots } from '../content/mediaSlots'
import { fillSlots } from '../core/host/slots'
import { loadAgain } from '../core/page/loadAgain'
import { stillHere } from '../core/page/stillHere'

/** What the core asks of the layers above it; each piece loads when it is first wanted. */
fillSlots({
  async showToastPopup(toast) {
    const isStillHere = stillHere()
    const { showToastPopup } = await loadAgain(() => import('../components/overlays/toast'))
    if (isStillHere()) showToastPopup(toast)
  },
  showLoadingOverlay(options) {
    let isOver = false
    let remove = () => {}
    import('../components/overlays/loading').then(({ showLoadingOverlay }) => {
      if (!isOver) remove = showLoadingOverlay(options)
    })
    return () => {
      isOver = true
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
