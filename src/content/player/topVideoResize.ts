import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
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
/** As far as the page has room to give. */
let roomyWidth = 0
let scrolledDuringTouch = false

/** Two lines of the text stay in sight, and the bar below them. */
const TEXT_HEIGHT = 48

function setPageScroll(overflow: 'hidden' | 'auto'): void {
  if (pageScrollContainer) pageScrollContainer.style.overflowY = overflow
}
const lockVideoPageScroll = () => setPageScroll('hidden')
const unlockVideoPageScroll = () => setPageScroll('auto')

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
  // A phone held sideways has no room for a large video and a text: the reader begins with the text.
  const isPhone = clientWidth > clientHeight && clientHeight < 500
  if (isPhone && !style.width) style.width = `${limits.min}px`
  else if (Number.parseFloat(style.width) !== limits.min) lockVideoPageScroll()
}

/** Answers whether the video is at its smallest, so that the page may scroll. */
function applyPullResize(event: TouchEvent): boolean {
  if (!topVideoElement || scrolledDuringTouch || (pageScrollContainer?.scrollTop ?? 0) > 0)
    return false
  const width = startWidth + getPointerCoord(event, 'pageY') - startY
  if (width <= topVideoMinWidth) return true
  topVideoElement.style.width = `${Math.min(width, topVideoMaxWidth, roomyWidth)}px`
  return false
}

function onPullTouchStart(event: TouchEvent): void {
  startWidth = topVideoElement?.getBoundingClientRect().width ?? 0
  const room = Math.max(0, (pageScrollContainer?.clientHeight ?? 0) - TEXT_HEIGHT)
  roomyWidth = startWidth + (room * 16) / 9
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

/** Call it when the video stands, and whenever its room may have changed. */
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

/** For the component of the video: pages that open over its own are none of its business. */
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
