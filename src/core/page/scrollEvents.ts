/** Milliseconds. While a page moves, the time between two scroll events is shorter than this. */
const GAP = 100

let lastScroll = Number.NEGATIVE_INFINITY
/** Time of the last `touchmove`, or of the last scroll event that the swipe's momentum caused. */
let lastSwipe = Number.NEGATIVE_INFINITY

const onMove = ({ timeStamp }: Event) => {
  lastSwipe = timeStamp
}
const onScroll = ({ timeStamp }: Event) => {
  if (timeStamp - lastSwipe < GAP) lastSwipe = timeStamp
  lastScroll = timeStamp
}
document.addEventListener('touchmove', onMove, { capture: true, passive: true })
document.addEventListener('scroll', onScroll, { capture: true, passive: true })

export const sinceLastScroll = (event: Event): number => event.timeStamp - lastScroll

/** Whether the touch stops a page that still moves after a swipe. Such a touch is not a tap. */
export const stopsScroll = (touchstart: Event): boolean => touchstart.timeStamp - lastSwipe < GAP
