import { PLAIN_IMAGE_DELAYS } from './retryDelays'
import { waitToRetry } from './retryUntilLoaded'

const retryCounts = new WeakMap<Element, number>()

let tapEnds = 0

/** For plain `<img>` elements. `LazyImage` removes its failed pictures and loads them again. */
async function loadPicture(picture: HTMLImageElement): Promise<void> {
  const { src } = picture
  const retries = retryCounts.get(picture) ?? 0
  if (retries === PLAIN_IMAGE_DELAYS.length) return
  retryCounts.set(picture, retries + 1)
  await waitToRetry(PLAIN_IMAGE_DELAYS[retries])
  if (!picture.isConnected) return
  // A late picture moves the buttons below it, so the current tap could hit the wrong one.
  while (performance.now() < tapEnds)
    await new Promise((resolve) => window.setTimeout(resolve, 100))
  if (picture.src === src) picture.src = src
}

export function retryFailedPictures(): void {
  const onError = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) loadPicture(target)
  }
  // `error` events of elements don't bubble, so listen in the capture phase.
  document.addEventListener('error', onError, true)
  // `touchend` is missing if the touched element was removed: a tap then ends after 5 seconds.
  const onTouch = ({ type }: Event) => {
    tapEnds = performance.now() + (type === 'touchstart' ? 5000 : 300)
  }
  for (const type of ['touchstart', 'touchend', 'touchcancel'])
    document.addEventListener(type, onTouch, { capture: true, passive: true })
}
