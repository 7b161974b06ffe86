import { type ContextItem, mainItem, schemas } from '../events'
import type { EventRecord } from '../types'
import { type FlatRecord, type QueueEntry, toEntry } from './payload'

interface Cut {
  kind: string
  lists: unknown[][]
  /** Returns the data of one smaller event; `taken` is its share of each list. */
  data(taken: unknown[][]): EventRecord
}

const list = (value: unknown): unknown[] => (Array.isArray(value) && value.length > 1 ? value : [])

function cutSegments(data: EventRecord): Cut {
  const { segments } = (data.appData ?? {}) as { segments?: unknown }
  return {
    kind: 'segs',
    lists: [list(segments)],
    data: ([taken]) => ({ appData: { segments: taken } }),
  }
}

function cutResources(data: EventRecord): Cut {
  const { subAppKeys } = (data.appData ?? {}) as { subAppKeys?: unknown }
  return {
    kind: 'resource',
    lists: [list(data.errorList), list(data.resourceList)],
    data: ([errorList, resourceList]) => ({
      appData: { subAppKeys },
      ...(errorList.length && { url: data.url, errorList }),
      ...(resourceList.length && { resourceList }),
    }),
  }
}

/** Distributes the lists of an event that is too large for a batch among several events. */
export function slice(entry: QueueEntry, envelope: number, maxBytes: number): QueueEntry[] {
  const context = JSON.parse(entry.evt.co) as { schema: string; data: ContextItem[] }
  const item = context.data.find(({ schema }) => schema === schemas.mainDataSchema)
  if (!item) return [entry]
  const { kind, lists, data } =
    entry.evt.e === 'segs' ? cutSegments(item.data) : cutResources(item.data)

  const count = Math.ceil((entry.bytes + envelope) / maxBytes)
  const quotas = lists.map(({ length }) => Math.ceil(length / count))
  const pieces: FlatRecord[] = []
  for (let k = 1; k < count; k++) {
    const taken = lists.map((items, i) =>
      items.splice(Math.max(0, items.length - k * quotas[i]), quotas[i]),
    )
    if (taken.every((items) => !items.length)) break
    const co = JSON.stringify({ schema: context.schema, data: [mainItem(data(taken))] })
    pieces.unshift({ ...entry.evt, e: kind, co })
  }
  if (!pieces.length) return [entry]
  return [{ ...entry.evt, co: JSON.stringify(context) }, ...pieces].map(toEntry)
}
