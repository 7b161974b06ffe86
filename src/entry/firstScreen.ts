/*
 * Works out from the page's address and query which requests the first screen needs, so that they
 * can go out before the main program asks for them. `firstScreenRequests` walks through `routes`
 * and lets the builder of a matching route describe its requests; the caller sends them. Builders
 * yield nothing if the query lacks the id or type they need. Only the message tab of the user page
 * needs a second step: its `callBack` passes the unread counts to `message`, which sends the
 * follow-up requests through `send`.
 */
import { type EarlyRequest, early, type MessageTab } from '../core/requests/earlyRequests'
import type { PageQuery } from './state'

export interface FirstScreenRequest extends EarlyRequest {
  /**
   * Gets the response first, for example to send a request that depends on it. The main program
   * waits until this has resolved, or it would send that request itself.
   */
  callBack?: (answer: Promise<unknown>) => Promise<unknown>
}

type Builder = (query: PageQuery, address: string) => Iterable<FirstScreenRequest>

const page = { limit: 20 }

/**
 * Gives the stored value as a string, such as '3', but the number 1 if nothing or '0' is stored.
 */
const storedCommentOrder = (): string | number => {
  try {
    const stored = window.localStorage.getItem('predetailcommentSortBy')
    return stored && stored !== '0' ? stored : 1
  } catch {
    // Storage is blocked: use the default order.
    return 1
  }
}

/** A generator, so that the post is requested before the storage is read, which can be slow. */
const preDetailIndex: Builder = function* ({ uuid, commentId = null, view }) {
  if (!uuid) return
  yield early.post(uuid)
  yield early.comments({
    postId: uuid,
    commentId,
    page: { isNext: 0, pageSize: 20, firstCreationDate: '', lastCreationDate: '' },
    sortBy: storedCommentOrder(),
    maskIds: [],
  })
  yield early.shareCount(uuid)
  // With `view` in the URL the page shows no summaries, but would reserve space if one arrived.
  if (view) return
  yield early.aiConfig()
  yield early.aiPostSummary(uuid)
  yield early.aiCommentSummary(uuid)
}

const preIndexList: Builder = ({ id }) =>
  id
    ? [
        early.sections(),
        early.sectionPosts({
          sectionId: id,
          categoryId: '',
          ...page,
          orderBy: '0',
          expireStatus: 0,
          page: 1,
        } as { sectionId: string }),
      ]
    : []

const preIndexPaper: Builder = ({ pageType, periodicalId = '' }, address) => {
  if (!pageType) return []
  if (address.includes('/channel')) return [early.paperArticles(pageType)]
  return address.includes('/dir') ? [early.paperDirectory(periodicalId)] : []
}

const preIndexGroup: Builder = ({ id }) =>
  id
    ? [
        early.group(id),
        early.groupPosts({
          lastPostTime: '',
          lastReplyTime: '',
          lastPostId: '',
          ...page,
          groupId: id,
          categoryId: '',
          orderBy: 'LAST_REPLY',
        }),
      ]
    : []

const preIndexSubject: Builder = ({ id }) =>
  id
    ? [
        early.subject(id),
        early.subjectPosts({
          lastTime: '',
          lastPostId: '',
          size: 20,
          generalSubjectId: id,
          generalSubjectCategoryId: '',
          sortBy: 'createTime',
          heat: '',
        }),
      ]
    : []

/**
 * With both in the URL, the topic itself is requested by name, while the request for its posts
 * carries both.
 */
const preIndexTopic: Builder = ({ id, name }) =>
  id || name
    ? [
        name ? early.topicByName(name) : early.topicById(id),
        early.topicPosts({
          lastCreationDate: '',
          lastPostId: '',
          size: 20,
          topicName: name,
          topicId: id,
        }),
      ]
    : []

const preIndexVideo: Builder = (_, address) => {
  if (address.includes('/home')) return [early.recommendedVideos('RECOMMEND_VIDEO')]
  if (address.includes('/video/all')) return [early.allVideos()]
  if (address.includes('/video/subject')) return [early.recommendedVideos('SUBJECT_VIDEO')]
  return address.includes('/video/short') ? [early.recommendedVideos('SHORT_VIDEO')] : []
}

const preSpaceMask: Builder = ({ maskId }) =>
  maskId
    ? [
        early.maskInfo(maskId),
        early.maskPosts(maskId),
        early.maskPermissions(['WRITE_MESSAGE', 'REPORT', 'FOLLOW', 'DELETE_APPLY_MESSAGE']),
      ]
    : []

/**
 * Keyed by `module` from the URL, so look an entry up only after `isUserModule` has accepted the
 * value. The entries are functions, so only the chosen one builds its request.
 */
const userModules: Record<string, (send: Send) => FirstScreenRequest> = {
  message: (send) => ({ ...early.messageCount(), callBack: (answer) => message(answer, send) }),
  post: () => early.myPosts({ lastCreatedTime: '', lastPostId: '', maskId: '', ...page }),
  reply: () => early.myComments({ lastCreatedTime: '', lastCommentId: '', maskId: '', ...page }),
  follow: () => early.followedMasks(),
  maskmng: () => early.myMasks(),
  privilege: () => early.unusedPrivileges(),
  collect: () => early.favourites(),
}

