import { onNetworkBack } from '../state/network'

/**
 * Ends early when the network returns, the page becomes visible, or the user touches it. While a
 * service is down, people scroll on: a touch counts only after a quarter of the pause.
 */
export const waitToRetry = (pause: number) =>
  new Promise<void>((resolve) => {
    const start = performance.now()
    const end = () => {
      window.clearTimeout(timer)
      stopWaiting()
      window.removeEventListener('online', end)
      document.removeEventListener('visibilitychange', onLook)
      document.removeEventListener('touchstart', onTouch, true)
      resolve()
    }
    const onLook = () => document.hidden || end()
    const onTouch = () => performance.now() - start > Math.max(1000, pause / 4) && end()
    const timer = window.setTimeout(end, pause)
    const stopWaiting = onNetworkBack(end)
    window.addEventListener('online', end)
    document.addEventListener('visibilitychange', onLook)
    document.addEventListener('touchstart', onTouch, true)
  })

/** For what loads without a tap: it is asked for until it comes. */
export async function retryUntilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (let pause = 1000; ; pause = Math.min(2 * pause, 30_000)) {
    try {
      return await load()
    } catch {
      await waitToRetry(pause)
    }
  }
}

/** The same for what never fails, and tells by false that nobody has answered. */
export const retryUntilAnswered = (ask: () => Promise<boolean>): Promise<void> =>
  retryUntilLoaded(async () => {
    if (!(await ask())) throw new Error('No answer')
  })
