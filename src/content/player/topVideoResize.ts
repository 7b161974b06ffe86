import { getPointerCoord } from '../../core/page/pointer'

/**
 * On a wide screen the video above a post would fill most of it. There it can be made smaller and
 * larger by dragging while the page stands at its top; only when it is at its smallest the page
 * scrolls.
 */
let topVideoElement: HTMLElement | null = null
let pageScrollContainer: HTMLElement | null = null
let topVideoMinWidth = 0
let topVideoMaxWidth = 0
let startY = 0
let startWidth = 0
let scrolledDuringTouch = false

function setPageScroll(overflow: 'hidden' | 'auto'): void {
  if (pageScrollContainer) pageScrollContainer.style.overflowY = overflow
}
const lockVideoPageScroll = () => setPageScroll('hidden')
export const unlockVideoPageScroll = () => setPageScroll('auto')

/** The limits of a 16:9 video; nothing where it leaves enough of the screen by itself. */
export function topVideoLimits(width: number, height: number) {
  const fullHeight = (width * 9) / 16
  if (fullHeight <= height / 2) return null
  const tallest = (height * 3) / 4
  return {
    min: Math.ceil((height / 3) * 16) / 9,
    max: fullHeight > tallest ? (tallest * 16) / 9 : width,
  }
}

function measureTopVideoResize(): void {
  const { clientWidth, clientHeight } = document.documentElement
  const video = document.querySelector<HTMLElement>(
    '.field-video .video-view-container .video-player-main',
  )
  const limits = topVideoLimits(clientWidth, clientHeight)
  if (!video) return
  if (!limits) {
    Object.assign(video.style, { minWidth: '', maxWidth: '', width: '' })
    return
  }
  topVideoElement = video
  pageScrollContainer = document.querySelector('.page-container-scroll')
  topVideoMinWidth = limits.min
  topVideoMaxWidth = limits.max
  Object.assign(video.style, { minWidth: `${limits.min}px`, maxWidth: `${limits.max}px` })
  lockVideoPageScroll()
}

/** Answers whether the video is at its smallest, so that the page may scroll. */
function applyPullResize(event: TouchEvent): boolean {
  if (!topVideoElement || scrolledDuringTouch || (pageScrollContainer?.scrollTop ?? 0) > 0)
    return false
  const width = startWidth + getPointerCoord(event, 'pageY') - startY
  if (width <= topVideoMinWidth) return true
  topVideoElement.style.width = `${Math.min(width, topVideoMaxWidth)}px`
  return false
}

function onPullTouchStart(event: TouchEvent): void {
  startWidth = topVideoElement?.getBoundingClientRect().width ?? 0
  startY = getPointerCoord(event, 'pageY')
}

function onPullTouchEnd(event: TouchEvent): void {
  if (applyPullResize(event)) unlockVideoPageScroll()
  else if ((pageScrollContainer?.scrollTop ?? 0) <= 1) lockVideoPageScroll()
  scrolledDuringTouch = false
}

function onPullScroll(): void {
  scrolledDuringTouch = true
  if (!topVideoElement || !pageScrollContainer?.scrollTop) return
  topVideoElement.style.width = `${topVideoMinWidth}px`
  unlockVideoPageScroll()
}

/** Call it when the video stands; it may be called as often as one likes. */
export function setupTopVideoResize(): void {
  const surface = document.getElementById('app')
  surface?.removeEventListener('touchstart', onPullTouchStart)
  surface?.removeEventListener('touchmove', applyPullResize)
  surface?.removeEventListener('touchend', onPullTouchEnd)
  pageScrollContainer?.removeEventListener('scroll', onPullScroll)
  unlockVideoPageScroll()
  topVideoElement = null
  pageScrollContainer = null

  measureTopVideoResize()
  if (!pageScrollContainer) return
  surface?.addEventListener('touchstart', onPullTouchStart, { passive: true })
  surface?.addEventListener('touchmove', applyPullResize, { passive: true })
  surface?.addEventListener('touchend', onPullTouchEnd, { passive: true })
  ;(pageScrollContainer as HTMLElement).addEventListener('scroll', onPullScroll, { passive: true })
}

window.addEventListener('resize', setupTopVideoResize)
