/*
 * Reads a message posted by another window. The origin is checked before the content is parsed,
 * and a foreign origin or a wrong shape gives `undefined`.
 */
import { TRUSTED_SITE_DOMAIN } from '../../core/settings'

export interface ParentMessage {
  key: string
  data: object
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null

function isTrusted(origin: string): boolean {
  if (!origin) return false
  if (origin === window.location.origin) return true
  // The protocol test must come first: `new URL` throws for the origin "null", which sandboxed
  // frames send. The dot excludes hosts that merely end in the same letters.
  return /^https?:/.test(origin) && new URL(origin).hostname.endsWith(`.${TRUSTED_SITE_DOMAIN}`)
}

export function readParentMessage(event: {
  data: unknown
  origin: string
}): ParentMessage | undefined {
  if (!event.data || !isTrusted(event.origin)) return undefined
  const message: unknown = isObject(event.data) ? event.data : JSON.parse(String(event.data))
  if (!isObject(message)) return undefined
  const { key, data, from } = message as { key?: string; data?: unknown; from?: string }
  return from === 'pc' && key && isObject(data) ? { key, data } : undefined
}
