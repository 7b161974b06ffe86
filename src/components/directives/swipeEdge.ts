import type { Directive } from 'vue'
import { getPointerCoord } from '../../core/page/pointer'
import { isMobile, isOstrel } from '../../core/page/userAgent'

interface Edges {
  next?: () => void
  pre?: () => void
  nextOffset?: number
  preOffset?: number
}

const stops = new WeakMap<HTMLElement, () => void>()
const distance = (value: unknown) => (Number.isFinite(value) ? (value as number) : 100)
// Half pixels of the layout must not keep the end out of reach.
const atEnd = (el: HTMLElement) => Math.ceil(el.scrollTop + el.clientHeight) >= el.scrollHeight

/** A swipe past the end or the start of a scrolled element asks for the next or previous part. */
export const qztouchDirective: Directive<HTMLElement, Edges | null | undefined> = {
  mounted(el, { value }) {
    if (!value || typeof value !== 'object' || !(isMobile() || isOstrel())) return
    let startY = 0
    let canNext = false
    let canPre = false
    const start = (event: TouchEvent) => {
      startY = getPointerCoord(event, 'clientY')
      canNext = atEnd(el)
      canPre = el.scrollTop === 0
    }
    const end = (event: TouchEvent) => {
      const moved = getPointerCoord(event, 'clientY') - startY
      if (canNext && atEnd(el) && moved < -distance(value.nextOffset)) {
        canNext = false
        value.next?.()
      }
      if (canPre && el.scrollTop === 0 && moved > distance(value.preOffset)) {
        canPre = false
        value.pre?.()
      }
    }
    el.addEventListener('touchstart', start, { passive: true })
    el.addEventListener('touchend', end, { passive: true })
    stops.set(el, () => {
      el.removeEventListener('touchstart', start)
      el.removeEventListener('touchend', end)
    })
  },
  beforeUnmount: (el) => stops.get(el)?.(),
}
