/**
 * For requests that can overtake each other: only the latest one may change the page. Call `start`
 * before sending; the returned function tells after the response whether it is still the latest.
 */
export function latestOnly() {
  let latest = 0
  return {
    start(): () => boolean {
      const run = ++latest
      return () => run === latest
    },
    /** Makes pending requests outdated without a new one. */
    cancel(): void {
      latest++
    },
  }
}
