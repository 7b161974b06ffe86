const DAY = 86400_000

/** The last day of "7_DAY" or "1_MONTH" from now on; a month has 30 days. Nothing for other values. */
export function findLastDay(optionValue: string, now = Date.now()): Date | undefined {
  const [, count, unit] = /^(\d+)_(\w+)$/.exec(optionValue) ?? []
  if (!unit) return undefined
  return new Date(now + (unit === 'MONTH' ? 30 : Number(count)) * DAY)
}

/** True for NaN too: no time yet. */
export const isOver = (time: number): boolean => !(time > Date.now())
