import { host } from '#host'
import { stopsScroll } from '../../core/page/scrollEvents'
import { doubleTapOffset, type Point, pinchOffset, positionAfterDrag } from './gestureMath'
import { viewerSwipeEnabled } from './state'

const MAX_SCALE = 3
const DOUBLE_TAP_SCALE = 2
const DOUBLE_TAP_TIME = 450
const LONG_PRESS_TIME = 400
/** Pixels. After a shorter move, the user may be tapping, and a swipe has no clear direction yet. */
const SLOP = 6
const CLOSE_DISTANCE = 100

interface ImgScaleOptions {
  container: HTMLElement | null
  id: string
  index: number
  total: number
  close: () => void
  press: (id: string) => void
  swipeTo: (index: number) => void
  /** Receives how many pixels the picture is pulled down, and 0 when it returns to its place. */
  pull: (distance: number) => void
}

const pointOf = ({ clientX, clientY }: Touch): Point => ({ x: clientX, y: clientY })

const getTouchDistance = ([a, b]: TouchList | Touch[]) =>
  Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY)

const getTouchCenter = ([a, b]: TouchList | Touch[]): Point => ({
  x: (a.clientX + b.clientX) / 2,
  y: (a.clientY + b.clientY) / 2,
})

export class ImgScale {
  currentIndex: number
  total: number
  private readonly options: ImgScaleOptions
  private readonly container: HTMLElement | null
  private readonly picture: HTMLElement | undefined

  private scale = 1
  private offset: Point = { x: 0, y: 0 }
  private gesture: 'none' | 'finger' | 'press' | 'drag' | 'pull' | 'pinch' = 'none'
  /** False during a pinch, because only a drag with one finger may open another picture. */
  private canSwipe = true
  private start: Point = { x: 0, y: 0 }
  private last: Point = { x: 0, y: 0 }
  private lastTouchDistance = 0
  private lastTapTime = 0
  private tapTimeout = 0
  private longPressTimer = 0

  constructor(options: ImgScaleOptions) {
    const { container, id, index, total } = options
    this.options = options
    this.currentIndex = index
    this.total = total
    this.container = container
    if (!container) {
      host.logInfo('imgScale', 'container大图预览容器失败')
      return
    }
    const pictures = Array.from(container.querySelectorAll<HTMLElement>('.imageContainer'))
    this.picture = pictures.find((picture) => picture.getAttribute('imgid') === id)
    if (!this.picture) {
      host.logInfo('imgScale', '图片获取失败')
      return
    }
    container.scrollTop = 0
    container.addEventListener('touchstart', this.handleTouchStart, { passive: false })
    container.addEventListener('touchmove', this.handleTouchMove, { passive: false })
    container.addEventListener('touchend', this.handleTouchEnd, { passive: false })
    container.addEventListener('touchcancel', this.handleTouchCancel)
  }

  unbindEvents(): void {
    const { container } = this
    container?.removeEventListener('touchstart', this.handleTouchStart)
    container?.removeEventListener('touchmove', this.handleTouchMove)
    container?.removeEventListener('touchend', this.handleTouchEnd)
    container?.removeEventListener('touchcancel', this.handleTouchCancel)
    this.cancelClick()
    this.cancelLongPress()
    this.resetTransform()
    viewerSwipeEnabled.value = true
  }

  resetTransform(): void {
    this.scale = 1
    this.offset = { x: 0, y: 0 }
    this.canSwipe = true
    this.setScrolling(true)
    this.updateTransform()
  }

  private readonly handleTouchStart = (event: TouchEvent): void => {
    this.checkZoom()
    this.cancelLongPress()
    if (event.touches.length === 1) {
      this.gesture = 'finger'
      this.start = this.last = pointOf(event.touches[0])
      // The second tap of a double tap never stops a scroll. On iPhones it would seem to, because
      // they report small moves of the finger during the first one.
      if (!this.lastTapTime && stopsScroll(event)) return
      this.longPressTimer = window.setTimeout(this.handleLongPress, LONG_PRESS_TIME)
      this.startTap()
    } else if (event.touches.length === 2) {
      this.cancelClick()
      if (this.gesture === 'pull') this.endPull()
      this.gesture = 'pinch'
      this.takeTwoTouches(event)
      this.lastTouchDistance = getTouchDistance(event.touches)
      this.last = getTouchCenter(event.touches)
    }
  }

  private readonly handleTouchMove = (event: TouchEvent): void => {
    this.checkZoom()
    if (event.touches.length > 1) {
      if (this.gesture !== 'pinch') return
      this.takeTwoTouches(event)
      this.updateScale(event)
      return
    }
    const finger = pointOf(event.touches[0])
    if (this.gesture === 'finger') this.chooseDirection(event, finger)
    if (this.gesture !== 'drag' && this.gesture !== 'pull') return
    event.preventDefault()
    this.offset = {
      x: this.offset.x + finger.x - this.last.x,
      y: this.offset.y + finger.y - this.last.y,
    }
    this.last = finger
    this.updateTransform(true)
    if (this.gesture === 'pull') this.options.pull(Math.max(0, this.offset.y))
  }

