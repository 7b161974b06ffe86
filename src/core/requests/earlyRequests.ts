/*
 * Describes the requests that can go out before the main program has loaded, and decides whether
 * two requests are the same. The builders in `early` only return descriptions and send nothing
 * themselves. `takeEarlyResponse` and `peekEarlyResponse` look up a waiting response by its
 * `preKey`, then use `sameRequest` to compare the request that was sent with the one wanted now.
 * That comparison reduces both requests to a normalised text. The key, URL and data of a builder
 * therefore have to agree with the later request, or the early response stays unused.
 */
import type { RankedVideoType } from '../records'
import { path } from './path'

/**
 * A request that the small script in the HTML page (the entry script) sends before the main program
 * has loaded. Both build it with `early`, so that the main program can find and use the response.
 */
export interface EarlyRequest {
  method: 'get' | 'post'
  /**
   * Includes the query, as there is no separate field for parameters. `pexaFetch` likewise appends
   * its parameters before it compares.
   */
  url: string
  /**
   * Matters only for a POST: `sameRequest` ignores the data of a GET.
   */
  data?: unknown
  /** Key of the response in `window.qzFetchApi`. */
  preKey: string
}

const get = (preKey: string, url: string): EarlyRequest => ({ method: 'get', url, preKey })
const post = (preKey: string, url: string, data: unknown): EarlyRequest => ({
  method: 'post',
  url,
  data,
  preKey,
})

export type MessageTab = 'interacting' | 'system' | 'subscribed'
/**
 * The tab names differ from the segments in the service's URLs. Response keys use the tab and URLs
 * use the segment: "interacting" gives the key "pre_space_user_message_interacting_unreadId", but
 * the path "/messages/interactive/unread/id".
 */
export const messagePaths: Record<MessageTab, string> = {
  interacting: 'interactive',
  system: 'system',
  subscribed: 'subscription',
}

/** A Map, as the key comes from the URL: an object would also have a value for "constructor". */
const paperLists = new Map([
  ['1', 'qelvorer'],
  ['2', 'kq'],
  ['4', 'paper/xqp'],
])

export const early = {
  // The `path` tag keeps an id within one segment: "a/b" becomes "a%2Fb". An id of ".." gives an
  // empty URL.
  post: (uuid: string) => get('pre_detail_topic', path`/qzapi/app/user/v1/posts/${uuid}`),
  comments: (body: object) =>
    post('pre_detail_commentList', '/qzapi/app/user/v1/post/comment/list/get', body),
  shareCount: (uuid: string) =>
    get('pre_detail_shareCount', path`/qzperson/app/v1/post/${uuid}/share/count`),
  aiConfig: () => get('pre_detail_AI_config', '/qzai/app/user/v1/ai/configs'),
  aiPostSummary: (uuid: string) =>
    get('pre_detail_AI_post_summary', path`/qzai/app/v1/user/post/summary/${uuid}`),
  aiCommentSummary: (uuid: string) =>
    get('pre_detail_AI_comment_summary', path`/qzai/app/v1/user/comment/summary/${uuid}`),

  hotClicks: () =>
    get(
      'pre_index_hot_list-click',
      '/qzapi/app/user/v1/hotlist/rankings?curPage=1&pageSize=20&type=click',
    ),
  sections: () => get('pre_index_section_list_filter', '/qzapi/app/user/v1/sections/info'),
  // The section's id is part of the key, so that responses for several sections can wait side by
  // side.
  sectionPosts: (body: { sectionId: string }) =>
    post(
      `pre_index_section_list-${body.sectionId}`,
      '/qzgw/app/user/v1/sections/posts/list/get',
      body,
    ),
  // Without the `has` check, an unlisted page type such as "3" would put the word "undefined" into
  // the URL.
  paperArticles: (pageType: string) =>
    get(
      'pre_index_paper_list_all',
      paperLists.has(pageType)
        ? `/qzapi/app/user/v1/${paperLists.get(pageType)}/article/list?size=20&lastCreationTime=&lastPostId=&lastIndex=`
        : '',
    ),
  paperDirectory: (periodicalId: string) =>
    get('pre_index_paper_dir', path`/paper/services/userPeriodical/detailList/${periodicalId}`),
  // Here the id is in the query, where ".." has no special meaning, so encoding it is enough and
  // `path` isn't needed.
  group: (id: string) =>
    get('pre_index_group_detail', `/qzapi/app/user/v1/groups?groupId=${encodeURIComponent(id)}`),
  groupPosts: (body: object) =>
    post('pre_index_group_list', '/qzgw/app/user/v1/groups/posts/list/get', body),
  subject: (id: string) =>
    get(
      'pre_index_subject_detail',
      `/qzapi/app/user/v1/subject/general/info?generalSubjectId=${encodeURIComponent(id)}`,
    ),
  subjectPosts: (body: object) =>
    post('pre_index_subject_list', '/qzapi/app/user/v1/subjects/general/posts/list', body),
  topicById: (id: string) =>
    get('pre_index_topic_detail', path`/qzapi/app/user/v1/topic/${id}/info`),
  // Shares its key with `topicById`, so only one of the two responses can wait at a time. They
  // can't be confused, as `sameRequest` also compares the method and the URL.
  topicByName: (topicName: string) =>
    post('pre_index_topic_detail', '/qzapi/app/user/v1/topic/info/get', { topicName }),
  topicPosts: (body: object) =>
    post('pre_index_topic_list', '/qzapi/app/user/v1/topic/posts/list', body),
  basicMode: () => get('pre_index_basicMode', '/qzgw/app/user/v1/home/recommends?size=20&lastId=0'),
  recommendedVideos: (type: RankedVideoType) =>
    get(
      `pre_index_video_recommend-${type}`,
      `/qzgw/app/user/v1/recommend/videos?pageSize=20&videoType=${type}&lastSortnum=`,
    ),
  allVideos: () =>
    get('pre_index_video_all', '/qzgw/app/user/v1/videos?size=20&lastPostId=0&lastCreationDate=0'),

  maskInfo: (maskId: string) =>
    get(
      'pre_space_mask_maskInfo',
      `/qzperson/app/user/v1/individual/mask/space?maskId=${encodeURIComponent(maskId)}`,
    ),
  maskPosts: (maskId: string) =>
    get(
      'pre_space_mask_post_list',
      `/qzapi/app/user/v1/post/mask/space/list?limit=20&maskId=${encodeURIComponent(maskId)}`,
    ),
  maskPermissions: (names: string[]) =>
    post('pre_space_mask_permission', '/qzperson/app/user/v1/base/function/permission/get', names),
  messageCount: () =>
    get('pre_space_user_message_count', '/qzperson/app/user/v1/messages/unread/count'),
  unreadMessageIds: (tab: MessageTab) =>
    get(
      `pre_space_user_message_${tab}_unreadId`,
      `/qzperson/app/user/v1/messages/${messagePaths[tab]}/unread/id?limit=200&maskId=`,
    ),
  newMessages: (tab: MessageTab, messageIds: unknown[]) =>
    post(
      `pre_space_user_message_${tab}_newlist`,
      `/qzperson/app/user/v1/messages/${messagePaths[tab]}/list/get`,
      { messageIds, maskId: '' },
    ),
  readMessages: (tab: MessageTab, body: object) =>
    post(
      `pre_space_user_message_${tab}_oldlist`,
      `/qzperson/app/user/v1/messages/${messagePaths[tab]}/read/list/get`,
      body,
    ),
  myPosts: (body: object) =>
    post('pre_space_user_post', '/qzgw/app/user/v1/post/individual/list/get', body),
  myComments: (body: object) =>
    post('pre_space_user_comment', '/qzapi/app/user/v1/comment/individual/list/get', body),
  followedMasks: () =>
    get(
      'pre_space_user_follow',
      '/qzperson/app/user/v1/individual/myfollow/mask/list?lastFollowTime=&lastFollowMaskId=&limit=20',
    ),
  myMasks: () => get('pre_space_user_maskmng', '/qzperson/app/user/v1/mask/list'),
  unusedPrivileges: () =>
    get('pre_space_user_privilege', '/qzperson/app/user/v1/individual/privilege/unused/list'),
  favourites: () =>
    get(
      'pre_space_user_collect',
      '/qzperson/app/user/v1/myfavorites/list?lastFavoriteTime=&lastPostId=&limit=20',
    ),
}

