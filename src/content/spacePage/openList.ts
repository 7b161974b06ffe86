import { onScopeDispose, type Ref } from 'vue'
import type { PagedList } from '../../components/usePagedList'
import { useRestoredState } from '../../components/useRestoredState'
import { hideNavbarCircleLoading, showNavbarCircleLoading } from '../../core/page/pageLoading'
import { getQueryText } from '../../core/page/url'

/**
 * Loads a module's list each time the module opens. Lists live as long as the page, so what one
 * showed before stays in sight; only an empty one hides behind the page's loading view.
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
 * Opens a list whose entries lead to other pages. Who comes back finds it as it was left, with the
 * tab or nickname that was `chosen`; the answer tells that it needs no loading then.
 */
export function reopenList<T, C>(
  list: PagedList<T>,
  chosen: Ref<C>,
  load?: () => Promise<unknown>,
): boolean {
  const left = useRestoredState(`space-${getQueryText('module')}`, () => ({
    page: list.save(),
    chosen: chosen.value,
  }))
  if (!left?.page) {
    openList(list, load)
    return false
  }
  chosen.value = left.chosen
  list.restore(left.page)
  hideNavbarCircleLoading()
  return true
}

/** Takes entries away; an emptied list asks again, since more may follow or none be left. */
export function removeItems<T>(list: PagedList<T>, isGone: (item: T) => boolean): void {
  list.items.value = list.items.value.filter((item) => !isGone(item))
  if (!list.items.value.length) void list.restart()
}
