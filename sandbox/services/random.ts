/** Pseudo-random numbers, the same at each start. */
export interface Random {
  next(): number
  /** An integer from `low` to `high`, both included. */
  between(low: number, high: number): number
  pick<T>(from: readonly T[]): T
  some<T>(from: readonly T[], count: number): T[]
  chance(share: number): boolean
}

/**
 * Folds the seed's characters into a 32-bit state that each draw then advances, so equal seeds
 * give equal sequences; 7 and '7' are the same seed.
 */
export function seeded(seed: string | number): Random {
  let state = 2166136261
  for (const char of String(seed)) state = Math.imul(state ^ char.charCodeAt(0), 16777619)
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let t = Math.imul(state ^ (state >>> 15), 1 | state)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    // The unsigned shift removes the sign, so the result runs from 0 up to but not including 1.
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
  const between = (low: number, high: number) => low + Math.floor(next() * (high - low + 1))
  return {
    next,
    between,
    pick: (from) => from[between(0, from.length - 1)],
    // Draws from a copy and removes each drawn item, so no position comes twice; a count above the
    // length returns the whole list in mixed order.
    some(from, count) {
      const rest = [...from]
      return Array.from(
        { length: Math.min(count, rest.length) },
        () => rest.splice(between(0, rest.length - 1), 1)[0],
      )
    },
    chance: (share) => next() < share,
  }
}
