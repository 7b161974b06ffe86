import { onScopeDispose, type Ref } from 'vue'
import type { PagedList } from '../../components/usePagedList'
import { useRestoredState } from '../../components/useRestoredState'
import { hideNavbarCircleLoading, showNavbarCircleLoading } from '../../core/page/pageLoading'
import { getQueryText } from '../../core/page/url'

/**
 * Loads a module's list each time the module opens. Items from an earlier visit stay visible, so
 * only an empty list is covered by the loading view.
 */
export function openList<T>(list: PagedList<T>, load: () => Promise<unknown> = list.refresh): void {
  let isOpen = true
  const hide = () => {
    if (isOpen) hideNavbarCircleLoading()
    isOpen = false
  }
  if (list.items.value.length) hideNavbarCircleLoading()
  else showNavbarCircleLoading()
  void load().then(hide)
  onScopeDispose(hide)
}

/**
 * Opens a list, or restores it with its `chosen` tab or nickname after going back from another
 * page. Returns true if it was restored and needs no loading.
 */
export function reopenList<T, C>(
  list: PagedList<T>,
  chosen: Ref<C>,
  load?: () => Promise<unknown>,
): boolean {
  const restored = useRestoredState(`space-${getQueryText('module')}`, () => ({
    page: list.save(),
    chosen: chosen.value,
  }))
  if (!restored?.page) {
    openList(list, load)
    return false
  }
  chosen.value = restored.chosen
  list.restore(restored.page)
  hideNavbarCircleLoading()
  return true
}

/** Removes items. An empty list is loaded again, because the server may have more items. */
export function removeItems<T>(list: PagedList<T>, isGone: (item: T) => boolean): void {
  list.items.value = list.items.value.filter((item) => !isGone(item))
  if (!list.items.value.length) void list.restart()
}
