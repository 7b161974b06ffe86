/** Accepts "7_DAY", for example. The only option in months is "1_MONTH", which means 30 days. */
export function findLastDay(optionValue: string, now = Date.now()): Date | undefined {
  const [, count, unit] = /^(\d+)_(\w+)$/.exec(optionValue) ?? []
  if (!unit) return undefined
  const day = new Date(now)
  // Don't add hours: days on which daylight saving time starts or ends have 23 or 25.
  day.setDate(day.getDate() + (unit === 'MONTH' ? 30 : Number(count)))
  return day
}

/** Also true for NaN, which means that no time is set. */
export const isOver = (time: number): boolean => !(time > Date.now())
