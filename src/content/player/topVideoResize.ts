import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { getPointerCoord } from '../../core/page/pointer'

/**
 * On wide screens, the video above a post would cover most of the page. Users can resize it by
 * dragging the page up or down. The page scrolls only when the video has its smallest size.
 */
let topVideoElement: HTMLElement | null = null
let pageScrollContainer: HTMLElement | null = null
let topVideoMinWidth = 0
let topVideoMaxWidth = 0
let startY = 0
let startWidth = 0
/** The largest width that leaves space for the text. */
let fittingWidth = 0
let scrolledDuringTouch = false

/** Pixels. Two lines of text stay visible below the video. */
const TEXT_HEIGHT = 48

function setPageScroll(overflow: 'hidden' | 'auto'): void {
  if (pageScrollContainer) pageScrollContainer.style.overflowY = overflow
}
const lockVideoPageScroll = () => setPageScroll('hidden')
const unlockVideoPageScroll = () => setPageScroll('auto')

/** Returns the width limits of a 16:9 video, or null if it fills at most half of the screen. */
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
  const { style } = video
  if (!limits) {
    Object.assign(style, { minWidth: '', maxWidth: '', width: '' })
    return
  }
  topVideoElement = video
  pageScrollContainer = document.querySelector('.page-container-scroll')
  topVideoMinWidth = limits.min
  topVideoMaxWidth = limits.max
  Object.assign(style, { minWidth: `${limits.min}px`, maxWidth: `${limits.max}px` })
  // A phone in landscape has no room for a large video and text, so the video starts small.
  const isPhone = clientWidth > clientHeight && clientHeight < 500
  if (isPhone && !style.width) style.width = `${limits.min}px`
  else if (Number.parseFloat(style.width) !== limits.min) lockVideoPageScroll()
}

/** Resizes the video. Returns true if it can't get smaller, so that the page scrolls instead. */
function applyPullResize(event: TouchEvent): boolean {
  if (!topVideoElement || scrolledDuringTouch || (pageScrollContainer?.scrollTop ?? 0) > 0)
    return false
  const width = startWidth + getPointerCoord(event, 'pageY') - startY
  if (width <= topVideoMinWidth) return true
  topVideoElement.style.width = `${Math.min(width, topVideoMaxWidth, fittingWidth)}px`
  return false
}

function onPullTouchStart(event: TouchEvent): void {
  startWidth = topVideoElement?.getBoundingClientRect().width ?? 0
  const room = Math.max(0, (pageScrollContainer?.clientHeight ?? 0) - TEXT_HEIGHT)
  fittingWidth = startWidth + (room * 16) / 9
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

const listeners = {
  touchstart: onPullTouchStart,
  touchmove: applyPullResize,
  touchend: onPullTouchEnd,
}

function stopTopVideoResize(): void {
  for (const [name, listener] of Object.entries(listeners)) {
    document.getElementById('app')?.removeEventListener(name, listener as EventListener)
  }
  pageScrollContainer?.removeEventListener('scroll', onPullScroll)
  unlockVideoPageScroll()
  topVideoElement = null
  pageScrollContainer = null
}

/** Call this when the video is rendered, and whenever the available space may have changed. */
export function setupTopVideoResize(): void {
  stopTopVideoResize()
  measureTopVideoResize()
  if (!pageScrollContainer) return
  for (const [name, listener] of Object.entries(listeners)) {
    const surface = document.getElementById('app')
    surface?.addEventListener(name, listener as EventListener, { passive: true })
  }
  ;(pageScrollContainer as HTMLElement).addEventListener('scroll', onPullScroll, { passive: true })
}

export function useTopVideoResize(): void {
  function start(): void {
    window.addEventListener('resize', setupTopVideoResize)
    setupTopVideoResize()
  }
  function stop(): void {
    window.removeEventListener('resize', setupTopVideoResize)
    stopTopVideoResize()
  }
  onMounted(start)
  onActivated(start)
  onDeactivated(stop)
  onBeforeUnmount(stop)
}
