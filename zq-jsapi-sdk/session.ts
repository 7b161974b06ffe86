import { createId } from './text'

const KEY = '_oxm_sid_'
const HALF_HOUR = 30 * 60 * 1000

let session = { id: '', time: 0 }

export function keepSession(): void {
  const now = Date.now()
  try {
    session = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') ?? session
  } catch {
    // Without storage, the session in memory is used.
  }
  const isOver = !session.id || now - session.time > HALF_HOUR
  session = { id: isOver ? createId() : session.id, time: now }
  try {
    sessionStorage.setItem(KEY, JSON.stringify(session))
  } catch {
    // Without storage, the next page begins a new session.
  }
}

export const sessionId = (): string => session.id
