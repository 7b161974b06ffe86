import { appendQuery } from '../core/page/url'
import { type SentRequest, sameRequest } from '../core/requests/earlyRequests'

interface PreFetchWindow {
  preRes?: Record<string, Promise<unknown> | undefined>
  preSent?: Record<string, SentRequest & { params: object }>
}
const slots = window as PreFetchWindow

export function findPrefetched(request: SentRequest): string | undefined {
  const sent = slots.preSent ?? {}
  return Object.keys(slots.preRes ?? {}).find((key) => {
    const { method, url, params, data } = sent[key] ?? {}
    return url && sameRequest({ method, url: appendQuery(url, params), data }, request)
  })
}

/**
 * The entry script sends some requests before this code has loaded. Their responses are removed
 * after use, because later calls need new data.
 */
export async function takePrefetched<T>(key: string, fetch: () => Promise<T>): Promise<T> {
  try {
    return await ((slots.preRes?.[key] as Promise<T> | undefined) ?? fetch())
  } finally {
    delete slots.preRes?.[key]
  }
}
