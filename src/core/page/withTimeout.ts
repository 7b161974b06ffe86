/** The result, or nothing after a failure or `ms` of silence: no step may hold up the page for ever. */
export function withTimeout<T>(work: Promise<T>, ms = 3000): Promise<T | undefined> {
  return new Promise((resolve) => {
    const timer = window.setTimeout(resolve, ms)
    work.then(resolve, () => resolve(undefined)).then(() => window.clearTimeout(timer))
  })
}
