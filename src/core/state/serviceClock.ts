/** The services' time when `performance.now()` was 0. */
let origin = Number.NEGATIVE_INFINITY

/** Call this with the `Date` header of each response. */
export function noteServiceTime(date: unknown): void {
  const time = Date.parse(String(date))
  // The header has no milliseconds, and is old in cached responses: the latest time is the best.
  if (time) origin = Math.max(origin, time - performance.now())
}

/** The services' current time, as the phone's clock may be wrong or be changed at any moment. */
export const serviceTime = (): number =>
  Number.isFinite(origin) ? origin + performance.now() : Date.now()
