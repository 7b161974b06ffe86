import { widthChangeCount } from '../state/display'
import { throttle } from './timing'
import { useEventListener } from './useEventListener'

const clientWidth = () => document.documentElement.clientWidth || document.body.clientWidth
let lastWidth = clientWidth()

/** Counts the changes of the width; the keyboard of a phone changes the height only. */
export function trackWindowResize(): void {
  const check = () => {
    const width = clientWidth()
    if (width === lastWidth) return
    lastWidth = width
    widthChangeCount.value++
  }
  useEventListener(window, 'resize', throttle(check, 200))
}
