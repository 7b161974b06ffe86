import { waitToRetry } from './retryUntilLoaded'

const tries = new WeakMap<Element, number>()

/** Until then a finger may be about to hit what it saw. */
let tapEnds = 0

async function waitForTurn(element: Element): Promise<boolean> {
  const count = (tries.get(element) ?? 0) + 1
  tries.set(element, count)
  // Sooner than `retryUntilLoaded` asks for the component that they belong to.
  await waitToRetry(Math.min(100 * 4 ** count, 30_000))
  return element.isConnected
}

/**
 * Pictures that stand in a text or a template as they are, such as emojis. Those of `lazyImage` are
 * looked after there: a lost one is taken off the page at once.
 */
async function loadPicture(picture: HTMLImageElement): Promise<void> {
  const { src } = picture
  const isTried = (tries.get(picture) ?? 0) >= 4
  if (isTried || !(await waitForTurn(picture))) return
  // It moves the text, and the buttons in it.
  while (performance.now() < tapEnds)
    await new Promise((resolve) => window.setTimeout(resolve, 100))
  if (picture.src === src) picture.src = src
}

/** Asks again for what the document itself loads and has lost. */
export function retryFailedPictures(): void {
  const onError = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) loadPicture(target)
  }
  // Errors of elements don't bubble: they are caught on their way down.
  document.addEventListener('error', onError, true)
  // The end is not heard where the touch has removed what it hit.
  const onTouch = ({ type }: Event) => {
    tapEnds = performance.now() + (type === 'touchstart' ? 5000 : 300)
  }
  for (const type of ['touchstart', 'touchend', 'touchcancel'])
    document.addEventListener(type, onTouch, { capture: true, passive: true })
}