/**
 * 0, false and an object without members count as values. Only an array without items counts as
 * empty.
 */
const isEmpty = (value: unknown) =>
  value === '' || value === null || value === undefined || (Array.isArray(value) && !value.length)

/** Makes equal data comparable. For the services, "", null and a missing field are the same. */
function normalizeData(value: unknown): unknown {
  // An id may be a number in one request and a string in the other: 7 and "7" become equal.
  if (typeof value === 'number') return String(value)
  // Arrays keep their order and their empty items, so [1, 2] differs from [2, 1].
  if (Array.isArray(value)) return value.map(normalizeData)
  if (typeof value !== 'object' || value === null) return value
  const members = value as Record<string, unknown>
  // Sorted pairs make the order of the fields irrelevant: { b: 1, a: null } and { b: "1" } both
  // become [["b", "1"]].
  return Object.keys(members)
    .filter((key) => !isEmpty(members[key]))
    .sort()
    .map((key) => [key, normalizeData(members[key])])
}

/**
 * The result is only for comparison and is no usable URL: "/x?b=2&a=&c=1" becomes "/x&b=2&c=1".
 * Parameters without a value are left out, and the others are sorted.
 */
const normalizeUrl = (url: string): string => {
  const [file, query = ''] = url.split('?')
  const filled = query.split('&').filter((item) => !/^[^=]*=?$/.test(item))
  return [file, ...filled.sort()].join('&')
}

export interface SentRequest {
  /**
   * Upper or lower case: it is compared in lower case.
   */
  method: string
  url: string
  data?: unknown
}

/** Ignores differences that mean nothing to the services, such as the order of parameters. */
export const sameRequest = (a: SentRequest, b: SentRequest): boolean => {
  // Arrays of normalised parts become JSON text, so that nested data can be compared with `===`. A
  // POST without data equals one whose fields are all empty, as both give an empty list.
  const text = ({ method, url, data }: SentRequest) =>
    JSON.stringify([
      method.toLowerCase(),
      normalizeUrl(url),
      method.toLowerCase() === 'get' ? null : normalizeData(data ?? {}),
    ])
  return text(a) === text(b)
}
