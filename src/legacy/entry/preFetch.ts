/*
 * Sends the first requests of a route early and leaves each request and its pending response on
 * `window` under the entry's `type`. `preFetch` empties both maps, then hands the common and the
 * route's entries to `sendQzFetch`, which calls itself for children once their parent has
 * answered. The comment list takes its own way because its sort order must first be read from the
 * app's storage.
 */
import { createUuid } from '../../core/text/ids'
import { getStorage, hasApp, qzFetch, type Request } from './app'
import { parsePathQuery, type Query } from './pathQuery'
import { type Answer, commonPreList, getPreList, type PreMapEntry } from './preMap'

/** By request `type`. The main program takes these responses instead of sending equal requests. */
interface PreFetchWindow {
  preRes: Record<string, Promise<unknown>>
  preSent: Record<string, Request>
}
const slots = window as unknown as PreFetchWindow

function sendQzFetch(entry: PreMapEntry, query: Query, parent?: Answer): void {
  const { type, method, url, params = {}, data = {}, children } = entry
  const request: Request = {
    method,
    url: typeof url === 'function' ? url(query) : url,
    params: typeof params === 'function' ? params(query) : params,
    data: typeof data === 'function' ? data(query, parent) : data,
  }
  const answer = qzFetch(request, createUuid()) as Promise<Answer>
  // Both maps are filled before any response arrives, so a request still under way can be found
  // too.
  slots.preSent[type] = request
  slots.preRes[type] = answer
  answer.then(
    (reply) => {
      // Children build their `data` from this reply. Without data in it they are not sent, and
      // their `type` gets no slot.
      if (reply?.data) for (const child of children ?? []) sendQzFetch(child, query, reply)
    },
    // The main program handles the failure when it uses the response.
    () => {},
  )
}

async function preFetchComments(query: Query): Promise<void> {
  const stored = (await getStorage('commentSortHotBy')) as { sortBy?: unknown } | null | undefined
  const data = {
    postId: query.uuid,
    commentId: query.commentId ?? null,
    page: { isNext: 0, pageSize: 20, firstCreationDate: '', lastCreationDate: '' },
    sortBy: String(stored?.sortBy) === '3' ? 3 : 1,
    maskIds: [],
  }
  const url = '/qzapi/app/user/v1/post/comment/list/get'
  sendQzFetch({ type: 'commentListPre', method: 'post', url, data }, query)
}

/** Sends the requests of the first screen while the main program is still loading. */
export function preFetch(): void {
  // Reset before the check for the app, so that both maps exist, though empty, outside it.
  slots.preRes = {}
  slots.preSent = {}
  if (!hasApp()) return
  const { path, query } = parsePathQuery()
  for (const entry of [...commonPreList, ...getPreList()]) sendQzFetch(entry, query)
  if (path === '/index' && 'uuid' in query) preFetchComments(query)
}
