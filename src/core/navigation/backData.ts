import { host } from '#host'
import { isPexa } from '../env'
import { onBusNoticeUpdate } from '../host/appBus'
import { parseStored } from '../host/localStorage'
import { CALLBACK_ID_PREFIX } from '../host/storageKeys'
import { getQueryText } from '../page/url'
import { isInIframe } from '../page/userAgent'

interface Waiting {
  backId: string
  /** Route of the page that waits; pages of one package may share this document. */
  route: string
  callback: (data: unknown) => void
}
/** The page on top is the last; below it may be others of this document that wait as well. */
let waits: Waiting[] = []

const isInSight = ({ route }: Waiting) => isPexa || route === window.location.hash

/** An address that anybody wrote must not name another place in the storage. */
const isCallbackId = (backId: string) =>
  backId.startsWith(CALLBACK_ID_PREFIX) && /^\d+$/.test(backId.slice(CALLBACK_ID_PREFIX.length))

/** Keeps a result for the page that opened this one; nothing is kept where nobody waits. */
export async function storeBackData(data?: unknown): Promise<void> {
  const backId = getQueryText('backId')
  if (data !== undefined && isCallbackId(backId)) await host.setAppStorage(backId, data)
}

interface Awaited {
  backId: string
  about?: Record<string, unknown>
}
/** The history entry keeps what the page waits for, in case the phone drops the page meanwhile. */
const noteAwaited = (awaited?: Awaited) =>
  window.history.replaceState({ ...window.history.state, awaited }, '')

/** A page has one other page open at a time, so its earlier wait ends here, without a result. */
export function awaitBackData(
  backId: string,
  callback: (data: unknown) => void,
  about?: Record<string, unknown>,
): void {
  const replaced = waits.filter(isInSight)
  waits = waits.filter((wait) => !replaced.includes(wait))
  for (const wait of replaced) wait.callback(undefined)
  waits.push({ backId, route: window.location.hash, callback })
  // A page that was opened earlier and never read may have left a result under this number.
  host.removeAppStorage(backId)
  noteAwaited({ backId, about })
}

/**
 * Called while a page is set up. If the phone dropped the page while another one was open over it,
 * `take` gets the result of that one, and what `navigateTo` was told about it under this name.
 */
export function resumeWaiting<T, About>(
  name: string,
  take: (result: T | undefined, about: About) => unknown,
): void {
  const { backId, about }: Partial<Awaited> = window.history.state?.awaited ?? {}
  if (!backId || about?.[name] === undefined || waits.some(isInSight)) return
  const callback = (data: unknown) => void take(data as T | undefined, about[name] as About)
  waits.push({ backId, route: window.location.hash, callback })
  if (!document.hidden) void deliverBackData()
}

/** A result can be had once. */
export async function readBackData(backId: string): Promise<unknown> {
  const read = await host.getAppStorage(backId)
  host.removeAppStorage(backId)
  host.logInfo('getBackIdData', { backId })
  return read.ok ? (parseStored(read.value) ?? undefined) : undefined
}

export async function deliverBackData(): Promise<void> {
  const waiting = waits.find(isInSight)
  if (!waiting) return
  // Pages that were left by going back several steps get nothing any more.
  for (const left of waits.splice(waits.indexOf(waiting) + 1)) left.callback(undefined)
  waits.pop()
  noteAwaited()
  waiting.callback(await readBackData(waiting.backId))
}

/** Delivers when the waiting page is in sight again, whichever way it comes back. */
export function initBackData(): void {
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) deliverBackData()
  })
  window.addEventListener('hashchange', deliverBackData)
  onBusNoticeUpdate((backId) => {
    if (waits.some((wait) => wait.backId === backId)) deliverBackData()
  })
  if (!isInIframe()) return
  // On the PC site a page lies over this one in a frame and takes that away when it closes.
  new MutationObserver((changes) => {
    const removed = changes.flatMap((change) => Array.from(change.removedNodes))
    if (removed.some((node) => (node as Element).className === 'reply-iframe')) deliverBackData()
  }).observe(document.body, { childList: true })
}
