import { hostLog } from '../host/hostLog'
import { perfMark, perfMarkEnd } from '../page/perf'
import { requestTimeout } from '../state/app'
import { roundTo } from '../text/numbers'
import { type EarlyRequest, type SentRequest, sameRequest } from './earlyRequests'
import type { ResponseEnvelope } from './types'

/**
 * Set by the entry script, which sends the first requests before the main program has loaded.
 * `window[preKey]` is the time at which the request with this key was sent.
 */
interface EarlyWindow {
  qzFetchApi?: Record<string, Promise<unknown> | null | undefined>
  qzFetchSent?: Record<string, SentRequest | undefined>
  [time: string]: unknown
}
const early = window as unknown as EarlyWindow
let areDropped = false

function removeEntry(preKey: string): void {
  const start = early[preKey]
  if (typeof start === 'number') {
    const now = performance.now()
    const over = early[`${preKey}_fetchover`]
    const end = typeof over === 'number' ? over : now
    const times = {
      allTime: roundTo(end - start),
      otherTime: roundTo(now - end),
      time: roundTo(now - start),
    }
    perfMark(preKey, { markTime: start })
    perfMarkEnd(preKey, { markTime: end, ...times })
    hostLog.info(`pre-time-${preKey}`, times)
  }
  early.qzFetchApi![preKey] = early[preKey] = early[`${preKey}_fetchover`] = null
}

/** The request failed, or it needed a token: the entry script sends none. */
const isUnusable = (answer: unknown): boolean => {
  const { status, data } = (answer ?? {}) as { status?: unknown; data?: { status?: unknown } }
  return (
    answer instanceof Error ||
    [status, data?.status].some((value) => ['47004', '412'].includes(String(value)))
  )
}

/** Undefined if the caller must send the request itself. Rejects if the early request does. */
export async function takeEarlyResponse(
  preKey: string | undefined,
  request: SentRequest,
): Promise<unknown> {
  const waiting = preKey && !areDropped && early.qzFetchApi?.[preKey]
  if (!waiting) return undefined
  const sent = early.qzFetchSent?.[preKey]
  if (!sent || !sameRequest(sent, request)) return undefined
  try {
    // In browsers, requests of the entry script have no timeout.
    const timeout = new Promise((resolve) => window.setTimeout(resolve, requestTimeout.value))
    const answer = await Promise.race([waiting, timeout])
    return isUnusable(answer) ? undefined : answer
  } finally {
    if (early.qzFetchApi?.[preKey] === waiting) removeEntry(preKey)
  }
}

/**
 * All later requests go to the services. Call this when the early responses are outdated, such as
 * after the user has signed in: they are those for a guest.
 */
export function dropEarlyResponses(): void {
  areDropped = true
}

export const isEarlyRequest = ({ preKey }: EarlyRequest): boolean =>
  Boolean(early.qzFetchSent?.[preKey])

export async function peekEarlyResponse<T>(request: EarlyRequest): Promise<T | undefined> {
  const sent = early.qzFetchSent?.[request.preKey]
  if (areDropped || !sent || !sameRequest(sent, request)) return undefined
  const answer = await early.qzFetchApi?.[request.preKey]?.catch(() => undefined)
  // Native apps wrap the service's response in one of their own.
  const { status, data } = (answer ?? {}) as Partial<ResponseEnvelope<ResponseEnvelope<T>>>
  if (status === '0') return data as T | undefined
  return data?.status === '0' ? (data.data ?? undefined) : undefined
}
