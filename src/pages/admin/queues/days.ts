/*
 * Groups images under day headings, by the time of the decision or of the image itself.
 */
import type { Id, ImageAudit } from '../../../core/records'
import { formatDate } from '../../../core/text/dates'
import type { Entry } from './types'

export interface ImageDayGroup {
  id: Id
  day: string
  listSource: Entry<ImageAudit>[]
}

export function groupByDay(entries: Entry<ImageAudit>[], isDecided: boolean): ImageDayGroup[] {
  const groups: ImageDayGroup[] = []
  for (const entry of entries) {
    const day = formatDate(isDecided ? entry.item.processedTime : entry.item.time)
    // Compares with the last group only, so entries must be sorted by that time. Otherwise a day
    // gets several groups.
    const last = groups[groups.length - 1]
    if (last?.day === day) last.listSource.push(entry)
    else groups.push({ id: entry.id, day, listSource: [entry] })
  }
  return groups
}
