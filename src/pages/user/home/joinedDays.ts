import { toMillis } from '../../../core/text/dates'

const DAY = 86_400_000
/** Greater numbers are timestamps, not days. */
const MAX_DAYS = 100_000

/** `joined` is the number of days or the time of joining. Returns 0 if it is neither. */
export function daysSince(joined: unknown): number {
  const number = Number(joined)
  if (!(number > 0)) return 0
  if (number < MAX_DAYS) return Math.floor(number)
  return Math.max(1, Math.floor((Date.now() - toMillis(joined)) / DAY))
}
