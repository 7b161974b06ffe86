import type {
  ActivityReply,
  BlessingActivity,
  GiftSubmitCard,
  Id,
  LocationItem,
  UserSuggestion,
} from '../../../core/records'
import { getRequest, postRequest } from '../../../core/requests'

/**
 * Requests the places inside `parentId`, such as the cities of a province. `level` is the level of
 * `parentId`, such as 1 for a province. For the top level, leave `parentId` empty and `level` out.
 */
export interface LocationQuery {
  parentId: Id | ''
  /** 1: addresses for mail, 2: pickup points inside the company. */
  type: 1 | 2
  level?: number
}

export interface GiftSubmitRequest {
  id: Id
  suggestion: string
  cards: GiftSubmitCard[]
}

/** The activity service returns `status` as a number, so its responses have a type of their own. */
const reply = <T>(answer: Promise<unknown>) => answer as Promise<ActivityReply<T>>

const get = <T>(path: string, params: object) =>
  reply<T>(getRequest({ url: `/activityapi/services/${path}`, params }))

export const activityApi = {
  getActivity: (id: Id) => get<BlessingActivity>('api/v1/activity', { id }),
  getActivityPreview: (id: Id) => get<BlessingActivity>('mng/v1/activity/preview', { id }),
  areaData: (query: LocationQuery) => get<LocationItem[]>('api/v1/location', query),
  userSuggest: (userCn: string) => get<UserSuggestion[]>('api/v2/user/suggest', { userCn }),
  submmitGifts: (data: GiftSubmitRequest) =>
    reply<null>(postRequest({ url: '/activityapi/services/api/v1/submit', data })),
}
