/*
 * Loads the activity sprite and formats times as Chinese dates in Beijing time, whatever the
 * device's time zone.
 */
import { loadSprite } from '../../../core/page/loadSprite'
import { toMillis } from '../../../core/text/dates'

export const initSvg = (): Promise<void> => loadSprite('activity')

/** Milliseconds. China has no daylight saving time. */
const BEIJING_OFFSET = 8 * 60 * 60 * 1000

export function formatActivityDate(time: unknown): string {
  const millis = toMillis(time)
  if (Number.isNaN(millis)) return ''
  // `toISOString` reads UTC, so the shifted 16:30 UTC of 31 December gives 1 January.
  const [year, month, day] = new Date(millis + BEIJING_OFFSET).toISOString().split(/[-T]/)
  return `${year}年${month}月${day}日`
}
