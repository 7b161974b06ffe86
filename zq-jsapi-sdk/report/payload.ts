import { schemas } from '../events'
import { byteSize } from '../text'

export type FlatRecord = Record<string, string>

export interface QueueEntry {
  evt: FlatRecord
  timestamp: number
  bytes: number
}

export function toPayload(records: FlatRecord[]): string {
  const stm = String(Date.now())
  return JSON.stringify({
    schema: schemas.payloadSchema,
    data: records.map((record) => ({ ...record, stm })),
  })
}

export const envelopeBytes = (): number => byteSize(toPayload([]))

export const toEntry = (evt: FlatRecord): QueueEntry => ({
  evt,
  timestamp: Date.now(),
  bytes: byteSize(JSON.stringify(evt)),
})
