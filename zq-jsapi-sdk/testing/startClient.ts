import { vi } from 'vitest'
import type { OXMCoreNext } from '../client'
import type { UserConfig } from '../types'

export interface SentEvent extends Record<string, unknown> {
  e: string
  /** Data of the items in the event's field `co`, which contains them as JSON. */
  // biome-ignore lint/suspicious/noExplicitAny: every kind of event has other fields
  items: Record<string, any>[]
}

type Answer = (url: string, options: RequestInit) => Response | Promise<Response>

export const collector = {
  status: 200,
  posts: [] as string[],
}

/** Creates the response to the page's own requests. */
export let answerPage: Answer = () => new Response('')
export const setPageAnswer = (answer: Answer) => {
  answerPage = answer
}

/** Loads a new copy of the SDK. Restores the functions that the previous copy has replaced. */
export async function loadSdk(reply: unknown = {}) {
  const { unwrapAll } = await import('../wrap')
  unwrapAll()
  vi.resetModules()
  Object.assign(collector, { status: 200, posts: [] })
  setPageAnswer(() => new Response(''))
  for (const name of ['xqa', '__OXM_INS__'])
    delete (window as unknown as Record<string, unknown>)[name]
  window.fetch = vi.fn(async (address, options = {}) => {
    const url = String(address)
    if (url.includes('/trackerload'))
      return new Response(typeof reply === 'string' ? reply : JSON.stringify(reply))
    if (!url.includes('reports.example')) return answerPage(url, options)
    if (collector.status < 300) collector.posts.push(String(options.body))
    return new Response('', { status: collector.status })
  })
  const { OXMCoreNext } = await import('../index')
  return OXMCoreNext
}

export const settings: UserConfig = {
  appKey: 'key',
  platform: 'web',
  env: 'prod',
  edition: 'vex',
  supports: [],
}

export async function startClient(config: object = {}, reply: object = {}): Promise<OXMCoreNext> {
  const Client = await loadSdk({ appId: '1', collectorUrl: 'reports.example', ...reply })
  const client = new Client({ ...settings, ...config })
  await vi.advanceTimersByTimeAsync(0)
  return client
}

/** Returns a function that passes performance entries to the observers of their type. */
export function stubEntries(...types: string[]) {
  const callbacks: [type: string, callback: (list: object) => void][] = []
  class Observer {
    static supportedEntryTypes = types
    constructor(private callback: (list: object) => void) {}
    observe({ type }: { type: string }) {
      callbacks.push([type, this.callback])
    }
    disconnect() {
      const index = callbacks.findIndex(([, callback]) => callback === this.callback)
      if (index >= 0) callbacks.splice(index, 1)
    }
    takeRecords = () => []
  }
  vi.stubGlobal('PerformanceObserver', Observer)
  return (wanted: string, ...entries: object[]) => {
    for (const [type, callback] of callbacks.slice())
      if (type === wanted) callback({ getEntries: () => entries })
  }
}

export function sentEvents(kind?: string): SentEvent[] {
  const events = collector.posts.reduce<Record<string, string>[]>(
    (all, body) => all.concat(JSON.parse(body).data),
    [],
  )
  return events
    .filter(({ e }) => !kind || e === kind)
    .map((event) => ({
      ...event,
      e: event.e,
      items: event.co ? JSON.parse(event.co).data.map((item: { data: object }) => item.data) : [],
    }))
}
