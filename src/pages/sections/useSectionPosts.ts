/*
 * Loads the posts of one section page by page and lets a later visit begin with posts stored from
 * an unfiltered first page. The cursor carries the query, so further pages keep the filter they
 * began with, while a first page reads the section and the filter anew. showStoredPage may run
 * beside the first request and gives way to whatever the list already holds.
 */
import type { Ref } from 'vue'
import { host } from '#host'
import { type PagedList, usePagedList } from '../../components/usePagedList'
import { listApi } from '../../core/api/listApi'
import { hideCircleLoading } from '../../core/page/pageLoading'
import { prefetchPosts } from '../../core/post/postPreview'
import type { PostCardItem, Section } from '../../core/records'
import {
  firstPageRequest,
  nextCursor,
  nextPageRequest,
  PAGE_SIZE,
  type SectionCursor,
  sectionQuery,
} from './sectionRequest'

export const unfiltered = { category: '', title: '所有帖子', choice: '0' }
type Filter = typeof unfiltered

export function useSectionPosts(
  sectionId: string,
  section: Ref<Section | undefined>,
  filter: Filter,
) {
  const storageKey = `qz_app_pre_section_id_${sectionId}`
  const isUnfiltered = () => !filter.category && filter.choice === unfiltered.choice

  const list: PagedList<PostCardItem> = usePagedList<PostCardItem, SectionCursor>(async (from) => {
    // The query and mayStore are settled before the request, because the filter can change while
    // the answer is awaited.
    const query =
      from?.query ?? sectionQuery(sectionId, section.value, filter.category, filter.choice)
    // The next visit starts with the stored posts, so they must not be filtered.
    const mayStore = !from && isUnfiltered()
    const answer = await listApi.getList(from ? nextPageRequest(from) : firstPageRequest(query))
    hideCircleLoading()
    const { status, data: posts } = answer
    if (status !== '0' || !Array.isArray(posts)) return { ...answer, data: undefined }

    void prefetchPosts(posts)
    if (mayStore) {
      // Stores half a page, 10 posts, without making the list wait for it.
      void host.setAppStorage(storageKey, { ...answer, data: posts.slice(0, PAGE_SIZE / 2) })
    }
    // The service can send a post again on a later page.
    const known = new Set(from ? list.items.value.map(({ postId }) => postId) : [])
    // For a first page nothing counts as known. Stored posts may still be on screen then, and
    // comparing with them would drop their fresh copies.
    const items = posts.filter(({ postId }) => !known.has(postId))
    // The cursor is built from all posts received, not from the remaining items. Otherwise a later
    // page made up of repeats would look empty and end the list.
    return { ...answer, data: { items, next: nextCursor(query, from?.page ?? 1, posts) } }
  })

  async function showStoredPage(): Promise<void> {
    const read = await host.getAppStorage(storageKey)
    const posts = read.ok ? (read.value as { data?: PostCardItem[] } | null)?.data : null
    // The filter is checked after the read, as it may have been set in the meantime and stored
    // posts are unfiltered.
    if (!Array.isArray(posts) || !posts.length || !isUnfiltered()) return
    // A list that ended without posts is a result too, and old posts must not replace it.
    if (list.items.value.length || list.state.value === 'end') return
    hideCircleLoading()
    list.items.value = posts
  }

  return { list, showStoredPage }
}
