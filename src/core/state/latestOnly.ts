/** For requests that can overtake each other: only the latest one may change the page. */
export function latestOnly() {
  let latest = 0
  return {
    start(): () => boolean {
      const run = ++latest
      return () => run === latest
    },
    /** Responses to all pending requests will be ignored. */
    cancel(): void {
      latest++
    },
  }
}
