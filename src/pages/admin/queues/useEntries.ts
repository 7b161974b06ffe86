/*
 * Keeps the items of a queue's current tab as a paged list of selectable entries. A request reads
 * the tab and the section when it starts and hands its result on as `last`, from which the next
 * request gets its position. The selection, the error text and the kind of empty page are all
 * derived from that list.
 */
import { computed, type Ref } from 'vue'
import { type PagedList, usePagedList } from '../../../components/usePagedList'
import { StatusCode } from '../../../core/env'
import { hideNavbarLoading } from '../../../core/page/pageLoading'
import type { Id } from '../../../core/records'
import type { PermissionKind } from '../../../core/state/permission'
import { text } from '../../../locales'
import type { Entry, Place, Queue, QueueTab } from './types'

export type PageStart = Pick<Place, 'page' | 'last'>

export function useEntries(queue: Queue, tab: Ref<QueueTab>, sectionId: () => Id) {
  const list: PagedList<Entry, PageStart> = usePagedList(async (from) => {
    const place = { page: 1, ...from, sectionId: sectionId() }
    const answer = await tab.value.load(place)
    // Comes before the status check, so the loading sign also goes away after a refused request.
    hideNavbarLoading()
    const { status, data: last } = answer
    if (status !== '0') return { ...answer, data: undefined }
    const found = last?.list ?? []
    // If the list changes between two requests, the next page can repeat an item.
    const known = new Set(from && list.items.value.map(({ id }) => id))
    // For the first page `from` is missing: nothing counts as known, and a reload keeps items that
    // are already shown.
    const items = found
      .map((item) => ({ id: queue.idOf(item), checked: false, item }))
      .filter(({ id }) => !known.has(id))
    // Looks at `found`, not `items`: a page with nothing but repeated items still leads to the
    // next one, while an empty page ends the list.
    const hasNext = last && !last.isEndPage && found.length > 0
    return { ...answer, data: { items, next: hasNext ? { page: place.page + 1, last } : null } }
  })

  const { items, state, failure } = list
  const selectedIds = computed(() => items.value.filter((one) => one.checked).map(({ id }) => id))

  const failureText = computed(() => {
    if (state.value !== 'failed') return ''
    const { message, status } = failure.value ?? {}
    if (message) return message
    // With items on screen, a refusal gets the general text, since the moderator can evidently see
    // the list.
    const isRefused = status === StatusCode.NO_DATA_PERMISSION && !items.value.length
    return text(isRefused ? 'admin.nopermission' : 'admin.dataLoadFailed')
  })
  const emptyKind = computed<PermissionKind>(() => {
    if (items.value.length || state.value === 'loading') return ''
    if (state.value !== 'failed') return 'nodata'
    return failure.value?.status === StatusCode.NO_DATA_PERMISSION ? 'nopermission' : 'netWorkError'
  })

  return { list, selectedIds, failureText, emptyKind }
}
