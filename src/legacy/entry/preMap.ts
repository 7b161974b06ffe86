/*
 * Lists the requests that can be sent before the main program has loaded and picks those that fit
 * an address. The picking parses the address and the keys of `preMap` with the same function, then
 * compares paths and parameters. Nothing is sent here: an entry only describes a request, and
 * where it holds functions, these are called later with the page's query, so that one entry serves
 * any id.
 */
import { parsePathQuery, type Query } from './pathQuery'

/** This request is sent early. The main program uses the response once it has loaded. */
export interface PreMapEntry {
  /** Unique name of the request. */
  type: string
  method: 'get' | 'post'
  /**
   * A function if the id belongs in the path rather than in the parameters.
   */
  url: string | ((query: Query) => string)
  params?: object | ((query: Query) => object)
  /**
   * `parent` is the response that a child waited for; entries at the top level get none.
   */
  data?: object | ((query: Query, parent?: Answer) => object)
  /** Requests that need this response and are sent after it. */
  children?: PreMapEntry[]
}

/** Response of the service; null if the app didn't respond in time. */
export type Answer = { data?: unknown } | null | undefined

const PERSON = '/qzperson/app/user/v1'
const USER = '/qzapi/app/user/v1'
const GATEWAY = '/qzgw/app/user/v1'
const RECOMMEND = '/qzrecommend/app/user/v1'

const get = (
  type: string,
  url: PreMapEntry['url'],
  params?: PreMapEntry['params'],
): PreMapEntry => ({
  type,
  method: 'get',
  url,
  params,
})
/**
 * `data` may be a function here, but `url` is plain text: the ids of these requests travel in the
 * body.
 */
const post = (type: string, url: string, data: PreMapEntry['data']): PreMapEntry => ({
  type,
  method: 'post',
  url,
  data,
})

/** Encodes an id from the URL as one path segment, so that a link can't call another service. */
const segment = (id = '') => (/^\.{1,2}$/.test(id) ? '' : encodeURIComponent(id))

/**
 * Independent of the route, so `getPreList` doesn't return these; the caller adds them itself.
 */
export const commonPreList: PreMapEntry[] = [
  get('commonConfiguration', `${USER}/configuration`),
  get('commonUserInfo', `${PERSON}/users/info`),
]

/**
 * One object shared by several routes, so its `type` and with it the response's slot are the same
 * on each of them.
 */
const masknameList = get('masknameList', `${PERSON}/maskname/list`)
const first = { limit: 20 }

/**
 * Two steps: the first request gets up to 200 unread ids, and the child posts exactly these as
 * `messageIds` to load the messages. The child can't be sent alongside its parent, since its body
 * consists of the parent's `data`.
 */
const messages = (unread: string, list: string, path: string): PreMapEntry => ({
  ...get(unread, `${PERSON}/messages/${path}/unread/id`, { limit: 200 }),
  children: [
    post(list, `${PERSON}/messages/${path}/list/get`, (_, parent) => ({
      messageIds: (parent?.data as { messageIds?: unknown } | undefined)?.messageIds,
    })),
  ],
})

