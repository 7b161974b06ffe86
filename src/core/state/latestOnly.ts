/** For requests that can overtake each other: only the latest one may change the page. */
export function latestOnly() {
  let latest = 0
  return {
    start(): () => boolean {
      const run = ++latest
      return () => run === latest
    },
    /** Makes all pending requests outdated. */
    cancel(): void {
      latest++
    },
  }
}
