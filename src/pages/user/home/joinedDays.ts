import { toMillis } from '../../../core/text/dates'

const DAY = 86_400_000
/** Nobody has been here for longer, so a greater number is a time. */
const MOST_DAYS = 100_000

/** Days in the community, from their number or from the time of joining; 0 when neither is told. */
export function daysSince(joined: unknown): number {
  const number = Number(joined)
  if (!(number > 0)) return 0
  if (number < MOST_DAYS) return Math.floor(number)
  return Math.max(1, Math.floor((Date.now() - toMillis(joined)) / DAY))
}
