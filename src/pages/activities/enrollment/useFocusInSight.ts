import { onScopeDispose } from 'vue'
import { isIOS } from '../../../core/page/userAgent'

/** Scrolls the focused field into view, which the keyboard of iPhones would cover. */
export function useFocusInSight(): (event: FocusEvent) => void {
  let timer = 0
  onScopeDispose(() => window.clearTimeout(timer))
  return ({ target }) => {
    if (!isIOS() || !(target instanceof HTMLInputElement)) return
    window.clearTimeout(timer)
    timer = window.setTimeout(() => {
      target.scrollIntoView({ behavior: 'smooth', block: 'center' })
    }, 200)
  }
}
