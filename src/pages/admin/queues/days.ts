import type { Id, ImageAudit } from '../../../core/records'
import { formatDate } from '../../../core/text/dates'
import type { Entry } from './types'

export interface ImageDayGroup {
  /** Id of the first image. */
  id: Id
  day: string
  listSource: Entry<ImageAudit>[]
}

/** Images that were approved or deleted are grouped by the day of that decision. */
export function groupByDay(entries: Entry<ImageAudit>[], isDecided: boolean): ImageDayGroup[] {
  const groups: ImageDayGroup[] = []
  for (const entry of entries) {
    const day = formatDate(isDecided ? entry.item.processedTime : entry.item.time)
    const last = groups[groups.length - 1]
    if (last?.day === day) last.listSource.push(entry)
    else groups.push({ id: entry.id, day, listSource: [entry] })
  }
  return groups
}
