import { toRaw } from 'vue'

/** So many entries of a list are stored together. */
const PIECE = 50

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const mapRecord = (record: object, change: (value: unknown, name: string) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]))

function countEntries(wrapped: unknown): number {
  const value = toRaw(wrapped)
  if (Array.isArray(value)) return value.length
  if (!isRecord(value)) return 0
  return Object.values(value).reduce((sum: number, part) => sum + countEntries(part), 0)
}

const isSame = (piece: unknown[], other: unknown[] = []) =>
  piece.length === other.length && piece.every((entry, i) => entry === other[i])

/**
 * Keeps state for this tab, with lists however long: these are stored in pieces as they grow, since
 * writing thousands of entries at once would hold up the tap that leads to another page. Only pieces
 * with other entries than before are written, so who changes an entry puts a new one in its place.
 */
export function restoredStore(key: string) {
  const storage = window.sessionStorage
  /** The entries of each piece in the storage. */
  const stored = new Map<string, unknown[]>()
  /** So many entries found no room: each further try would take as long as the first. */
  let tooMany = Infinity
  let written: string | null = null

  function writeList(name: string, list: unknown[]): void {
    let i = 0
    for (; i * PIECE < list.length; i++) {
      // An entry may come with Vue's wrapper or without; writing it with is many times as slow.
      const piece = list.slice(i * PIECE, (i + 1) * PIECE).map(toRaw)
      if (isSame(piece, stored.get(name + i))) continue
      storage.setItem(name + i, JSON.stringify(piece))
      stored.set(name + i, piece)
    }
    for (; storage.getItem(name + i) !== null; i++) {
      storage.removeItem(name + i)
      stored.delete(name + i)
    }
  }

  function pack(wrapped: unknown, name: string): unknown {
    const value = toRaw(wrapped)
    if (Array.isArray(value)) {
      const isLong = value.length > PIECE
      writeList(name, isLong ? value : [])
      return isLong ? { storedPieces: Math.ceil(value.length / PIECE) } : value
    }
    if (!isRecord(value)) return value
    return mapRecord(value, (part, partName) => pack(part, `${name}${partName}/`))
  }

  function readPiece(name: string): unknown[] {
    const piece = JSON.parse(storage.getItem(name)!)
    stored.set(name, piece)
    return piece
  }

  function unpack(value: unknown, name: string): unknown {
    if (!isRecord(value)) return value
    if (!('storedPieces' in value))
      return mapRecord(value, (part, partName) => unpack(part, `${name}${partName}/`))
    const pieces = Array.from({ length: Number(value.storedPieces) }, (_, i) => name + i)
    return pieces.flatMap(readPiece)
  }

  return {
    write(state: unknown): void {
      const count = countEntries(state)
      if (count > PIECE && count >= tooMany) throw new Error('no room')
      tooMany = count
      // Another page of the same name may have written meanwhile.
      if (storage.getItem(key) !== written) stored.clear()
      written = JSON.stringify(pack(state, `${key}/`))
      storage.setItem(key, written)
      tooMany = Infinity
    },
    read(): unknown {
      written = storage.getItem(key)
      return written ? unpack(JSON.parse(written), `${key}/`) : undefined
    },
    clear(): void {
      for (const name of Object.keys(storage))
        if (name === key || name.startsWith(`${key}/`)) storage.removeItem(name)
      stored.clear()
    },
  }
}
