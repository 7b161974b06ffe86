/*
 * Bullets enter through `addArr` or `addOne`, which measure the layer and let `start` look for a
 * lane. Those that find none wait in a queue, and `pump` tries them again on a timer. Started
 * bullets stay in `flights` until `freeElement` takes over their element for a new one. Pointer
 * events on the layer open a popup that holds one bullet still, and `pubsub` passes reports and
 * clicks to the owner.
 */
import { host } from '#host'
import { isMobile } from '../../../core/page/userAgent'
import './bullets.css'
import {
  type BulletRecord,
  type Flight,
  hasLeft,
  moveBy,
  renderedOffset,
  startFlight,
  stopFlights,
  tailOf,
} from './flight'
import {
  bulletSpeed,
  countLanes,
  gapBehind,
  laneFits,
  lanesToTry,
  laneTop,
  type Margin,
} from './lanes'
import { PubSub } from './PubSub'
import { createPopup, placePopup } from './reportPopup'
import { activeStyle, defaultStyle, type TextStyle, withNames } from './textStyles'

const defaults = {
  /**
   * 1: each call of `addArr` passes the comments of the video's current second, for all lanes.
   * 2: it passes a list, which is shown in `rows` lanes, again and again if `loop` is set.
   */
  type: 1 as 1 | 2,
  rows: 2,
  loop: true,
  canReport: false,
  meKey: 'isMy',
  msgKey: 'content',
  margin: [10, 30] as Margin,
  hasFirstMargintop: true,
  baseSpeed: 10,
  speed: 1,
  hasSecurity: false,
  area: 1,
  /** Whether the user's own bullets may be dropped if no lane is free, like those of others. */
  abandonsData: false,
  /** With a mouse, hovering over a bullet opens the report popup. */
  moveReport: true,
  hoverTime: 0.25,
  leaveTime: 0.25,
  vanishesTime: 5,
  reportImg: undefined as string | undefined,
}
type Options = typeof defaults & { defaultStyle?: TextStyle; activeStyle?: TextStyle }

type Events = {
  click: [target: 'toggle' | 'danmu', isPlaying: boolean]
  report: [bullet: BulletRecord]
  mousemove: [isPlaying: boolean]
}

interface Queue {
  bullets: BulletRecord[]
  period: number
  timer: number
}
/**
 * `period` is the time in milliseconds between two attempts to start the first waiting bullet.
 */
const queue = (period: number): Queue => ({ bullets: [], period, timer: 0 })

/**
 * Moves bullets (comments on a video) across the video, in lanes one below the other. Each one is a
 * single CSS transition, so no code runs per frame. To find a free lane, positions are calculated
 * from the time, because reading them would force a layout.
 */
export class BulletScreen {
  readonly pubsub = new PubSub<Events>()
  isPlaying = true
  isShow = true
  private options: Options
  private defaultStyle: TextStyle
  private activeStyle: TextStyle
  /**
   * Null if the constructor got no element, and again after `destroy`. The public methods then
   * have no effect on the screen.
   */
  private layer: HTMLElement | null = null
  private height = 0
  private width = 0
  private laneCount = 0
  /** Height of a bullet plus the gap below it. 0 until measured. */
  private pitch = 0
  /**
   * Also holds bullets that have left the screen, until their elements are reused.
   */
  private flights: Flight[] = []
  /** The last bullet of each lane. */
  private lanes: Flight[] = []
  /**
   * Separate queues, because each `addArr` call replaces `others`, while the user's own bullets
   * must outlast it.
   */
  private others = queue(100)
  private own = queue(100)
  private sent = queue(50)
  /**
   * With `type` 2, the bullets of a full round. The arrival of its last one starts the next round.
   */
  private list: BulletRecord[] = []
  /**
   * Bullets sent during a round wait here, so that the last entry of `list` still marks the end of
   * that round.
   */
  private addedToList: BulletRecord[] = []
  private popup: { element: HTMLElement; flight: Flight; timer: number } | null = null
  /**
   * Shared by opening and closing, so a new `mouseover` cancels whichever was pending.
   */
  private pointerTimer = 0

  constructor({ $el, ...options }: { $el: HTMLElement } & Partial<Options>) {
    this.options = { ...defaults, ...options }
    // Copies, because `setData` changes these objects and would otherwise change the defaults for
    // other screens.
    this.defaultStyle = { ...defaultStyle, ...options.defaultStyle }
    this.activeStyle = { ...activeStyle, ...options.activeStyle }
    if (!($el instanceof HTMLElement)) {
      host.logError('bullet-screen', '请传入$el,且值为dom节点')
      return
    }
    this.layer = $el
    // The layer listens for all bullets, as their elements are reused. The handlers are arrow
    // functions in fields, so `destroy` can remove the same references.
    $el.addEventListener('click', this.onClick)
    $el.addEventListener('transitionend', this.onArrival)
    if (isMobile()) return
    $el.addEventListener('mousemove', this.onMouseMove)
    $el.addEventListener('mouseover', this.onMouseOver)
    $el.addEventListener('mouseleave', this.onMouseLeave)
  }

