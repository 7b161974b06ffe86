export type Callback<A extends unknown[]> = (...args: A) => void

/** Waits until the calls have paused; without `trailing` it runs at once and drops the rest. */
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

/** Runs at most once per `wait`, and once more with the latest arguments when calls were held back. */
export function throttle<A extends unknown[]>(fn: Callback<A>, wait = 200): Callback<A> {
  let timer = 0
  let last = Number.NEGATIVE_INFINITY
  return (...args) => {
    const now = performance.now()
    window.clearTimeout(timer)
    const run = () => {
      last = now
      fn(...args)
    }
    if (now - last >= wait) run()
    else timer = window.setTimeout(run, wait)
  }
}

/** Resolves with the function's result, once the document has loaded. */
export function onWindowLoad<T>(fn: () => T | Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const run = () => {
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

/** Resolves when what has been rendered up to now is on the screen; a hidden page draws nothing. */
export function nextPaint(): Promise<void> {
  return new Promise((resolve) => {
    const timer = window.setTimeout(resolve, document.hidden ? 0 : 1000)
    window.requestAnimationFrame(() => {
      window.clearTimeout(timer)
      window.setTimeout(resolve)
    })
  })
}

/** Resolves whether the script has loaded. */
export function loadScript(source: string): Promise<boolean> {
  return new Promise((resolve) => {
    const script = document.createElement('script')
    script.onload = () => resolve(true)
    script.onerror = () => resolve(false)
    script.src = source
    document.body.appendChild(script)
  })
}
