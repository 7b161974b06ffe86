import { host } from '#host'
import { isPexa } from '../env'
import { onBusNoticeUpdate } from '../host/appBus'
import { parseStored } from '../host/localStorage'
import { CALLBACK_ID_PREFIX } from '../host/storageKeys'
import { getQueryText } from '../page/url'
import { isInIframe } from '../page/userAgent'

interface WaitingPage {
  backId: string
  /** Hash of the waiting page, since several pages can share this document. */
  route: string
  callback: (data: unknown) => void
}
/** Pages of this document that have opened another page and wait for its result, latest last. */
let waits: WaitingPage[] = []

const isOnScreen = ({ route }: WaitingPage) => isPexa || route === window.location.hash

/** Anybody can write a link: its `backId` must not overwrite other keys of the storage. */
const isCallbackId = (backId: string) =>
  backId.startsWith(CALLBACK_ID_PREFIX) && /^\d+$/.test(backId.slice(CALLBACK_ID_PREFIX.length))

/** Stores the result for the page that opened this one. Without a `backId`, no page needs it. */
export async function storeBackData(data?: unknown): Promise<void> {
  const backId = getQueryText('backId')
  if (data !== undefined && isCallbackId(backId)) await host.setAppStorage(backId, data)
}

interface Awaited {
  backId: string
  about?: Record<string, unknown>
}
/** Stored in the history entry, as that survives if the phone discards the waiting page. */
const saveAwaited = (awaited?: Awaited) =>
  window.history.replaceState({ ...window.history.state, awaited }, '')

/** A page waits for one result at a time: an earlier wait ends with undefined. */
export function awaitBackData(
  backId: string,
  callback: (data: unknown) => void,
  about?: Record<string, unknown>,
): void {
  const replaced = waits.filter(isOnScreen)
  waits = waits.filter((wait) => !replaced.includes(wait))
  for (const wait of replaced) wait.callback(undefined)
  waits.push({ backId, route: window.location.hash, callback })
  // Ids are reused: the storage may contain an earlier result under this id that was never read.
  host.removeAppStorage(backId)
  saveAwaited({ backId, about })
}

/**
 * Call this in a page's setup. If the phone discarded the page while it waited for a result, this
 * calls `take` with that result and with `about[name]` from the options of `navigateTo`.
 */
export function resumeWaiting<T, About>(
  name: string,
  take: (result: T | undefined, about: About) => unknown,
): void {
  const { backId, about }: Partial<Awaited> = window.history.state?.awaited ?? {}
  if (!backId || about?.[name] === undefined || waits.some(isOnScreen)) return
  const callback = (data: unknown) => void take(data as T | undefined, about[name] as About)
  waits.push({ backId, route: window.location.hash, callback })
  if (!document.hidden) void deliverBackData()
}

export async function readBackData(backId: string): Promise<unknown> {
  const read = await host.getAppStorage(backId)
  host.removeAppStorage(backId)
  host.logInfo('getBackIdData', { backId })
  return read.ok ? (parseStored(read.value) ?? undefined) : undefined
}

export async function deliverBackData(): Promise<void> {
  const waiting = waits.find(isOnScreen)
  if (!waiting) return
  // The user went back several steps at once: the pages in between get no result.
  for (const skipped of waits.splice(waits.indexOf(waiting) + 1)) skipped.callback(undefined)
  waits.pop()
  saveAwaited()
  waiting.callback(await readBackData(waiting.backId))
}

export function initBackData(): void {
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) deliverBackData()
  })
  window.addEventListener('hashchange', deliverBackData)
  onBusNoticeUpdate((backId) => {
    // Ids are reused: while this page is hidden, the result may be for another one.
    if (!document.hidden && waits.some((wait) => wait.backId === backId)) deliverBackData()
  })
  if (!isInIframe()) return
  // On the PC site the opened page is in an iframe over this one. Closing it removes the iframe.
  new MutationObserver((changes) => {
    const removed = changes.flatMap((change) => Array.from(change.removedNodes))
    if (removed.some((node) => (node as Element).className === 'reply-iframe')) deliverBackData()
  }).observe(document.body, { childList: true })
}
