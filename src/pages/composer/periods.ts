/** The last day of "7_DAY" or "1_MONTH" from now on; a month has 30 days. Nothing for other values. */
export function findLastDay(optionValue: string, now = Date.now()): Date | undefined {
  const [, count, unit] = /^(\d+)_(\w+)$/.exec(optionValue) ?? []
  if (!unit) return undefined
  const day = new Date(now)
  // Not in hours: a day on which summer time begins or ends has 23 or 25.
  day.setDate(day.getDate() + (unit === 'MONTH' ? 30 : Number(count)))
  return day
}

/** True for NaN too: no time yet. */
export const isOver = (time: number): boolean => !(time > Date.now())