  show(): void {
    this.setShown(true)
  }

  hide(): void {
    this.setShown(false)
  }

  private setShown(on: boolean): void {
    if (!this.layer) return
    this.isShow = on
    // `visibility` keeps the layout, so bullets can still be measured and keep moving while
    // hidden.
    this.layer.style.visibility = on ? '' : 'hidden'
  }

  play(): void {
    if (!this.layer || this.isPlaying) return
    this.isPlaying = true
    // A bullet held by the popup stays where it is. `clearReportDom` starts it later.
    for (const flight of this.flights) if (!flight.isHeld) startFlight(flight)
  }

  pause(): void {
    if (!this.layer || !this.isPlaying) return
    this.isPlaying = false
    stopFlights(this.flights.filter(({ isHeld }) => !isHeld))
  }

  destroy(): void {
    // Comes first, because `clear` needs the layer to empty it.
    this.clear()
    window.clearTimeout(this.pointerTimer)
    this.layer?.removeEventListener('click', this.onClick)
    this.layer?.removeEventListener('transitionend', this.onArrival)
    this.layer?.removeEventListener('mousemove', this.onMouseMove)
    this.layer?.removeEventListener('mouseover', this.onMouseOver)
    this.layer?.removeEventListener('mouseleave', this.onMouseLeave)
    this.layer = null
  }

  setData({ defaultStyle: text, activeStyle: line, ...options }: Partial<Options>): void {
    // Null and undefined leave an option as it is, whereas false and 0 are taken over.
    const changes = Object.entries(options).filter(([, value]) => value != null)
    Object.assign(this.options, Object.fromEntries(changes))
    for (const [current, change] of [
      [this.defaultStyle, text],
      [this.activeStyle, line],
    ]) {
      if (!current || !change) continue
      // Going from '16px' to '20px' removes the bullets on screen, while a smaller font keeps
      // them. A missing size gives NaN, which compares as false.
      if (parseFloat(String(change.fontSize)) > parseFloat(String(current.fontSize))) this.clear()
      Object.assign(current, withNames(change))
      // Follows the assignment, so a color also wins over an underline color from the same change.
      if (change.color) this.activeStyle.borderBottomColor = change.color
    }
  }

  clear(): void {
    for (const waiting of [this.others, this.own, this.sent]) {
      window.clearTimeout(waiting.timer)
      waiting.bullets = []
    }
    this.list = []
    this.addedToList = []
    // Before the layer is emptied, so that the popup's timer is stopped too.
    this.clearReportDom()
    this.flights = []
    this.lanes = []
    if (this.layer) this.layer.textContent = ''
  }

  /** Shows a bullet that the user has just sent, as soon as a lane is free. */
  addOne(given: BulletRecord | string): void {
    const { layer, options } = this
    const { meKey, msgKey } = options
    const fields = typeof given === 'string' ? { [msgKey]: given } : given
    // The given fields come last: a plain text counts as the user's own and active, but a record
    // with `isActive: false` is turned away below.
    const bullet: BulletRecord = { [meKey]: true, isActive: true, ...fields }
    if (!layer || !bullet[msgKey] || bullet.isActive !== true || bullet[meKey] !== true) return
    this.measure(layer, bullet)
    if (options.type === 1) {
      this.sent.bullets.push(bullet)
      // Tries at once, but with the first in the queue, so bullets sent quickly one after another
      // keep their order.
      this.pump(this.sent)
      return
    }
    ;(this.others.bullets.length ? this.addedToList : this.list).push(bullet)
    // Goes in front of the waiting bullets, to be shown next.
    this.others.bullets.unshift(bullet)
    this.pump(this.others)
  }