/** Requests by route. The URL must contain the key's parameters. Empty ones match any value. */
const preMap: Record<string, PreMapEntry[]> = {
  '#/user?module=collect': [
    get('spaceCollectPre', `${PERSON}/myfavorites/list`, {
      lastFavoriteTime: '',
      lastPostId: '',
      ...first,
    }),
  ],
  '#/user?tab=user&module=follow': [
    get('spaceFollowMaskPre', `${PERSON}/individual/myfollow/mask/list`, {
      lastFollowTime: '',
      lastFollowMaskId: '',
      ...first,
    }),
  ],
  '#/user?tab=topic&module=follow': [
    get('spaceFollowTopicPre', `${PERSON}/individual/myfollow/topic/list`, {
      lastFollowTime: '',
      lastTopicId: '',
      ...first,
    }),
  ],
  '#/user?tab=circle&module=follow': [
    get('spaceFollowCirclePre', `${USER}/groups/individual/list`, {
      lastJoinedTime: '',
      lastJoinedGroupId: '',
      ...first,
    }),
  ],
  '#/user?module=reply': [
    post('spaceCommentPre', `${USER}/comment/individual/list/get`, {
      lastCreatedTime: '',
      lastCommentId: '',
      maskId: null,
      ...first,
    }),
    masknameList,
  ],
  '#/user?module=post': [
    post('spacePostPre', `${GATEWAY}/post/individual/list/get`, {
      lastCreatedTime: '',
      lastPostId: '',
      maskId: null,
      ...first,
    }),
    masknameList,
  ],
  '#/user?module=message': [
    get('messagesUnreadCountPre', `${PERSON}/messages/unread/count`),
    masknameList,
  ],
  '#/user?tab=interacting&module=message': [
    messages('messageInteractingUnreadPre', 'messageInteractingMessagePre', 'interactive'),
  ],
  '#/user?tab=subscribed&module=message': [
    messages('messagesSubscribedUnreadPre', 'messagesSubscribedMessagePre', 'subscription'),
    masknameList,
  ],
  '#/user?tab=system&module=message': [
    messages('messageSystemUnreadPre', 'messagesSystemMessagePre', 'system'),
  ],
  '#/subject?id=': [
    get('subjectInfoPre', `${USER}/subject/general/info`, ({ id }) => ({ generalSubjectId: id })),
    get('subjectRecommendListPre', `${RECOMMEND}/subject/recommend/list`, ({ id }) => ({
      generalSubjectId: id,
    })),
    post('subjectPostListPre', `${USER}/subjects/general/posts/list`, ({ id }) => ({
      generalSubjectCategoryId: '',
      generalSubjectId: id,
      heat: '',
      lastPostId: '',
      lastTime: '',
      size: 20,
      sortBy: 'createTime',
    })),
  ],
  '#/topic?id=': [
    get('topicInfoPre', ({ id }) => `${USER}/topic/${segment(id)}/info`),
    post('topicPostListPre', `${GATEWAY}/topic/posts/list`, ({ id }) => ({
      lastCreationDate: '',
      lastPostId: '',
      size: 20,
      topicId: id,
    })),
  ],
  '#/group?id=': [
    get('groupsInfoPre', `${USER}/groups`, ({ id }) => ({ groupId: id })),
    post('groupsPostListPre', `${GATEWAY}/groups/posts/list/get`, ({ id }) => ({
      lastPostTime: '',
      lastReplyTime: '',
      lastPostId: '',
      ...first,
      groupId: id,
      categoryId: '',
      orderBy: 'LAST_REPLY',
    })),
  ],
  '#/reportPage': [get('denouncesOptionsPre', `${USER}/denounces/options`)],
  '#/deletePage': [get('getDeleteReasons', '/mngapi/app/mng/v1/common/delete/reason')],
  '#/selectExisting?link=': [
    post('recommendLinkCheckPre', `${RECOMMEND}/recommend/link/check`, ({ link }) => ({ link })),
  ],
  '#/index?uuid=': [get('postsInfoPre', ({ uuid }) => `${USER}/posts/${segment(uuid)}`)],
}

/**
 * Parameters that only the page has are ignored. `{ id: '' }` fits `?id=5&tab=a` but not `?tab=a`,
 * because the key must be present; `{ module: 'post' }` fits only that very value.
 */
const isContained = (wanted: Query, query: Query): boolean =>
  Object.keys(wanted).every((key) => key in query && (!wanted[key] || wanted[key] === query[key]))

/**
 * Without an address, the current page's is used. More than one key can fit:
 * `#/user?tab=interacting&module=message` also contains `#/user?module=message`, so the result is
 * the unread count, the mask names and then the interactive messages, in the order of `preMap`.
 */
export function getPreList(address?: string): PreMapEntry[] {
  const page = parsePathQuery(address)
  // The order of parameters in a key doesn't matter, as both sides are compared as parsed queries.
  // The path must be equal, so `/user/a` doesn't fit `/user`.
  const fitting = Object.keys(preMap).filter((key) => {
    const { path, query } = parsePathQuery(key)
    return path === page.path && isContained(query, page.query)
  })
  // Starts from an empty list, which is the result for a route without a key.
  return fitting.reduce<PreMapEntry[]>((all, key) => all.concat(preMap[key]), [])
}
