import { toRaw } from 'vue'

/** So many entries of a list are stored together. */
const PIECE = 50

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const mapRecord = (record: object, change: (value: unknown, name: string) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]))

/**
 * Keeps state for this tab, with lists however long: these are stored in pieces as they grow, since
 * writing thousands of entries at once would hold up the tap that leads to another page.
 */
export function returnStore(key: string) {
  const storage = window.sessionStorage
  const lengths = new Map<string, number>()

  /** The pieces that are new; as the page goes also those whose entries have changed. */
  function writeList(name: string, list: unknown[], isLeaving: boolean): void {
    const before = lengths.get(name) ?? 0
    const isGrown = !isLeaving && list.length >= before
    let i = isGrown ? Math.floor(before / PIECE) : 0
    for (; i * PIECE < list.length; i++) {
      // Vue's wrappers make writing many times as slow.
      const text = JSON.stringify(list.slice(i * PIECE, (i + 1) * PIECE).map(toRaw))
      if (storage.getItem(name + i) !== text) storage.setItem(name + i, text)
    }
    for (; storage.getItem(name + i) !== null; i++) storage.removeItem(name + i)
    lengths.set(name, list.length)
  }

  function pack(wrapped: unknown, name: string, isLeaving: boolean): unknown {
    const value = toRaw(wrapped)
    if (Array.isArray(value) && value.length > PIECE) {
      writeList(name, value, isLeaving)
      return { storedPieces: Math.ceil(value.length / PIECE) }
    }
    if (!isRecord(value)) return value
    return mapRecord(value, (part, partName) => pack(part, `${name}${partName}/`, isLeaving))
  }

  function unpack(value: unknown, name: string): unknown {
    if (!isRecord(value)) return value
    if (!('storedPieces' in value))
      return mapRecord(value, (part, partName) => unpack(part, `${name}${partName}/`))
    const pieces = Array.from({ length: Number(value.storedPieces) }, (_, i) => name + i)
    return pieces.flatMap((piece) => JSON.parse(storage.getItem(piece)!))
  }

  return {
    write(state: unknown, isLeaving: boolean): void {
      storage.setItem(key, JSON.stringify(pack(state, `${key}/`, isLeaving)))
    },
    read(): unknown {
      const text = storage.getItem(key)
      return text ? unpack(JSON.parse(text), `${key}/`) : undefined
    },
    clear(): void {
      for (const name of Object.keys(storage))
        if (name === key || name.startsWith(`${key}/`)) storage.removeItem(name)
      lengths.clear()
    },
  }
}
