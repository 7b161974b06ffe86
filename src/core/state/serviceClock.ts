/** The services' time when `performance.now()` was 0. */
let origin = Number.NEGATIVE_INFINITY

/** Takes the `Date` header of a response. */
export function noteServiceTime(date: unknown): void {
  const time = Date.parse(String(date))
  // The date is cut to seconds, and older than now in a cached response: the latest one is right.
  if (time) origin = Math.max(origin, time - performance.now())
}

/**
 * Converts a time of the phone's clock, which may be wrong. It counts as right where no response
 * shows its `Date`.
 */
export function toServiceTime(phoneTime: number): number {
  if (!Number.isFinite(origin)) return phoneTime
  return phoneTime - Date.now() + origin + performance.now()
}
