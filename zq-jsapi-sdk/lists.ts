export function isEmptyValue(value: unknown): boolean {
  if (value === null || value === undefined) return true
  if (typeof value === 'string' || Array.isArray(value)) return value.length === 0
  if (value instanceof Map || value instanceof Set) return value.size === 0
  return Object.keys(Object(value)).length === 0
}

export const hasOwn = (record: unknown, key: string): boolean =>
  Object.prototype.hasOwnProperty.call(Object(record), key)

export function pickKeys<T extends object>(
  record: T | null | undefined,
  keys: readonly (keyof T & string)[],
): Partial<T> {
  const picked: Partial<T> = {}
  for (const key of keys) if (hasOwn(record, key)) picked[key] = record![key]
  return picked
}

/** The index after all equal items, or before them if `last` is false. */
export function sortedIndexBy<T>(
  list: T[],
  value: T,
  keyOf: (item: T) => number,
  last = true,
): number {
  const key = keyOf(value)
  let low = 0
  let high = list.length
  while (low < high) {
    const middle = (low + high) >>> 1
    const other = keyOf(list[middle])
    if (last ? other <= key : other < key) low = middle + 1
    else high = middle
  }
  return low
}

export function insertSorted<T>(list: T[], item: T, keyOf: (item: T) => number): void {
  list.splice(sortedIndexBy(list, item, keyOf), 0, item)
}

const typeTag = (value: unknown) => Object.prototype.toString.call(value).slice(8, -1)

export const isErrorLike = (value: unknown): value is Error =>
  ['Error', 'Exception', 'DOMException'].includes(typeTag(value)) || value instanceof Error

export const isDomError = (value: unknown): boolean => typeTag(value) === 'DOMError'

export const isRecordOrList = (value: unknown): boolean =>
  ['Object', 'Array'].includes(typeTag(value))

type Collection<T> = T[] | Map<string, T[]>

export function drainItems<T>(collection: Collection<T>): T[] {
  if (Array.isArray(collection)) return collection.splice(0)
  const items = Array.from(collection.values()).reduce<T[]>((all, list) => all.concat(list), [])
  collection.clear()
  return items
}

export const countItems = (collections: Collection<unknown>[]): number =>
  collections.reduce<number>((sum, collection) => {
    if (Array.isArray(collection)) return sum + collection.length
    return sum + countItems(Array.from(collection.values()))
  }, 0)
