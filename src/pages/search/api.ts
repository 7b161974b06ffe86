/*
 * Sends the requests of the search page: suggestions for a keyword, the search itself and the page
 * configuration with the filters. Checking the status is left to the callers.
 */
import type { SearchPageConfig, SearchRequest, SearchResult } from '../../core/records'
import { getRequest, postRequest } from '../../core/requests'

export const searchApi = {
  getRecommends: (keyword: string) =>
    getRequest<string[]>({ url: '/qzapi/app/user/v1/search/suggestions', params: { keyword } }),
  doSearch: (data: SearchRequest) =>
    postRequest<SearchResult>({ url: '/qzapi/app/user/v2/search/get', data }),
  searchSelect: () => getRequest<SearchPageConfig>({ url: '/qzapi/app/user/v2/search/page' }),
}
