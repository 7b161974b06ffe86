import type {
  ActivityReply,
  BlessingActivity,
  GiftSubmitCard,
  Id,
  LocationItem,
  UserSuggestion,
} from '../../../core/records'
import { getRequest, postRequest } from '../../../core/requests'

/** The level above the wanted places; at the top there is none. */
export interface LocationQuery {
  parentId: Id | ''
  /** 1 for mail, 2 inside the company. */
  type: 1 | 2
  level?: number
}

export interface GiftSubmitRequest {
  id: Id
  suggestion: string
  cards: GiftSubmitCard[]
}

/** This service counts its answers with numbers, which come through the requests as they are. */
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
