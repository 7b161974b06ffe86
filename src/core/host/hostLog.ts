import { PACKAGENAME } from '../env'
import { ZQ } from './zq'

type Write = (message: unknown, details?: unknown) => void

const write = (type: string, content: string) => ZQ?.log?.({ type, content })

function toText(value: unknown): string {
  if (typeof value === 'string') return value
  if (value === undefined) return 'none'
  try {
    // An error's own members are hidden from JSON.
    return value instanceof Error ? String(value) : (JSON.stringify(value) ?? String(value))
  } catch {
    write('i', `[${PACKAGENAME}]hostLog::::a value could not be written as JSON`)
    return String(value)
  }
}

const entry =
  (type: string): Write =>
  (message, details) => {
    if (ZQ) write(type, `[${PACKAGENAME}]${toText(message)}::::${toText(details)}`)
  }

/** The runtime's log; people who look for faults get it, so nothing personal may go in. */
export const hostLog = {
  error: entry('e'),
  info: entry('i'),
  debug: entry('d'),
  warn: entry('w'),
  log: entry('i'),
}
