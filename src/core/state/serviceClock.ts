/** The services' time when `performance.now()` was 0. */
let origin = Number.NEGATIVE_INFINITY

/** Call this with the `Date` header of each response. */
export function noteServiceTime(date: unknown): void {
  const time = Date.parse(String(date))
  // The header has no milliseconds, and is old in cached responses: the latest time is the best.
  if (time) origin = Math.max(origin, time - performance.now())
}

/**
 * Converts a time of the phone's clock, which may be wrong, to the services' time. Returns it
 * unchanged if no response had a readable `Date` header.
 */
export function toServiceTime(phoneTime: number): number {
  if (!Number.isFinite(origin)) return phoneTime
  return phoneTime - Date.now() + origin + performance.now()
}
