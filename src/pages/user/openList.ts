import { onScopeDispose } from 'vue'
import type { PagedList } from '../../components/usePagedList'
import { hideNavbarCircleLoading, showNavbarCircleLoading } from '../../core/pageLoading'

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

/** Takes entries away; an emptied list asks again, since more may follow or none be left. */
export function removeItems<T>(list: PagedList<T>, isGone: (item: T) => boolean): void {
  list.items.value = list.items.value.filter((item) => !isGone(item))
  if (!list.items.value.length) void list.restart()
}
