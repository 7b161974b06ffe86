import { loadSprite } from '../../../core/page/loadSprite'
import { toMillis } from '../../../core/text/dates'

/** The campaign's icons come with its pages. */
export const initSvg = (): Promise<void> => loadSprite('activity')

/** China has had no summer time since 1991. */
const BEIJING_OFFSET = 8 * 60 * 60 * 1000

/** The date in Beijing, written this way in both languages. */
export function formatActivityDate(time: unknown): string {
  const millis = toMillis(time)
  if (Number.isNaN(millis)) return ''
  const [year, month, day] = new Date(millis + BEIJING_OFFSET).toISOString().split(/[-T]/)
  return `${year}年${month}月${day}日`
}
