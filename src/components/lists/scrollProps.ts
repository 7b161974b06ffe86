/*
 * Converts a paged list to scroll container props. The refs are read during the call, so call it
 * again, as in a template, to follow changes.
 */
import { getListLoadStatus } from '../../core/requests/listResult'
import type { PermissionKind } from '../../core/state/permission'
import { text } from '../../locales'
import type { PagedList } from '../usePagedList'

function permissionOf({ items, state, failure }: PagedList): PermissionKind {
  // Entries stay visible after a failed load; only `loadingError` reports it then.
  if (items.value.length) return ''
  if (state.value === 'end') return 'nodata'
  return state.value === 'failed' ? getListLoadStatus(failure.value) : ''
}

export function scrollProps<T>(list: PagedList<T>) {
  const { items, state } = list
  return {
    list: items.value,
    hasNext: state.value !== 'end',
    refreshFn: list.refresh,
    bottomFn: list.loadMore,
    loadingError: state.value === 'failed' ? text('common.LoadingFailRetry') : '',
    permission: permissionOf(list as PagedList),
  }
}
