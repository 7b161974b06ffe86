import type { Id } from '../../src/core/records'

type Key = number | Id

/** Ids have more digits than a number can represent, so they are compared as text. */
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

/** True if a request for a list has no cursor yet: it is empty, null, 0, "0" or missing. */
export const isStart = (value: unknown): boolean => !value || value === '0'

interface Order<T> {
  /** Sort keys, most important first. The last one must be unique, or a page could skip items. */
  keys: (item: T) => Key[]
  /** Sort keys of the previous page's last item, from the request. */
  after?: Key[] | null
  size?: number | string
}

/** The cursor contains sort keys, not a position: deleted or moved items don't shift the others. */
export function page<T>(items: T[], { keys, after, size }: Order<T>): T[] {
  const rest = after ? items.filter((item) => compareKeys(keys(item), after) < 0) : [...items]
  return rest.sort((a, b) => compareKeys(keys(b), keys(a))).slice(0, Number(size) || 20)
}
