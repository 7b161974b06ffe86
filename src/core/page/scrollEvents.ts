const GAP = 100

let lastScroll = Number.NEGATIVE_INFINITY
/** When a finger, or the momentum that it gave, last moved the page. */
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

/** Milliseconds between the latest scroll event, whatever has caused it, and `event`. */
export const sinceLastScroll = (event: Event): number => event.timeStamp - lastScroll

/** Whether a touch came down while momentum moved the page: it stops that, and means nothing else. */
export const stopsScroll = (touchstart: Event): boolean => touchstart.timeStamp - lastSwipe < GAP
