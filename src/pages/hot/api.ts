/*
 * Requests for the hot rankings and for the post pinned above them. Only the rankings use the
 * short timeout, which is read at each call, so removing it affects later requests.
 */
import { SHORT_REQUEST_TIMEOUT } from '../../core/env'
import type { HotRankingsResult, HotRecommendation, HotTab } from '../../core/records'
import { getRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'

export interface RankingsQuery {
  curPage: number
  pageSize: number
  type: HotTab
}

/** The pages for older apps (`src/legacy`) remove this timeout: they allow requests more time. */
export const hotRequestOptions: { config?: { timeout: number } } = {
  config: { timeout: SHORT_REQUEST_TIMEOUT },
}

export const hotApi = {
  recommendHotlist: () =>
    getRequest<HotRecommendation | null>({ url: '/qzrecommend/app/user/v1/recommend/hotlist' }),
  // For 'click' the replacement leaves `preKey` unchanged, so it still matches the early request;
  // other tabs get their own key.
  get24HourHotComments: (params: RankingsQuery) =>
    getRequest<HotRankingsResult>({
      url: '/qzapi/app/user/v1/hotlist/rankings',
      params,
      preKey: early.hotClicks().preKey.replace('click', params.type),
      config: hotRequestOptions.config,
    }),
}
