/** Accepts "7_DAY" or "1_MONTH", for example. "MONTH" means 30 days, whatever the number. */
export function findLastDay(optionValue: string, now = Date.now()): Date | undefined {
  const [, count, unit] = /^(\d+)_(\w+)$/.exec(optionValue) ?? []
  if (!unit) return undefined
  const day = new Date(now)
  // Not in hours: days on which daylight saving time starts or ends have 23 or 25.
  day.setDate(day.getDate() + (unit === 'MONTH' ? 30 : Number(count)))
  return day
}

/** Also true for NaN, which means that no time is set. */
export const isOver = (time: number): boolean => !(time > Date.now())
