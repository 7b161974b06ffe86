/** The services' time when `performance.now()` was 0. */
let origin = Number.NEGATIVE_INFINITY

/** Call this with the `Date` header of each response. */
export function updateServiceClock(date: unknown): void {
  const time = Date.parse(String(date))
  // The header can only be too old: it has no milliseconds, and responses may come from a cache.
  // So the highest value is the most exact.
  if (time) origin = Math.max(origin, time - performance.now())
}

/** The services' current time, as the phone's clock may be wrong or be changed at any moment. */
export const serviceTime = (): number =>
  Number.isFinite(origin) ? origin + performance.now() : Date.now()
