import { text } from '../../locales'

/**
 * Accepts a `Date`, or a number of seconds (up to 10 digits), milliseconds (up to 13) or
 * microseconds. Returns NaN for 0 and anything else.
 */
export function toMillis(time: unknown): number {
  if (time instanceof Date) return time.getTime()
  const digits = /^\s*(\d+)(?:\.\d+)?\s*$/.exec(String(time ?? ''))?.[1]
  if (!digits || Number(digits) === 0) return Number.NaN
  if (digits.length <= 10) return Number(time) * 1000
  return digits.length > 13 ? Number(time) / 1000 : Number(time)
}

const twoDigits = (value: number): string => String(value).padStart(2, '0')

export interface DateParts {
  y: number
  m: string | number
  d: string | number
  h: string
  i: string
  s: string
}

/** Replaces the letters y, m, d, h, i and s in `format`, or passes the parts to a function. */
export function formatDate(
  time: unknown,
  format: string | ((parts: DateParts) => string) = 'y-m-d',
  zeroFill = true,
): string {
  const date = new Date(toMillis(time))
  if (Number.isNaN(date.getTime())) return ''
  const fill = (value: number) => (zeroFill ? twoDigits(value) : value)
  const parts: DateParts = {
    y: date.getFullYear(),
    m: fill(date.getMonth() + 1),
    d: fill(date.getDate()),
    h: twoDigits(date.getHours()),
    i: twoDigits(date.getMinutes()),
    s: twoDigits(date.getSeconds()),
  }
  if (typeof format === 'function') return format(parts)
  return format.replace(/[ymdhis]/g, (letter) => String(parts[letter as keyof DateParts]))
}

export const formatDateText = (time: unknown, withTime = false): string =>
  formatDate(time, withTime ? 'y-m-d h:i' : 'y-m-d')

export const formatDateTimeWrapped = (time: unknown): string => formatDate(time, 'y-m-d\n  h:i')

/** Formats by a pattern such as "YYYY-MM-DD hh:mm". */
export function formatDateByPattern(time: unknown, pattern: string): string {
  const date = new Date(toMillis(time))
  if (Number.isNaN(date.getTime())) return ''
  const values: Record<string, number> = {
    Y: date.getFullYear(),
    M: date.getMonth() + 1,
    D: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
  }
  const done = new Set<string>()
  return pattern.replace(/Y+|M+|D+|h+|m+|s+/g, (run) => {
    const letter = run[0]
    if (done.has(letter)) return run
    done.add(letter)
    return String(values[letter]).padStart(run.length, '0')
  })
}

const HOUR = 3600
const DAY = 24 * HOUR

/** In lists (`mode` "list") returns for example "3 hours ago" for up to a week, else the date. */
export function formatRelativeTime(time: unknown, withTime = false, mode = ''): string {
  const millis = toMillis(time)
  if (Number.isNaN(millis)) return String(time ?? '')
  const age = (Date.now() - millis) / 1000
  if (mode !== 'list' || age > 7 * DAY) return formatDateText(millis, withTime)
  if (age < HOUR) return text('common.minutesago', [Math.max(1, Math.floor(age / 60))])
  if (age < DAY) return text('common.hoursago', [Math.floor(age / HOUR)])
  return text('common.daysago', [Math.floor(age / DAY)])
}

/** Returns "02:05", or "01:02:05" from one hour on. */
export function formatPlayTime(seconds: number): string {
  const hours = Math.floor(seconds / HOUR)
  const rest = [Math.floor((seconds % HOUR) / 60), Math.floor(seconds % 60)]
  return (hours ? [hours, ...rest] : rest).map(twoDigits).join(':')
}

export function formatDuration(seconds: unknown): string {
  const whole = Number.parseInt(String(seconds), 10)
  return Number.isFinite(whole) ? formatPlayTime(whole) : ''
}

/** Minutes from local time to UTC: -480 in China. */
export const getTimezoneOffset = (): number => new Date().getTimezoneOffset()
