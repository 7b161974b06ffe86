import type { PostField } from '../../../core/records'

const DAY = 86400000

export function remainingDays(fields: PostField[], now = Date.now()): string {
  const end = fields.find(({ fieldType }) => fieldType.startsWith('VALIDITY_PERIOD'))?.fieldValue
  if (!end) return ''
  // A date without a time means the end of that day. Older iOS versions can't parse dashes in
  // dates like "2026-05-06 23:59:59".
  const text = end.length === 10 ? `${end} 23:59:59` : end
  const days = Math.floor((new Date(text.replace(/-/g, '/')).getTime() - now) / DAY)
  if (Number.isNaN(days)) return ''
  return days < 0 ? '0' : `${days}天`
}
