import { hostLog } from '../host/hostLog'
import { perfMark, perfMarkEnd } from '../page/perf'
import { requestTimeout } from '../state/app'
import { roundTo } from '../text/numbers'
import { type EarlyRequest, type SentRequest, sameRequest } from './earlyRequests'
import type { ResponseEnvelope } from './types'

/** What the entry page left: promises, what was asked, and times under the keys themselves. */
interface EarlyWindow {
  qzFetchApi?: Record<string, Promise<unknown> | null | undefined>
  qzFetchSent?: Record<string, SentRequest | undefined>
  [time: string]: unknown
}
const early = window as unknown as EarlyWindow

/** Marks how long the answer took and lay waiting, and gives the key free. */
function closeEntry(preKey: string): void {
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

/** A failure of the browser, or a token that the entry page could not renew. */
const isUseless = (answer: unknown): boolean => {
  const { status, data } = (answer ?? {}) as { status?: unknown; data?: { status?: unknown } }
  return (
    answer instanceof Error ||
    [status, data?.status].some((value) => ['47004', '412'].includes(String(value)))
  )
}

/**
 * The answer to the same request that the entry page sent; undefined when there is none to use.
 * Rejects as the host's own fetch does.
 */
export async function takeEarlyResponse(
  preKey: string | undefined,
  request: SentRequest,
): Promise<unknown> {
  const waiting = preKey && early.qzFetchApi?.[preKey]
  if (!waiting) return undefined
  const sent = early.qzFetchSent?.[preKey]
  if (!sent || !sameRequest(sent, request)) return undefined
  try {
    // The entry page sets browsers no time limit.
    const silence = new Promise((resolve) => window.setTimeout(resolve, requestTimeout.value))
    const answer = await Promise.race([waiting, silence])
    return isUseless(answer) ? undefined : answer
  } finally {
    if (early.qzFetchApi?.[preKey] === waiting) closeEntry(preKey)
  }
}

/** After a sign-in: the entry page sent its requests for a guest. */
export function dropEarlyAnswers(): void {
  early.qzFetchApi = undefined
}

/** Whether the entry page has sent the same request. */
export const isEarlyRequest = ({ preKey }: EarlyRequest): boolean =>
  Boolean(early.qzFetchSent?.[preKey])

/** A look at an early answer, which stays there for whoever takes it. */
export async function peekEarlyResponse<T>(request: EarlyRequest): Promise<T | undefined> {
  const sent = early.qzFetchSent?.[request.preKey]
  if (!sent || !sameRequest(sent, request)) return undefined
  const answer = await early.qzFetchApi?.[request.preKey]?.catch(() => undefined)
  // A host wraps the service's answer into one of its own.
  const { status, data } = (answer ?? {}) as Partial<ResponseEnvelope<ResponseEnvelope<T>>>
  if (status === '0') return data as T | undefined
  return data?.status === '0' ? (data.data ?? undefined) : undefined
}
