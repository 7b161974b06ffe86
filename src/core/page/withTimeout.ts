/** Resolves with undefined if `work` fails or takes too long, so that no page waits forever. */
export function withTimeout<T>(work: Promise<T>, ms = 3000): Promise<T | undefined> {
  return new Promise((resolve) => {
    const timer = window.setTimeout(resolve, ms)
    work.then(resolve, () => resolve(undefined)).then(() => window.clearTimeout(timer))
  })
}
