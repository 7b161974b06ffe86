import { showToastPopup } from '../components/overlays/toast'
import { fillMediaSlots } from '../content/mediaSlots'
import { fillSlots } from '../core/host/slots'

/**
 * What the core asks of the layers above it. Each piece loads when it is first wanted, but for the
 * toast: it has to say that the network is gone.
 */
fillSlots({
  showToastPopup,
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
