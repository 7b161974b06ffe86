import { createId } from './text'

const KEY = '_oxm_sid_'
const HALF_HOUR = 30 * 60 * 1000

let session = { id: '', time: 0 }

/** A visit ends when nothing was reported for half an hour, or with its tab. */
export function keepSession(): void {
  const now = Date.now()
  try {
    session = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') ?? session
  } catch {
    // What this page knows by itself will do.
  }
  const isOver = !session.id || now - session.time > HALF_HOUR
  session = { id: isOver ? createId() : session.id, time: now }
  try {
    sessionStorage.setItem(KEY, JSON.stringify(session))
  } catch {
    // The next page begins a session of its own.
  }
}

export const sessionId = (): string => session.id
