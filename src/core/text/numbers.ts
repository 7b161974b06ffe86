/*
 * Shortens counts for display and formats file sizes and decimals. The count functions merge the
 * defaults of a language with the caller's options and pass them to `shorten`, which divides, cuts
 * and adds the unit. Counts with a type also pass a callback, which can replace that result by a
 * capped text.
 */
import { type LocaleCode, locale } from '../../locales'

export interface ShortenOptions {
  /** Numbers from this value on are divided by it and get the unit. */
  max?: number
  /** Number of decimals. */
  n?: number
  unit?: string
}

function shortenOptions(language: LocaleCode, given?: ShortenOptions): Required<ShortenOptions> {
  const options =
    language === 'cn' ? { max: 10000, n: 1, unit: '万' } : { max: 1000, n: 1, unit: 'k' }
  // Invalid options keep the defaults without an error. A `max` of 0 would lead to a division by
  // zero.
  const isWhole = (value: unknown, least: number): value is number =>
    Number.isInteger(value) && (value as number) >= least
  if (isWhole(given?.max, 1)) options.max = given.max
  if (isWhole(given?.n, 0)) options.n = given.n
  // Tested by presence, so that an empty text can remove the unit.
  if (given && 'unit' in given) options.unit = given.unit as string
  return options
}

type Capping = (quotient: string, unit: string) => string | undefined

function shorten(
  value: string | number,
  { max, n, unit }: Required<ShortenOptions>,
  cap?: Capping,
): string | number {
  const number = Number.parseFloat(String(value))
  // Such values are returned as they came, including their type, so callers may get a number back.
  if (!Number.isFinite(number) || number <= 0 || number < max) return value
  const quotient = String(number / max)
  const capped = cap?.(quotient, unit)
  if (capped !== undefined) return capped
  // Truncate instead of rounding: the displayed count must never exceed the real one.
  const [whole, fraction = ''] = quotient.split('.')
  // With a `max` of 10000 and one decimal, 12999 has the quotient "1.2999" and shows 1.2, while
  // 20000 has "2" and is padded to 2.0.
  return n === 0 ? whole + unit : `${whole}.${fraction.slice(0, n).padEnd(n, '0')}${unit}`
}

export const shortenNumber = (value: string | number, options?: ShortenOptions): string | number =>
  shorten(value, shortenOptions(locale.value, options))

/**
 * Counted in units of `max`, not in single items: with the default options, both languages cap
 * views at 100000 and comments at 10000.
 */
const caps: Record<string, { cn: number; en: number }> = {
  view: { cn: 10, en: 100 },
  comment: { cn: 1, en: 10 },
}

/** Returns for example "100k+" if the count exceeds the maximum of its type, else undefined. */
function formatCappedCount(
  quotient: string,
  unit: string,
  language: LocaleCode,
  type: string,
): string | undefined {
  const most = caps[type]?.[language]
  // A count equal to the cap is still shown normally: 100000 views give "10.0万" in Chinese, 100001
  // give "10万+".
  if (most === undefined || Number(quotient) <= most) return undefined
  return `${most}${unit}+`
}

export const shortenCount = (
  value: string | number,
  language: LocaleCode,
  type: string,
  options?: ShortenOptions,
): string | number =>
  shorten(value, shortenOptions(language, options), (quotient, unit) =>
    formatCappedCount(quotient, unit, language, type),
  )

export const formatViewCount = (value: string | number) => shortenCount(value, locale.value, 'view')
export const formatCommentCount = (value: string | number) =>
  shortenCount(value, locale.value, 'comment')

export function roundTo(value: number | string, n = 2): number {
  if (!Number.isFinite(n) || n < 0 || n > 20) return value as number
  const number = typeof value === 'string' ? Number.parseFloat(value) : value
  // A number written with an exponent can't take the second one appended below, so it is returned
  // unrounded.
  if (!Number.isFinite(number) || String(number).includes('e')) return number
  // Shift the decimal point as text: 1.005 * 100 is 100.49999999999999 and would be rounded down.
  return Number(`${Math.round(Number(`${number}e${n}`))}e-${n}`)
}

export function formatFileSize(bytes: number): string | number {
  if (!Number.isFinite(bytes) || bytes <= 0) return bytes
  // The rounded value chooses the unit: 5243 bytes round up to 0.01 and show "0.01M", while 5242
  // bytes round to 0 and show "5.12KB".
  const megabytes = roundTo(bytes / 1048576)
  if (megabytes >= 0.01) return `${megabytes}M`
  const kilobytes = roundTo(bytes / 1024)
  return kilobytes >= 0.01 ? `${kilobytes}KB` : `${bytes}B`
}

/**
 * Cuts the text without rounding or padding: with `n` 2, 1.999 gives "1.99" and 1.5 stays "1.5".
 */
export function truncateDecimals(value: number | string, n: number): string {
  const [whole, fraction] = String(value).split('.')
  return fraction === undefined || n <= 0 ? whole : `${whole}.${fraction.slice(0, n)}`
}
