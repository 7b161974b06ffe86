export interface PageEvents {
  globalTouch: TouchEvent
  /** The native app that shows this page asks the lists on it to reload. */
  data_refresh: unknown
  back: unknown
  /** The user has followed a link to the URL of the page on screen. */
  sameAddress: undefined
  scrollListForbidden: boolean
}
export const DATA_REFRESH_EVENT = 'data_refresh'

type Handler = (value: never) => void
const handlers = new Map<string, Set<Handler>>()

export const eventBus = {
  on<K extends keyof PageEvents>(name: K, handler: (value: PageEvents[K]) => void): () => void {
    const set = handlers.get(name) ?? new Set()
    handlers.set(name, set.add(handler as Handler))
    return () => eventBus.off(name, handler)
  },
  off<K extends keyof PageEvents>(name: K, handler: (value: PageEvents[K]) => void): void {
    handlers.get(name)?.delete(handler as Handler)
  },
  emit<K extends keyof PageEvents>(name: K, value: PageEvents[K]): void {
    for (const handler of [...(handlers.get(name) ?? [])]) handler(value as never)
  },
}