type Send = (request: FirstScreenRequest) => Promise<unknown>

/** Returns the service's response. Native apps wrap it in one of their own. */
const envelope = (answer: unknown): { status?: unknown; data?: unknown } => {
  const value = answer as { status?: unknown; data?: { status?: unknown } } | undefined
  // A response whose `data` has a `status` counts as wrapped: { data: { status: '0', data } }
  // gives the inner object. The payload itself must therefore have no `status` field. Null or
  // undefined becomes {}, which the callers treat as a failure because its status isn't '0'.
  return (value?.data?.status !== undefined ? value.data : value) ?? {}
}

/** Loads the messages of the tab that the page will open, which depends on the unread counts. */
export async function message(counts: Promise<unknown>, send: Send): Promise<void> {
  // A failed request becomes undefined, then {}, and ends at the next line, so the promise
  // returned to `callBack` does not reject because of it.
  const { status, data } = envelope(await counts.catch(() => undefined))
  if (status !== '0' || typeof data !== 'object' || data === null) return
  // A missing count gives NaN and so 0; the string '2' counts as 2.
  const unread = (name: string) => Number((data as Record<string, unknown>)[name]) || 0
  const interacting = unread('interactiveMessageCount')
  const system = unread('systemMessageCount')
  const subscribed = unread('subscriptionMessageCount')
  let tab: MessageTab = 'subscribed'
  // Interactions come first, then system messages. With 4 system and 2 subscription messages the
  // tab is 'system'. With nothing unread it is 'interacting', whose count of 0 then leads to the
  // list of read messages.
  if (interacting > 0 || (!system && !subscribed)) tab = 'interacting'
  else if (system > 0) tab = 'system'
  const count = { interacting, system, subscribed }[tab]
  await (count > 0 ? getNewMessage(tab, send) : getMessageOldList(tab, send))
}

async function getNewMessage(tab: MessageTab, send: Send): Promise<void> {
  const answer = await send(early.unreadMessageIds(tab)).catch(() => undefined)
  const { status, data } = envelope(answer)
  const { messageIds } = (data ?? {}) as { messageIds?: unknown[] }
  // Not awaited: `message` has to resolve once this request is under way, not when it is answered.
  // An empty list of ids sends nothing.
  if (status === '0' && messageIds?.length) send(early.newMessages(tab, messageIds))
}

function getMessageOldList(tab: MessageTab, send: Send): void {
  const body = { exclusiveIds: [], maskId: '', lastMessageTime: null, lastMessageId: null, ...page }
  send(early.readMessages(tab, body))
}

interface Route {
  key: string
  build: Builder
  /** Lists show the loading overlay at once, other pages after a short delay. */
  isList?: boolean
}

/**
 * A key that ends in '?' matches only if the query follows the name directly: the address '#/list'
 * alone does not match '#/list?'.
 */
const routes: Route[] = [
  { key: '#/hot', build: () => [early.hotClicks()], isList: true },
  { key: '#/list?', build: preIndexList, isList: true },
  { key: '#/newpaper/', build: preIndexPaper, isList: true },
  { key: '#/group?', build: preIndexGroup, isList: true },
  { key: '#/subject?', build: preIndexSubject, isList: true },
  { key: '#/topic?', build: preIndexTopic, isList: true },
  { key: '#/basicMode', build: () => [early.basicMode()], isList: true },
  { key: '#/videoList/', build: preIndexVideo, isList: true },
  { key: '#/mask?', build: preSpaceMask },
  { key: '#/index', build: preDetailIndex },
]

/**
 * The second test accepts addresses without the slash, such as '#hot' for the key '#/hot'.
 */
export const addressHas = (address: string, routeKey: string): boolean =>
  address.includes(routeKey) || address.includes(routeKey.replace('#/', '#'))

/**
 * Checks own properties only, as `module=constructor` would otherwise find an inherited function.
 */
const isUserModule = (address: string, { module }: PageQuery): boolean =>
  addressHas(address, '#/user?') && Object.prototype.hasOwnProperty.call(userModules, module)

/**
 * Ignores whether a list has its id: '#/list?name=5' is a list page although no requests are built
 * for it.
 */
export const isListPage = (address: string, query: PageQuery): boolean =>
  isUserModule(address, query) ||
  routes.some(({ key, isList }) => isList && addressHas(address, key))

export function* firstScreenRequests(
  address: string,
  query: PageQuery,
  send: Send,
): Iterable<FirstScreenRequest> {
  // `yield*` passes on one request at a time, so the caller can send the first before a generator
  // such as `preDetailIndex` continues.
  for (const { key, build } of routes) if (addressHas(address, key)) yield* build(query, address)
  if (isUserModule(address, query)) yield userModules[query.module](send)
}
