import { vi } from 'vitest'
import type { OXMCoreNext } from '../client'
import type { UserConfig } from '../types'

export interface SentEvent extends Record<string, unknown> {
  e: string
  /** Data of the context's items, the main one last. */
  items: Record<string, never>[]
}

type Answer = (url: string, options: RequestInit) => Response | Promise<Response>

export const collector = {
  status: 200,
  /** Bodies as they arrived. */
  posts: [] as string[],
}

/** What the page's own requests get. */
export let answerPage: Answer = () => new Response('')
export const setPageAnswer = (answer: Answer) => {
  answerPage = answer
}

/** A fresh copy of the kit in an emptied page; `vi.useFakeTimers()` goes before. */
export async function loadKit(reply: unknown = {}) {
  vi.resetModules()
  Object.assign(collector, { status: 200, posts: [] })
  setPageAnswer(() => new Response(''))
  for (const name of ['xqa', '__OXM_INS__']) delete (window as unknown as Record<string, unknown>)[name]
  window.fetch = vi.fn(async (address, options = {}) => {
    const url = String(address)
    if (url.includes('/trackerload'))
      return new Response(typeof reply === 'string' ? reply : JSON.stringify(reply))
    if (!url.includes('collector.example')) return answerPage(url, options)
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

/** A client that has its remote settings and works. */
export async function startClient(config: object = {}, reply: object = {}): Promise<OXMCoreNext> {
  const Client = await loadKit({ appId: '1', collectorUrl: 'collector.example', ...reply })
  const client = new Client({ ...settings, ...config })
  await vi.advanceTimersByTimeAsync(0)
  return client
}

/** All events that have reached the collector, or those of one kind. */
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
