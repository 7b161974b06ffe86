import { type LocaleCode, locale } from '../../locales'

export interface ShortenOptions {
  /** From here on the number is shortened. */
  max?: number
  /** Decimals. */
  n?: number
  unit?: string
}

function shortenOptions(language: LocaleCode, given?: ShortenOptions): Required<ShortenOptions> {
  const options =
    language === 'cn' ? { max: 10000, n: 1, unit: '万' } : { max: 1000, n: 1, unit: 'k' }
  const isWhole = (value: unknown, least: number): value is number =>
    Number.isInteger(value) && (value as number) >= least
  if (isWhole(given?.max, 1)) options.max = given.max
  if (isWhole(given?.n, 0)) options.n = given.n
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
  if (!Number.isFinite(number) || number <= 0 || number < max) return value
  const quotient = String(number / max)
  const capped = cap?.(quotient, unit)
  if (capped !== undefined) return capped
  // Cut, not rounded: a count never claims what is not there yet.
  const [whole, fraction = ''] = quotient.split('.')
  return n === 0 ? whole + unit : `${whole}.${fraction.slice(0, n).padEnd(n, '0')}${unit}`
}

export const shortenNumber = (value: string | number, options?: ShortenOptions): string | number =>
  shorten(value, shortenOptions(locale.value, options))

const caps: Record<string, { cn: number; en: number }> = {
  view: { cn: 10, en: 100 },
  comment: { cn: 1, en: 10 },
}

/** The highest count a kind shows, such as "10万+"; nothing while the count is below it. */
function formatCappedCount(
  quotient: string,
  unit: string,
  language: LocaleCode,
  type: string,
): string | undefined {
  const most = caps[type]?.[language]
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

/** Rounded to `n` decimals; what is no number comes back as read. */
export function roundTo(value: number | string, n = 2): number {
  if (!Number.isFinite(n) || n < 0 || n > 20) return value as number
  const number = typeof value === 'string' ? Number.parseFloat(value) : value
  if (!Number.isFinite(number) || String(number).includes('e')) return number
  // Moving the point in the text avoids what a multiplication would lose: 2.345 gives 2.35.
  return Number(`${Math.round(Number(`${number}e${n}`))}e-${n}`)
}

export function formatFileSize(bytes: number): string | number {
  if (!Number.isFinite(bytes) || bytes <= 0) return bytes
  const megabytes = roundTo(bytes / 1048576)
  if (megabytes >= 0.01) return `${megabytes}M`
  const kilobytes = roundTo(bytes / 1024)
  return kilobytes >= 0.01 ? `${kilobytes}KB` : `${bytes}B`
}

export function truncateDecimals(value: number | string, n: number): string {
  const [whole, fraction] = String(value).split('.')
  return fraction === undefined || n <= 0 ? whole : `${whole}.${fraction.slice(0, n)}`
}
