import { everyRequestHeaders } from '../core/host/everyRequestHeaders'
import { nextPaint } from '../core/page/timing'
import { isApp } from '../core/page/userAgent'
import type { SentRequest } from '../core/requests/earlyRequests'
import { FREE_TEXT_PROXY_PATH, TEXT_PROXY_PATH, throughGateway } from '../core/requests/gateway'
import { baseUrlTable, PEXA_GATEWAY_HOST, PEXA_GATEWAY_TEST_HOST } from '../core/settings'
import { type FirstScreenRequest, firstScreenRequests } from './firstScreen'
import { showFirstText } from './firstText'
import { type Entry, hostObject, isDevServer } from './state'

/** Read by `earlyResponse.ts`. `window[preKey]` is the start time of the request with this key. */
interface PreFetchWindow {
  qzFetchApi: Record<string, Promise<unknown> | null>
  /** The requests themselves: the main program uses a response only for the same request. */
  qzFetchSent: Record<string, SentRequest>
  [time: string]: unknown
}
const win = window as unknown as PreFetchWindow

function changeApiPath(url: string, { packageName, query, isPro, platform }: Entry): string {
  if (platform !== 'pexa') return url
  const english = packageName === 'qelvorPeople'
  const proxy = query.isGuest === '1' && !english ? FREE_TEXT_PROXY_PATH : TEXT_PROXY_PATH
  const path = throughGateway(url, { proxy, english, env: query.env, prod: isPro })
  if (isDevServer()) return path
  return (isPro ? PEXA_GATEWAY_HOST : PEXA_GATEWAY_TEST_HOST) + path
}

function fetchOptions({ method, data }: FirstScreenRequest, entry: Entry) {
  const { query, packageName, platform } = entry
  const isAdmin = isApp() && (query.isAdminMng === 'ON' || query.admin === '1')
  const headers: Record<string, string> = {
    ...everyRequestHeaders(platform),
    appMngModeSwitch: isDevServer() || isAdmin ? 'ON' : 'OFF',
    PACKAGENAME: packageName,
  }
  if (platform === 'pexa') {
    const language = packageName === 'qelvorPeople' ? 'en' : 'cn'
    const origin = baseUrlTable[`${query.env}_${language}`] ?? ''
    Object.assign(headers, { Referer: origin, Origin: origin })
  }
  const body = method !== 'get' && data !== undefined ? JSON.stringify(data) : undefined
  return { method, timeout: 15000, headers, body }
}

function removeEntry(preKey: string): void {
  win[preKey] = null
  win.qzFetchApi[preKey] = null
  win[`${preKey}_fetchover`] = null
}

const markEnd = (preKey: string) => {
  win[`${preKey}_fetchover`] = performance.now()
}

/** Never rejects: if it resolves with an error, the main program sends the request itself. */
async function h5Fetch(url: string, options: object, preKey: string): Promise<unknown> {
  try {
    const response = await fetch(url, options)
    markEnd(preKey)
    return await response.json()
  } catch (failure) {
    removeEntry(preKey)
    return failure
  }
}

async function pexeFetch(url: string, options: object, preKey: string): Promise<unknown> {
  try {
    const response = await hostObject()!.fetch!(url, options)
    markEnd(preKey)
    return response
  } catch (failure) {
    console.log('pexaFetch-url', url, failure)
    if (!isDevServer()) hostObject()?.log?.({ type: 'i', content: `pexaFetch-url:${url}` })
    removeEntry(preKey)
    throw failure
  }
}

function qzFetch(request: FirstScreenRequest, entry: Entry): Promise<unknown> {
  const { method, url, data, preKey, callBack } = request
  if (!url) {
    console.log('接口没有url参数')
    return Promise.resolve()
  }
  const transport = entry.platform === 'pexa' && hostObject()?.fetch ? pexeFetch : h5Fetch
  const answer = transport(changeApiPath(url, entry), fetchOptions(request, entry), preKey)
  const stored = callBack ? callBack(answer).then(() => answer) : answer
  // `takeEarlyResponse` handles a rejection later. Until then it must not be reported as unhandled.
  stored.catch(() => {})
  win[preKey] = performance.now()
  win.qzFetchSent[preKey] = { method, url, data }
  win.qzFetchApi[preKey] = stored
  return stored
}

/** Also false if the response takes longer than one frame: the text of the post must not wait. */
async function hasSummary(): Promise<boolean> {
  const nextFrame = new Promise((resolve) => window.requestAnimationFrame(() => resolve(undefined)))
  const answer = await Promise.race([win.qzFetchApi.pre_detail_AI_post_summary, nextFrame])
  return (answer as { data?: { summaryStatus?: number } } | undefined)?.data?.summaryStatus === 1
}

/**
 * Shows the text of the post, and resolves when it is visible. The main program gets the response
 * only then, because rendering the whole page takes much longer on a slow phone.
 */
async function paintFirstText(answer: Promise<unknown>, entry: Entry): Promise<void> {
  await showFirstText(answer, entry).catch(() => {})
  const text = document.querySelector<HTMLElement>('.first-text .user-content-container')
  if (!text) return
  // Reserve space for the summary above the text, or it would push the text down later.
  const reservesSpace = await hasSummary()
  win.qzSummaryPlace = reservesSpace
  if (reservesSpace) text.style.paddingTop = 'calc(var(--space-4) + var(--touch-size))'
  await nextPaint()
}

/** Resolves when the text of the post is visible, or if only the main program can show it. */
export async function preFetch(entry: Entry): Promise<void> {
  win.qzFetchApi = {}
  win.qzFetchSent = {}
  const send = (request: FirstScreenRequest) => qzFetch(request, entry)
  for (const request of firstScreenRequests(window.location.href, entry.query, send)) {
    const isPost = request.preKey === 'pre_detail_topic'
    send(isPost ? { ...request, callBack: (answer) => paintFirstText(answer, entry) } : request)
  }
  await win.qzFetchApi.pre_detail_topic?.catch(() => {})
}
