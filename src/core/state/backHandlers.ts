import { eventBus } from './events'

type BackHandler = (argument?: unknown) => void

/** An object per push, since the same function may stand on the stack twice. */
const stack: { run: BackHandler; number: number; page: number }[] = []
let pushed = 0

/** The place in the browser's history of the page on screen; pages below it may live on. */
let page = 0
export function setPageOnScreen(place: number): void {
  page = place
}

/** Locks the host's swipe-back gesture; the bridge puts its own function here. */
let forbidSwipeBack: (on: boolean) => void = () => {}
export function setSwipeLock(lock: (on: boolean) => void): void {
  forbidSwipeBack = lock
}

/**
 * Whatever waits for the user takes the back key this way, and with it the swipe-back gesture.
 * The returned release gives both back, wherever the handler stands, once.
 */
export function pushBackHandler(run: BackHandler): () => void {
  const entry = { run, number: ++pushed, page }
  stack.push(entry)
  forbidSwipeBack(true)
  return () => {
    const place = stack.indexOf(entry)
    if (place < 0) return
    stack.splice(place, 1)
    forbidSwipeBack(false)
  }
}

/** What takes the back key: 0 for the page itself, else a number that grows with each overlay. */
export const topOverlay = (): number => stack[stack.length - 1]?.number ?? 0

/** Whether something that is open over this page takes the back key first. */
export const isOverlayOpen = (): boolean => stack[stack.length - 1]?.page === page

/** What is still open when the page leaves by itself must not hold it. */
export const ignoreOpenOverlays = (): void => setPageOnScreen(-1)

/** Runs the top handler; answers whether there was none, so that the page itself may go back. */
export function handleBack(argument?: unknown): boolean {
  const top = stack[stack.length - 1]
  top?.run(argument)
  eventBus.emit('back', argument)
  return !top
}