  /**
   * Shows the given bullets. With `type` 1, it takes only as many as there are lanes. If no lane is
   * free, those of other users wait only until the next call, which brings newer ones.
   */
  addArr(given: BulletRecord[]): void {
    const { layer, options } = this
    if (!Array.isArray(given) || !given.length) {
      console.warn('弹幕数据应该为数组,数组不为空')
      return
    }
    if (!layer || !this.isPlaying) return
    this.measure(layer, given[0])
    if (options.type === 2) {
      this.list.push(...given)
      // `start` shows the bullet as a side effect, and the filter keeps those without a lane.
      // Bullets dropped from the earlier queue are still in `list` and return in the next round.
      this.others.bullets = given.filter((bullet) => !this.start(bullet))
      this.schedule(this.others)
      return
    }
    // With 3 lanes and 8 bullets, the last 5 are dropped. If 2 of the first 3 find a lane, one is
    // left to wait.
    const waiting = given.slice(0, this.laneCount).filter((bullet) => !this.start(bullet))
    const isOwn = (bullet: BulletRecord) => !options.abandonsData && Boolean(bullet[options.meKey])
    // Adds to the queue, while the line below replaces its queue and so drops older bullets.
    this.own.bullets.push(...waiting.filter(isOwn))
    this.others.bullets = waiting.filter((bullet) => !isOwn(bullet))
    this.schedule(this.own)
    this.schedule(this.others)
  }

  private schedule(waiting: Queue): void {
    // Keeps one timer per queue, however often this is called. An empty queue gets no new timer.
    window.clearTimeout(waiting.timer)
    if (!waiting.bullets.length) return
    waiting.timer = window.setTimeout(() => this.pump(waiting), waiting.period)
  }

  private pump(waiting: Queue): void {
    const [next] = waiting.bullets
    // A bullet leaves the queue only once it has started. Without a free lane it stays first and
    // is tried again after `period`.
    if (next && this.start(next)) waiting.bullets.shift()
    this.schedule(waiting)
  }

  private measure(layer: HTMLElement, sample: BulletRecord): void {
    const { type, rows, margin } = this.options
    // Measured with a temporary element. A height of 24 px and a margin of 10 give a pitch of 34.
    if (!this.pitch) {
      const element = this.createElement(layer)
      this.dress(element, sample)
      // `offsetHeight` is 0 if the layer isn't rendered yet. Then the next call measures again.
      this.pitch = element.offsetHeight && element.offsetHeight + margin[0]
      element.remove()
    }
    // Read anew on each call, since the player may have changed its size, as in fullscreen.
    this.height = layer.offsetHeight
    this.width = layer.offsetWidth
    this.laneCount = type === 2 ? rows : countLanes(this.height, this.pitch, this.options)
    // With `type` 2, `rows` would otherwise allow bullets into lanes whose height isn't known yet.
    if (!this.pitch) this.laneCount = 0
  }

  /**
   * Returns false without changing anything if no lane is free, so callers can keep the bullet
   * waiting.
   */
  private start(bullet: BulletRecord): boolean {
    const { layer, options, pitch, height, width: screenWidth } = this
    if (!layer) return false
    const lane = lanesToTry(this.lanes.map(tailOf), this.laneCount).find((one) =>
      laneFits(one, height, pitch, options),
    )
    if (lane === undefined) return false

    const element = this.freeElement() ?? this.createElement(layer)
    this.dress(element, bullet)
    // Text and styles must be set by now, as they determine the width, and the width goes into the
    // speed.
    const width = element.offsetWidth
    const speed = bulletSpeed(width, options.baseSpeed, options.speed)
    const course = { width, screenWidth, speed, factor: options.speed }
    // Needs the lane's previous bullet, so it must come before `lanes` gets the new one.
    const gap = gapBehind(this.lanes[lane], course, options.margin)
    const flight: Flight = {
      ...course,
      bullet,
      element,
      gap,
      moved: 0,
      startedAt: 0,
      isHeld: false,
      isOver: false,
    }
    element.style.top = `${laneTop(lane, pitch, options)}px`
    // Starts beyond the right edge: a screen of 400 px and a gap of 30 give 430px.
    element.style.left = `${screenWidth + gap}px`
    this.flights.push(flight)
    this.lanes[lane] = flight
    // While paused, the bullet takes its lane but waits outside the screen until `play`.
    if (this.isPlaying) startFlight(flight)
    return true
  }

  private freeElement(): HTMLElement | undefined {
    const index = this.flights.findIndex(hasLeft)
    if (index < 0) return undefined
    const [flight] = this.flights.splice(index, 1)
    // A hover timer may still refer to this flight. The mark stops `openPopup` from opening on an
    // element that now shows another bullet.
    flight.isOver = true
    return flight.element
  }

  private createElement(layer: HTMLElement): HTMLElement {
    return layer.appendChild(document.createElement('div'))
  }

