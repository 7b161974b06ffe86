import { PACKAGENAME } from '../env'
import { ZQ } from './zq'

type Write = (message: unknown, details?: unknown) => void

const write = (type: string, content: string) => ZQ?.log?.({ type, content })

function toText(value: unknown): string {
  if (typeof value === 'string') return value
  if (value === undefined) return 'none'
  try {
    // JSON.stringify turns an error into "{}".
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

/** Writes to the native app's log. Support staff can read it: never log personal data. */
export const hostLog = {
  error: entry('e'),
  info: entry('i'),
  debug: entry('d'),
  warn: entry('w'),
  log: entry('i'),
}
