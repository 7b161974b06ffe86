import { eventBus } from './events'

type BackHandler = (argument?: unknown) => void

/** Entries are objects, because the same function can be on the stack twice. */
const stack: { run: BackHandler; number: number; page: number }[] = []
let pushed = 0

/** History position of the page on screen. `stack` can also contain overlays of earlier pages. */
let page = 0
export function setPageOnScreen(place: number): void {
  page = place
}

let forbidSwipeBack: (on: boolean) => void = () => {}
export function setSwipeLock(lock: (on: boolean) => void): void {
  forbidSwipeBack = lock
}

/** The back key calls `run` instead of leaving the page, until the returned function is called. */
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

/** Number of the overlay that gets the back key; newer overlays have higher ones. 0: no overlay. */
export const topOverlay = (): number => stack[stack.length - 1]?.number ?? 0

export const isOverlayOpen = (): boolean => stack[stack.length - 1]?.page === page

/** Call this before the program itself goes back, or an open overlay would prevent it. */
export const ignoreOpenOverlays = (): void => setPageOnScreen(-1)

/** Runs the handler of the top overlay. Returns true if there is none, so the page can go back. */
export function handleBack(argument?: unknown): boolean {
  const top = stack[stack.length - 1]
  top?.run(argument)
  eventBus.emit('back', argument)
  return !top
}
