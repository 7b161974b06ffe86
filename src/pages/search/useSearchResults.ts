/*
 * Loads search results page by page and keeps the ids needed to report taps on them. The list
 * passes either null, which starts a new search with the current question, or the cursor returned
 * with the page before. Each successful answer yields the items and the next cursor, and it
 * replaces the context that reportClick reads. save and restore handle the list and its context
 * together, because a tap must be reported with the search it came from.
 */
import { ref } from 'vue'
import { type Page, usePagedList } from '../../components/usePagedList'
import { callOxm } from '../../core/analytics/report'
import { prefetchPosts } from '../../core/post/postPreview'
import type { SearchResult, SearchResultItem } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { latestOnly } from '../../core/state/latestOnly'
import { userStore } from '../../core/user/user'
import { searchApi } from './api'
import { buildSearchRequest, type SearchTerms } from './filters'
import { RECOMMENDATION } from './rows'

type Next = { page: number; question: SearchTerms }
/** Identifies the search when a tap on a result is reported to the analytics service. */
type SearchContext = Pick<SearchResult, 'sourceAppId' | 'uniqueKey' | 'serviceId'> & {
  nextPage: number
}

/** `getQuestion` returns the input of a new search. Further pages keep this input. */
export function useSearchResults(getQuestion: () => SearchTerms) {
  const context = ref<SearchContext>()
  const searches = latestOnly()
  // A new search does not set this back. The id 'a' sent on two pages becomes, for example, 'a3'
  // and 'a57'.
  let nextNumber = 1

  /** The service may send a post on two pages, but lists need unique ids. */
  const withUniqueId = (item: SearchResultItem): SearchResultItem => ({
    ...item,
    id: `${item.id}${nextNumber++}`,
  })

  const list = usePagedList(
    async (from: Next | null): Promise<ResponseEnvelope<Page<SearchResultItem, Next>>> => {
      const isLatest = searches.start()
      const { page, question } = from ?? { page: 1, question: getQuestion() }
      const answer = await searchApi.doSearch(buildSearchRequest(question, page))
      // An outdated answer stops here, before it can touch the context, which by now belongs to a
      // newer search.
      if (!isLatest()) return { status: '' }
      const { status, data } = answer
      // Cleared before the status check, so that after a failed request no tap is reported with
      // the ids of an earlier answer.
      context.value = undefined
      if (status !== '0' || !data) return { ...answer, data: undefined }
      const { sourceAppId, uniqueKey, serviceId } = data
      context.value = { sourceAppId, uniqueKey, serviceId, nextPage: page + 1 }

      const found = data.list ?? []
      // Not awaited, so the results don't wait for the previews. Results without a postId are left
      // out.
      void prefetchPosts(found.filter(({ postId }) => postId))
      // At most one recommendation is used, and only on the first page. It goes in front, where
      // buildResultRows expects it.
      const recommended = page === 1 ? (data.recommend ?? []).slice(0, 1) : []
      // Without page data both numbers are 0, and 0 >= 0 ends the list.
      const { curPage = 0, totalPages = 0 } = data.page ?? {}
      return {
        ...answer,
        data: {
          items: [
            ...recommended.map((item) => ({ ...item, contentType: RECOMMENDATION })),
            ...found.map(withUniqueId),
          ],
          next: curPage >= totalPages ? null : { page: page + 1, question },
        },
      }
    },
  )

  function reportClick(item: SearchResultItem): void {
    if (!context.value?.sourceAppId) return
    const { sourceAppId, uniqueKey, serviceId, nextPage } = context.value
    // The index counts from 0 and includes the recommendation, while the absolute position counts
    // from 1: the third item is reported with 2 and 3.
    const index = list.items.value.indexOf(item)
    callOxm('trackSiteSearchEvent', item.id, index, nextPage, {
      source_app_id: sourceAppId,
      unique_key: uniqueKey,
      service_id: serviceId,
      user_id: userStore.sensorsDistinctId,
      time: new Date().toISOString(),
      content: item.id,
      action_type: 1,
      action_name: '全局搜索结果列表点击',
      action_position_absolute: index + 1,
    })
  }

  const save = () => ({ page: list.save(), context: context.value })
  function restore(saved: ReturnType<typeof save>): void {
    // If the list had nothing to save, the current list and context stay as they are.
    if (!saved.page) return
    list.restore(saved.page)
    context.value = saved.context
    nextNumber = saved.page.items.length + 1
  }

  return { list, reportClick, save, restore }
}
