import type { Id } from '../../src/core/records'

type Key = number | Id

/** Ids have more digits than numbers can hold, so they are compared as text. */
export const compareIds = (a: Id, b: Id): number =>
  a.length - b.length || (a < b ? -1 : a > b ? 1 : 0)

const compareKeys = (a: Key[], b: Key[]): number => {
  for (const [index, key] of a.entries()) {
    const other = b[index]
    const order = typeof key === 'number' ? key - Number(other) : compareIds(key, String(other))
    if (order) return order
  }
  return 0
}

/** A first page sends its cursor empty, null, 0, "0" or not at all. */
export const isStart = (value: unknown): boolean => !value || value === '0'

interface Order<T> {
  /** What decides the place of an item, most important first; an id last, so that no two are equal. */
  keys: (item: T) => Key[]
  /** The same of the last item of the page before, as the client sends it back. */
  after?: Key[] | null
  size?: number | string
}

/** The highest keys come first. Items that moved or went meanwhile don't shift the others. */
export function page<T>(items: T[], { keys, after, size }: Order<T>): T[] {
  const rest = after ? items.filter((item) => compareKeys(keys(item), after) < 0) : [...items]
  return rest.sort((a, b) => compareKeys(keys(b), keys(a))).slice(0, Number(size) || 20)
}
