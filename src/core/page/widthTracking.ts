import { widthChangeCount } from '../state/display'
import { throttle } from './timing'
import { useEventListener } from './useEventListener'

const clientWidth = () => document.documentElement.clientWidth || document.body.clientWidth
let lastWidth = clientWidth()

/** Counts changes of the page's width. The phone's keyboard changes only the height. */
export function trackWindowResize(): void {
  const check = () => {
    const width = clientWidth()
    if (width === lastWidth) return
    lastWidth = width
    widthChangeCount.value++
  }
  useEventListener(window, 'resize', throttle(check, 200))
}
