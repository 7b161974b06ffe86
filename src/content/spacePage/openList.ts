import { onScopeDispose, type Ref } from 'vue'
import type { PagedList } from '../../components/usePagedList'
import { useRestoredState } from '../../components/useRestoredState'
import { hideNavbarCircleLoading, showNavbarCircleLoading } from '../../core/page/pageLoading'
import { getQueryText } from '../../core/page/url'

/** Loads a list. Items from an earlier visit stay visible, without a loading view. */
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

/** Restores the list after going back and returns true. Otherwise loads it and returns false. */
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

/** Removes items. If none is left, this reloads the list, because the server may have more. */
export function removeItems<T>(list: PagedList<T>, isGone: (item: T) => boolean): void {
  list.items.value = list.items.value.filter((item) => !isGone(item))
  if (!list.items.value.length) void list.restart()
}
