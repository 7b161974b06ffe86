/*
 * Puts people, topics and circles behind one interface, so that the list of follows needs no cases
 * of its own. For each kind, getPage loads records and converts them to Followed, target says
 * which page to open, and isGone interprets what that page returns. The function follows does the
 * conversion and leaves the paging to pageAfter. The keys of followKinds are also the names of the
 * tabs.
 */
import { spaceRules } from '#spaceRules'
import type { Page } from '../../../components/usePagedList'
import type { NavigationOptions } from '../../../core/navigation'
import type { Id, Time } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { followApi } from '../api'
import { pageAfter } from '../pageAfter'

/** A person, hashtag ("topic") or group ("circle"). */
export interface Followed {
  id: Id
  name: string
  /** Missing for topics. */
  picture?: string
  isOrganization?: boolean
  /**
   * When the user followed or joined. Together with id it is the cursor: getPage sends back both
   * from the last item.
   */
  time: Time
}

interface FollowKind {
  name: string
  /**
   * Null asks for the first page; the cursor fields are then sent as empty strings.
   */
  getPage: (last: Followed | null) => Promise<ResponseEnvelope<Page<Followed, Followed>>>
  target: (id: Id) => NavigationOptions
  /** Whether the result of the opened page says that the user has unfollowed. */
  isGone: (result: Record<string, unknown> | string | undefined) => boolean
}

const limit = 20

/**
 * Converts the records before pageAfter sees them and passes the rest of the response on
 * unchanged. Data that isn't an array becomes undefined, which keeps it distinct from an empty
 * list.
 */
function follows<T>(
  { data, ...response }: ResponseEnvelope<T[]>,
  read: (record: T) => Followed,
): ResponseEnvelope<Page<Followed, Followed>> {
  return pageAfter({ ...response, data: Array.isArray(data) ? data.map(read) : undefined })
}

/**
 * Accepts 0 and '0'. A missing result, a missing field or null becomes NaN, which equals nothing,
 * so a page that returns no answer doesn't count as unfollowed. Without that fallback,
 * Number(null) would give 0 and remove the item.
 */
const isZero = (result: unknown, name: string) =>
  Number((result as Record<string, unknown> | undefined)?.[name] ?? Number.NaN) === 0

export const followKinds = {
  user: {
    name: '关注的人',
    getPage: async (last) =>
      follows(
        await followApi.getFollowPersonList({
          lastFollowTime: last?.time ?? '',
          lastFollowMaskId: last?.id ?? '',
          limit,
        }),
        (mask) => ({
          id: mask.maskId,
          name: mask.maskName,
          picture: mask.avatarUrl ?? '',
          isOrganization: mask.maskType === 'ORGANIZATION',
          time: mask.lastFollowTime,
        }),
      ),
    target: (maskId) => ({ url: '/mask', packageName: 'space', query: { maskId } }),
    // This page reports with a plain string, while the other two return a record with a field that
    // is 0.
    isGone: (result) => result === 'unfollow',
  },
  topic: {
    name: '关注的话题',
    // The limit comes from spaceRules and is asked for again with each page, unlike the constant
    // used by the other kinds.
    getPage: async (last) =>
      follows(
        await followApi.getFollowTopicList({
          lastFollowTime: last?.time ?? '',
          lastTopicId: last?.id ?? '',
          limit: spaceRules.topicLimit(),
        }),
        (topic) => ({ id: topic.topicId, name: topic.topicName, time: topic.lastFollowTime }),
      ),
    target: (id) => ({ url: '/topic', packageName: 'index', query: { id } }),
    isGone: (result) => isZero(result, 'followed'),
  },
  circle: {
    name: '加入的圈子',
    getPage: async (last) =>
      follows(
        await followApi.getFollowGroupList({
          lastJoinedTime: last?.time ?? '',
          lastJoinedGroupId: last?.id ?? '',
          limit,
        }),
        (circle) => ({
          id: circle.groupId,
          name: circle.name,
          picture: circle.logoUrl ?? '',
          isOrganization: circle.maskType === 'ORGANIZATION',
          time: circle.lastJoinedTime,
        }),
      ),
    target: (id) => ({ url: '/group', packageName: 'index', query: { id } }),
    isGone: (result) => isZero(result, 'isJoined'),
  },
} satisfies Record<string, FollowKind>

/**
 * `satisfies` checks the entries without widening their keys, so this is 'user', 'topic' or
 * 'circle' and not just any string.
 */
export type FollowTab = keyof typeof followKinds
