import { toRaw } from 'vue'

const PIECE_SIZE = 50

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
 * Stores state in this tab's `sessionStorage`. Long lists are split into pieces, and only changed
 * pieces are written: writing thousands of entries would delay the tap that opens another page.
 * To change an entry, replace it by a new object: changes within an object are not detected.
 */
export function restoredStore(key: string) {
  const storage = window.sessionStorage
  /** Entries of each stored piece, by its storage key. */
  const stored = new Map<string, unknown[]>()
  /**
   * Number of entries in a state that exceeded the storage limit. Long states of at least this size
   * are no longer stored, since each failed try is slow.
   */
  let failedCount = Infinity
  let written: string | null = null

  function writeList(name: string, list: unknown[]): void {
    let i = 0
    for (; i * PIECE_SIZE < list.length; i++) {
      // `toRaw`: Vue's proxies are many times slower to write, and not equal to their objects.
      const piece = list.slice(i * PIECE_SIZE, (i + 1) * PIECE_SIZE).map(toRaw)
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
      const isLong = value.length > PIECE_SIZE
      writeList(name, isLong ? value : [])
      return isLong ? { storedPieces: Math.ceil(value.length / PIECE_SIZE) } : value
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
      if (count > PIECE_SIZE && count >= failedCount) throw new Error('no room')
      failedCount = count
      // Another page with the same key may have overwritten the pieces.
      if (storage.getItem(key) !== written) stored.clear()
      written = JSON.stringify(pack(state, `${key}/`))
      storage.setItem(key, written)
      failedCount = Infinity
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