  private dress(element: HTMLElement, bullet: BulletRecord): void {
    const { meKey, msgKey } = this.options
    element.className = `${bullet[meKey] ? 'active ' : ''}qz-bullet-item`
    element.textContent = String(bullet[msgKey] ?? '')
    // A reused element still has the styles of its previous bullet, which the assignment below
    // might not cover.
    element.style.cssText = ''
    const line = bullet.isActive === true ? this.activeStyle : undefined
    // Later styles win: the bullet's own over the line for active ones, and that over the default.
    Object.assign(element.style, this.defaultStyle, line, bullet.style)
    element.style.transform = moveBy(0)
  }

  private onArrival = (event: TransitionEvent): void => {
    const { list, others, options } = this
    const last = this.flights.find(({ element }) => element === event.target)?.bullet
    if (options.type !== 2 || !options.loop || others.bullets.length) return
    // Compares the objects themselves, so an equal text elsewhere in the list doesn't end the
    // round.
    if (!last || last !== list[list.length - 1]) return
    list.push(...this.addedToList.splice(0))
    // A copy, because `pump` removes bullets from the queue and would empty `list` with it.
    others.bullets = [...list]
    this.pump(others)
  }

  /**
   * If hovering opens the popup, a click on a bullet does nothing here and passes on to the
   * player.
   */
  private get opensByPointer(): boolean {
    return this.options.moveReport && !isMobile()
  }

  private flightOf(target: EventTarget | null): Flight | undefined {
    return this.flights.find(({ element }) => element === target)
  }

  private onClick = (event: MouseEvent): void => {
    if (this.popup?.element.contains(event.target as Node)) {
      event.stopPropagation()
      // Read before `clearReportDom`, which sets `popup` to null.
      const { bullet } = this.popup.flight
      this.clearReportDom()
      this.pubsub.emit('report', { ...bullet })
      return
    }
    const flight = this.flightOf(event.target)
    if (!flight) {
      // No `stopPropagation`, because the player handles taps beside the bullets.
      this.pubsub.emit('click', 'toggle', this.isPlaying)
    } else if (!this.opensByPointer) {
      // Keeps the tap on a bullet from reaching the player as well.
      event.stopPropagation()
      this.pubsub.emit('click', 'danmu', this.isPlaying)
      this.openPopup(flight)
    }
  }

  private onMouseMove = (): void => {
    this.pubsub.emit('mousemove', this.isPlaying)
  }

  private onMouseOver = (event: MouseEvent): void => {
    if (!this.options.moveReport) return
    window.clearTimeout(this.pointerTimer)
    const flight = this.flightOf(event.target)
    const { hoverTime, leaveTime, meKey } = this.options
    // The user's own bullets close the popup at once. Over the popup itself neither branch
    // applies, so it stays open: the user has 250 ms to cross the bare layer to it.
    if (flight?.bullet[meKey]) this.clearReportDom()
    else if (flight)
      this.pointerTimer = window.setTimeout(() => this.openPopup(flight), hoverTime * 1000)
    else if (event.target === this.layer)
      this.pointerTimer = window.setTimeout(() => this.clearReportDom(), leaveTime * 1000)
  }

  private onMouseLeave = (): void => {
    window.clearTimeout(this.pointerTimer)
    this.clearReportDom()
  }

  private openPopup(flight: Flight): void {
    const { layer, options } = this
    if (!layer || flight.isOver || flight.bullet[options.meKey] || !options.canReport) return
    // Lets the bullet of an earlier popup go on, so that one at most is held.
    this.clearReportDom()
    // Must happen before the position is read below, or the bullet would move on from under its
    // popup.
    if (this.isPlaying) stopFlights([flight])
    flight.isHeld = true

    const element = layer.appendChild(createPopup(options.reportImg))
    element.className = 'qz-bullet-pop'
    const { offsetLeft, offsetTop: top, offsetWidth: width, offsetHeight: height } = flight.element
    // `offsetLeft` ignores the transform, so the shift is added: 430 with a shift of -200 gives
    // 230.
    const place = placePopup(
      { left: offsetLeft + renderedOffset(flight.element), top, width, height },
      { width: layer.offsetWidth, height: layer.offsetHeight },
      { width: element.offsetWidth, height: element.offsetHeight },
    )
    element.classList.add(`qz-bullet-pop-${place.side}`)
    element.style.top = `${place.top}px`
    element.style.left = `${place.left}px`
    const timer = window.setTimeout(() => this.clearReportDom(), options.vanishesTime * 1000)
    this.popup = { element, flight, timer }
  }

  clearReportDom(): void {
    if (!this.popup) return
    const { element, flight, timer } = this.popup
    this.popup = null
    window.clearTimeout(timer)
    element.remove()
    // Cleared even while paused, so that the next `play` includes this bullet again.
    flight.isHeld = false
    if (this.isPlaying) startFlight(flight)
  }
}