  private readonly handleTouchEnd = (event: TouchEvent): void => {
    this.cancelLongPress()
    // Prevents the click that would follow, because it would hit the menu opened by the long press.
    if (this.gesture === 'press') event.preventDefault()
    else if (this.gesture === 'pull') this.endPull(true)
    else if (this.gesture === 'drag' || this.gesture === 'pinch') {
      if (this.scale > 1) this.checkXBoundary()
      else this.resetTransform()
    }
    if (event.touches.length) return
    this.gesture = 'none'
    this.canSwipe = true
  }

  private readonly handleTouchCancel = (event: TouchEvent): void => {
    this.cancelClick()
    this.canSwipe = false
    if (this.gesture === 'pull') this.endPull()
    this.handleTouchEnd(event)
  }

  /** A zoomed picture handles all touches itself: its slide can't be swiped or scrolled. */
  private checkZoom(): void {
    viewerSwipeEnabled.value = this.scale === 1
    this.setScrolling(this.scale === 1)
  }

  private takeTwoTouches(event: TouchEvent): void {
    event.preventDefault()
    this.canSwipe = false
    viewerSwipeEnabled.value = false
    this.setScrolling(false)
  }

  private setScrolling(on: boolean): void {
    if (this.container) this.container.style.overflowY = on ? 'auto' : 'hidden'
  }

  private startTap(): void {
    const now = performance.now()
    const isSecond = now - this.lastTapTime < DOUBLE_TAP_TIME
    this.cancelClick()
    if (isSecond) {
      this.cancelLongPress()
      this.handleDoubleTap()
      return
    }
    this.lastTapTime = now
    this.tapTimeout = window.setTimeout(this.options.close, DOUBLE_TAP_TIME)
  }

  private cancelClick(): void {
    window.clearTimeout(this.tapTimeout)
    this.lastTapTime = 0
  }

  private cancelLongPress(): void {
    window.clearTimeout(this.longPressTimer)
  }

  private readonly handleLongPress = (): void => {
    this.cancelClick()
    this.gesture = 'press'
    this.options.press(this.options.id)
  }

  private handleDoubleTap(): void {
    if (this.scale > 1) {
      this.resetTransform()
      return
    }
    this.offset = doubleTapOffset(this.measure(), this.start, window.innerHeight)
    this.scale = DOUBLE_TAP_SCALE
    this.setScrolling(false)
    this.updateTransform()
  }

  /**
   * Sideways moves swipe, vertical ones scroll. At the top, pulling down closes the viewer. A zoomed
   * picture follows the finger in all directions.
   */
  private chooseDirection(event: TouchEvent, finger: Point): void {
    const dx = Math.abs(finger.x - this.start.x)
    const dy = finger.y - this.start.y
    const isPulled = dy > dx && (this.container?.scrollTop ?? 0) <= 0
    const isZoomed = this.scale > 1
    // Prevented from the first move on, because a scroll that has started can't be stopped.
    if (isPulled || isZoomed) event.preventDefault()
    if (Math.max(dx, Math.abs(dy)) < SLOP) return
    this.cancelClick()
    this.cancelLongPress()
    this.gesture = isZoomed ? 'drag' : isPulled ? 'pull' : 'none'
    if (!isZoomed) this.last = finger
  }

  private endPull(mayClose = false): void {
    const isFar = mayClose && this.offset.y > CLOSE_DISTANCE
    this.gesture = 'none'
    if (isFar) {
      this.options.close()
      return
    }
    this.options.pull(0)
    this.resetTransform()
  }

  private updateScale({ touches }: TouchEvent): void {
    const distance = getTouchDistance(touches)
    const wanted = this.scale * (distance / this.lastTouchDistance)
    const scale = Math.min(MAX_SCALE, Math.max(1, wanted || 1))
    const center = getTouchCenter(touches)
    if (scale > 1 || this.scale > 1) {
      this.offset = pinchOffset({
        box: this.measure(),
        offset: this.offset,
        growth: scale / this.scale,
        from: this.last,
        to: center,
      })
      this.scale = scale
      this.updateTransform(true)
    }
    this.last = center
    this.lastTouchDistance = distance
  }

  private checkXBoundary(): void {
    const { x, turn } = positionAfterDrag({
      x: this.offset.x,
      pictureWidth: this.measure().width,
      screenWidth: document.body.clientWidth,
      canTurn: (by) =>
        this.canSwipe && this.currentIndex + by >= 0 && this.currentIndex + by < this.total,
    })
    if (turn) {
      this.resetTransform()
      window.setTimeout(() => this.options.swipeTo(this.currentIndex + turn))
      return
    }
    this.offset = { ...this.offset, x }
    this.updateTransform()
  }

  /** Returns the final position of the picture, without a running animation. */
  private measure(): DOMRect {
    if (!this.picture) return new DOMRect()
    this.picture.style.transition = 'none'
    return this.picture.getBoundingClientRect()
  }

  private updateTransform(isHeld = false): void {
    if (!this.picture) return
    const { x, y } = this.offset
    this.picture.style.transition = isHeld ? 'none' : ''
    // `translate3d` moves the picture as a separate layer, without repainting. Used only while a
    // finger moves it, because iPhones just stretch the layer: a zoomed picture would stay blurred.
    const isAtRest = !x && !y && this.scale === 1
    const place = isHeld ? `translate3d(${x}px, ${y}px, 0)` : `translate(${x}px, ${y}px)`
    this.picture.style.transform = isAtRest ? '' : `${place} scale(${this.scale})`
  }
}
