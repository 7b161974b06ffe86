/** Events that any part of the page may send to any other, with what they carry. */
export interface PageEvents {
  globalTouch: TouchEvent
  /** The community app asked for a refresh. */
  data_refresh: unknown
  /** A back key was handled. */
  back: unknown
  /** A link was followed that leads to the address of the page on screen. */
  sameAddress: undefined
  /** True takes scrolling away from lists, as while a swipe changes the tab; false gives it back. */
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
