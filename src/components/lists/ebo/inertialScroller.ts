import { blockClicks } from '../../../core/page/blockClicks'
import { TAP_DRIFT } from '../../../core/page/pointer'
import { bezierEasing } from './bezier'

const SPEED_FACTOR = 1.3
/** Pixels per millisecond. */
const MIN_SPEED = 0.04
/** Near the end, momentum stops after this many more pixels, to show the loading row. */
const BEYOND_END = 44
const ease = bezierEasing(0.17, 0.67, 0.83, 0.67)

/**
 * Replaces the browser's touch scrolling and momentum. The list only estimates the heights of rows
 * that were never on screen, and corrections would make the browser's momentum stop or jump.
 */
export class InertialScroller {
  /** Pixels per millisecond, positive while the finger moves down. */
  private velocity = 0
  private startX = 0
  private startY = 0
  private lastY = 0
  private timestamp = 0
  private animationId = 0
  private isScrolling = false
  private stopsScroll = false
  private direction: 'undecided' | 'horizontal' | 'vertical' = 'undecided'
  private maxScroll = 0

  constructor(
    private readonly container: HTMLElement,
    /** The part of `container` that contains the entries. */
    private readonly content: HTMLElement,
    private readonly getDisabled: () => boolean,
    private readonly baseDamping = 0.022,
  ) {
    container.addEventListener('touchstart', this.handleStart, { passive: true })
    container.addEventListener('touchmove', this.handleMove, { passive: false })
    container.addEventListener('touchend', this.handleEnd, { passive: true })
    container.addEventListener('touchcancel', this.handleCancel, { passive: true })
  }

  destroy(): void {
    this.stop()
    this.container.removeEventListener('touchstart', this.handleStart)
    this.container.removeEventListener('touchmove', this.handleMove)
    this.container.removeEventListener('touchend', this.handleEnd)
    this.container.removeEventListener('touchcancel', this.handleCancel)
  }

  stop(): void {
    window.cancelAnimationFrame(this.animationId)
    this.isScrolling = false
  }

  private readonly handleStart = (event: TouchEvent): void => {
    if (this.getDisabled()) return
    this.stopsScroll = this.isScrolling
    this.stop()
    const [{ clientX, clientY }] = event.touches
    this.startX = clientX
    this.startY = clientY
    this.lastY = clientY
    this.velocity = 0
    this.timestamp = performance.now()
  }

  private readonly handleMove = (event: TouchEvent): void => {
    if (this.getDisabled()) return
    const [{ clientX, clientY }] = event.touches
    const dx = clientX - this.startX
    const dy = clientY - this.startY
    if (this.direction === 'undecided') {
      if (Math.max(Math.abs(dx), Math.abs(dy)) <= TAP_DRIFT) return
      this.direction = Math.abs(dy) > Math.abs(dx) ? 'vertical' : 'horizontal'
    }
    // If the browser already scrolls by itself, scrolling here too would move the list twice.
    if (this.direction !== 'vertical' || !event.cancelable) return
    event.preventDefault()
    // Pull to refresh listens on a parent element and works only at the top.
    if (this.container.scrollTop > 0) event.stopPropagation()
    const now = performance.now()
    const elapsed = now - this.timestamp
    if (elapsed > 0) {
      this.velocity = (clientY - this.lastY) / elapsed
      this.lastY = clientY
      this.timestamp = now
    }
    this.container.scrollTop -= dy
    this.startY = clientY
  }

  private readonly handleEnd = (): void => {
    if (this.getDisabled()) return
    // A touch that stops the list must not click an entry. Browsers prevent that only for their own
    // scrolling.
    if (this.stopsScroll) blockClicks(100)
    if (this.direction === 'vertical' && Math.abs(this.velocity) > MIN_SPEED) {
      this.velocity *= SPEED_FACTOR
      this.isScrolling = true
      this.maxScroll = Math.max(0, this.content.offsetHeight - this.container.clientHeight)
      this.animationId = window.requestAnimationFrame(this.animateScroll)
    }
    this.direction = 'undecided'
  }

  private readonly handleCancel = (): void => {
    this.direction = 'undecided'
  }

  private readonly animateScroll = (): void => {
    if (!this.isScrolling) return
    if (this.getDisabled()) {
      this.velocity = 0
      this.isScrolling = false
      return
    }
    this.velocity *= 1 - this.baseDamping
    const current = this.container.scrollTop
    const target = current - this.velocity * 16
    // Scrolling up from the very end also starts beyond `maxScroll`, so check the direction.
    const atEnd = this.velocity < 0 && target >= this.maxScroll
    if (target <= 0 || atEnd) {
      this.container.scrollTop = target <= 0 ? 0 : current + BEYOND_END
      this.isScrolling = false
      return
    }
    const speed = Math.abs(this.velocity)
    const ratio = Math.min(1, speed / (MIN_SPEED * 10))
    this.container.scrollTop = current + (target - current) * ease(ratio)
    if (speed > MIN_SPEED) this.animationId = window.requestAnimationFrame(this.animateScroll)
    else {
      this.velocity = 0
      this.isScrolling = false
    }
  }
}
