/**
 * Controls when code runs: it limits how often a function is called, or waits for the window's
 * load event, the next paint or a script. The limiters keep their timer and last run in a closure,
 * so each returned function counts separately and must be created once, not per call.
 */
export type Callback<A extends unknown[]> = (...args: A) => void

/** If `trailing` is false, runs `fn` at once and ignores further calls for `wait` ms. */
export function debounce<A extends unknown[]>(
  fn: Callback<A>,
  wait = 200,
  trailing = true,
): Callback<A> {
  let timer = 0
  let last = Number.NEGATIVE_INFINITY
  return (...args) => {
    if (trailing) {
      window.clearTimeout(timer)
      timer = window.setTimeout(() => fn(...args), wait)
    } else if (performance.now() - last >= wait) {
      last = performance.now()
      fn(...args)
    }
  }
}

export function throttle<A extends unknown[]>(fn: Callback<A>, wait = 200): Callback<A> {
  let timer = 0
  // Lets the first call run at once, however early it comes.
  let last = Number.NEGATIVE_INFINITY
  return (...args) => {
    const now = performance.now()
    // A newer call replaces the waiting one, so the latest arguments win. With a `wait` of 200,
    // calls at 0, 50, 200 and 260 run at 0, 200 and 460; the one at 50 is dropped.
    window.clearTimeout(timer)
    const run = () => {
      last = now
      fn(...args)
    }
    if (now - last >= wait) run()
    else timer = window.setTimeout(run, wait)
  }
}

export function onWindowLoad<T>(fn: () => T | Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const run = () => {
      // When `run` is an event listener, the promise no longer catches what `fn` throws.
      try {
        resolve(fn())
      } catch (error) {
        reject(error)
      }
    }
    if (document.readyState === 'complete') run()
    else window.addEventListener('load', run, { capture: true, once: true })
  })
}

/** Resolves when the current DOM is visible on the screen, or at once if the page is hidden. */
export function nextPaint(): Promise<void> {
  return new Promise((resolve) => {
    // Hidden pages get no animation frames, so the timer resolves instead.
    const timer = window.setTimeout(resolve, document.hidden ? 0 : 1000)
    window.requestAnimationFrame(() => {
      window.clearTimeout(timer)
      // The frame callback runs before the paint, a timeout set in it usually after.
      window.setTimeout(resolve)
    })
  })
}

/**
 * Never rejects: false means that the script failed to load. Each call adds a new element, so a
 * failed script can be tried again.
 */
export function loadScript(source: string): Promise<boolean> {
  return new Promise((resolve) => {
    const script = document.createElement('script')
    script.onload = () => resolve(true)
    script.onerror = () => resolve(false)
    script.src = source
    document.body.appendChild(script)
  })
}
