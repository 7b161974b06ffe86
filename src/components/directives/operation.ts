/*
 * Recognises taps, long presses and swipes on an element and runs the handlers bound to it. One
 * listener per element passes each event to its function in `steps`: `start` records the touch and
 * sets timers, `move` gives up the long press once the finger has moved far enough, and `end`
 * names the gesture and hands it to `dispatch`. A long press runs from its timer, while the finger
 * is still down. Each element has its own state, while `page` settles which of several nested
 * elements responds.
 */
import type { Directive, DirectiveBinding } from 'vue'
import { blockClicks } from '../../core/page/blockClicks'
import { getPointerCoord, isTouchEvent } from '../../core/page/pointer'
import { sinceLastScroll, stopsScroll } from '../../core/page/scrollEvents'
import { chooseGesture, type Gesture, isSmallMove, PRESS_TIME } from './gestures'
import { type GestureHandler, type GestureInfo, runHandler } from './runHandler'
import { lockTextSelection, restoreTextSelection } from './textSelection'

type PointerEvent = TouchEvent | MouseEvent
type RawName = 'touchstart' | 'touchmove' | 'touchend'
/**
 * Raw handlers get a copy of the state, so changing it has no effect on the gesture.
 */
type RawHandler = (state: GestureState & Record<string, unknown>, event: PointerEvent) => void
type Handlers = { [name in Gesture]?: GestureHandler } & { [name in RawName]?: RawHandler }

/**
 * A map of handlers, or a single function if the directive has an argument, as in
 * `v-operation:click`.
 */
export type OperationValue = (Handlers & { no?: unknown }) | GestureHandler | null | undefined
type Modifier = 'touching' | 'notouching' | 'noDelay'
type Binding = DirectiveBinding<OperationValue, Modifier, Gesture | RawName>

/** Kept while the element is mounted, so that a rerender during a touch does not interrupt it. */
export interface GestureState {
  startTime: number
  /**
   * Undefined while no touch is in progress; `move`, `end` and `release` rely on this.
   */
  startX?: number
  startY?: number
  fn: Handlers
  el: HTMLElement
  binding: Binding
  longPressTimer: number
  endtouchTimer: number
  touchTimer: number
  /** Set by a touch. Web views repeat it as mouse events, which must be ignored. */
  hasTriggerTouchEvent: boolean
  /**
   * Whether this touch may highlight the element. A larger move withdraws it.
   */
  canHight: boolean
  canPress: boolean
  /**
   * The long press has run during this touch.
   */
  pressed: boolean
  hightDoms?: HTMLElement
  touchend: boolean
  /** Set after a touch that may only have stopped a moving list: it is a tap if a click follows. */
  answerTap?: () => void
}

/**
 * Shared by all elements. Events bubble from the innermost element outwards: the first one that
 * handles a tap, waits for a long press or is highlighted prevents the same for those around it.
 */
const page = {
  highlightShown: false,
  highlightAllowed: true,
  pressAllowed: true,
  dispatchAllowed: true,
  dispatchLocked: false,
}

/** Milliseconds. Long, because a busy page receives scroll events late. */
const RECENT_SCROLL = 1000

const CARD = 'comment-card-item'
const TOUCHING = 'touching'

/**
 * Waits for the next frame, then also lifts the limits in `page`. Does nothing for elements that
 * are not highlighted cards.
 */
function removeTouchHighlight(element?: HTMLElement): void {
  if (!element?.classList.contains(CARD) || !element.classList.contains(TOUCHING)) return
  window.requestAnimationFrame(() => {
    page.highlightShown = false
    page.highlightAllowed = true
    page.pressAllowed = true
    page.dispatchAllowed = true
    element.classList.remove(TOUCHING)
  })
}

/**
 * `time` is the longest that the highlight stays; `end`, `move` and `cancel` may remove it
 * earlier.
 */
function addTouchHighlight(element: HTMLElement | undefined, time: number): void {
  if (!element?.classList.contains(CARD) || element.classList.contains(TOUCHING)) return
  page.highlightShown = true
  element.classList.add(TOUCHING)
  window.setTimeout(() => removeTouchHighlight(element), time)
}

/**
 * A touch on such a link must not highlight the card around it.
 */
function isLinkTarget(target: EventTarget | null): boolean {
  if (!(target instanceof Element) || target.tagName !== 'A') return false
  const mention = target.classList.contains('system_user_at_link') && target.hasAttribute('maskid')
  return mention || target.hasAttribute('data-href')
}

function clearTimers(state: GestureState): void {
  window.clearTimeout(state.longPressTimer)
  window.clearTimeout(state.endtouchTimer)
  window.clearTimeout(state.touchTimer)
}

function start(state: GestureState, event: PointerEvent): void {
  // Also ignores mouse buttons other than the main one.
  if (isTouchEvent(event)) state.hasTriggerTouchEvent = true
  else if (state.hasTriggerTouchEvent || event.button > 0) return
  const { modifiers } = state.binding
  const { press, touchstart } = state.fn
  // `end` and `cancel` allow selections again, so each touch must reach one of them.
  if (typeof press === 'function') lockTextSelection()
  // A second finger starts again without an end in between; the timers of the first must not run
  // on.
  clearTimers(state)
  // Each element on the way outwards sets this before any of them can handle the end of the touch.
  page.dispatchAllowed = true
  if (modifiers.touching) state.hightDoms = state.el
  if (modifiers.notouching || isLinkTarget(event.target)) page.highlightAllowed = false
  state.startX = getPointerCoord(event, 'pageX')
  state.startY = getPointerCoord(event, 'pageY')
  // Not the current time: a busy page receives touch events late.
  state.startTime = event.timeStamp
  state.touchend = false
  state.pressed = false
  // Drops a tap whose click never came, so that a later click can't run it.
  state.answerTap = undefined
  // Read before the element claims the highlight below: it keeps true, while elements around it
  // read false.
  state.canHight = page.highlightAllowed
  touchstart?.({ ...state }, event)

  if (state.hightDoms && page.highlightAllowed) {
    page.highlightAllowed = false
    // The delay keeps a scroll from flashing the card: a larger move within 100 ms clears this
    // timer.
    state.touchTimer = window.setTimeout(() => {
      if (state.canHight) addTouchHighlight(state.hightDoms, 1000)
    }, 100)
  }
  // Read before the claim below, for the same reason as `canHight`.
  state.canPress = page.pressAllowed
  if (page.pressAllowed && typeof press === 'function' && !stopsScroll(event)) {
    page.pressAllowed = false
    state.longPressTimer = window.setTimeout(() => {
      if (!state.canPress) return
      state.pressed = true
      blockClicks(500)
      const { startX = 0, startY = 0 } = state
      const place = { diffX: 0, diffY: 0, startX, startY }
      void runHandler(press, event, { direction: 'press', diffTime: PRESS_TIME, ...place })
    }, PRESS_TIME)
  }
}

/**
 * Passes moves on to `touchmove` and gives up the long press and the highlight after a larger one.
 * The swipe itself is only recognised in `end`.
 */
function move(state: GestureState, event: PointerEvent): void {
  const { startX, startY } = state
  if (startX === undefined || startY === undefined) return
  if (!isTouchEvent(event)) {
    if (state.hasTriggerTouchEvent) return
    // The mouse button was released outside the element.
    if (event.buttons === 0) {
      cancel(state)
      return
    }
  }
  const endX = getPointerCoord(event, 'pageX')
  const endY = getPointerCoord(event, 'pageY')
  const dx = endX - startX
  // Positive means upwards here, whereas `diffY` in `end` is positive downwards: from y 100 to 60,
  // `dy` is 40 and `diffY` is -40.
  const dy = startY - endY
  state.fn.touchmove?.({ ...state, endX, endY, dx, dy }, event)
  // The finger may tremble during a long press: up to a limit of 20 px sideways or 10 px up or
  // down the timers run on.
  if (isSmallMove(dx, dy)) return
  clearTimers(state)
  state.canPress = false
  state.canHight = false
  removeTouchHighlight(state.el)
}

/**
 * Clearing the start point marks the touch as over, so that later moves are ignored.
 */
function finish(state: GestureState): void {
  state.hightDoms = undefined
  state.canHight = false
  state.canPress = false
  state.touchend = true
  state.startX = undefined
  state.startY = undefined
}

function end(state: GestureState, event: PointerEvent): void {
  // This is the mouse event that repeats a touch. It ends the repetition, so a real mouse works
  // again afterwards.
  if (!isTouchEvent(event) && state.hasTriggerTouchEvent) {
    state.hasTriggerTouchEvent = false
    return
  }
  restoreTextSelection()
  clearTimers(state)
  page.highlightAllowed = true
  page.pressAllowed = true
  // `finish` resets these in the state, but `runGesture` may run later, when the click arrives. It
  // needs the values from the touch.
  const { startX, startY, fn, hightDoms, canHight } = state
  // The press began elsewhere or was cancelled, so there is no gesture to name.
  if (startX === undefined || startY === undefined) {
    finish(state)
    return
  }

  const from = { x: startX, y: startY, time: state.startTime }
  const to = {
    x: getPointerCoord(event, 'pageX'),
    y: getPointerCoord(event, 'pageY'),
    time: event.timeStamp,
  }
  // Example: 15 px to the left within 200 ms is a click, unless `fn` has a handler for `left`.
  const direction = chooseGesture(from, to, (name) => Boolean(fn[name]))
  const info: GestureInfo = {
    direction,
    diffTime: to.time - from.time,
    diffX: to.x - from.x,
    diffY: to.y - from.y,
    startX,
    startY,
  }
  state.touchend = true
  fn.touchend?.({ ...state, ...info }, event)
  // The click at the end of a long press must not hit the menu that it has opened.
  if (state.pressed) blockClicks(50)

  // `direction` is undefined for a still touch between a click and a long press, say of 500 ms:
  // nothing runs.
  const handler = direction && fn[direction]
  const runGesture = () => {
    if (!handler) return
    // A tap shorter than 100 ms ends before the timer in `start` has shown the highlight, so it is
    // shown here.
    if (direction === 'click' && canHight && !page.highlightShown) addTouchHighlight(hightDoms, 100)
    // A long press has its own timer in `start` and must not run a second time.
    if (direction !== 'press') dispatch(handler, event, info, state.binding.modifiers.noDelay)
  }
  // Browsers send no click for a touch that only stops a moving list: wait for the click.
  const needsClick = isTouchEvent(event) && sinceLastScroll(event) < RECENT_SCROLL
  if (direction === 'click' && needsClick) state.answerTap = runGesture
  else runGesture()
  if (canHight && page.highlightShown) {
    state.endtouchTimer = window.setTimeout(() => removeTouchHighlight(hightDoms), 100)
  }
  // Comes last, as the steps above still read the state.
  finish(state)
}

/**
 * Lets one gesture through per touch, and none in the 300 ms after it, on whatever element.
 * Gestures in that time are dropped: after one at 0 ms, a tap that ends at 250 ms is lost. Unless
 * `atOnce` is set, the handler runs 100 ms later.
 */
function dispatch(
  handler: GestureHandler,
  event: PointerEvent,
  info: GestureInfo,
  atOnce?: boolean,
): void {
  if (!page.dispatchAllowed || page.dispatchLocked) return
  page.dispatchAllowed = false
  page.dispatchLocked = true
  window.setTimeout(() => {
    page.dispatchLocked = false
  }, 300)
  if (atOnce) void runHandler(handler, event, info)
  else window.setTimeout(() => void runHandler(handler, event, info), 100)
}

/**
 * Ends a touch without running a handler: when the browser cancels it, the mouse button was
 * released elsewhere or the element goes away. `finish` must come last, because it clears the
 * element whose highlight is removed here.
 */
function cancel(state: GestureState): void {
  clearTimers(state)
  page.highlightAllowed = true
  page.pressAllowed = true
  restoreTextSelection()
  if (state.canHight && page.highlightShown) removeTouchHighlight(state.hightDoms)
  finish(state)
}

function confirmTap(state: GestureState): void {
  state.answerTap?.()
  // Cleared so that another click does not repeat the tap.
  state.answerTap = undefined
}

/**
 * The keys are also the list of events that `bind` listens to and `release` removes, so a new
 * event needs only an entry here.
 */
const steps = {
  touchstart: start,
  mousedown: start,
  touchmove: move,
  mousemove: move,
  touchend: end,
  mouseup: end,
  touchcancel: cancel,
  click: confirmTap,
}
const stepNames = Object.keys(steps) as (keyof typeof steps)[]

type Bound = { state: GestureState; listener: (event: Event) => void }
const boundElements = new WeakMap<HTMLElement, Bound>()

/**
 * `v-operation:click="f"` becomes `{ click: f }`. A function without an argument names no gesture
 * and gives an empty map.
 */
function readHandlers({ arg, value }: Binding): Handlers {
  if (arg) return { [arg]: value }
  const isMap = Object.prototype.toString.call(value) === '[object Object]'
  return isMap ? (value as Handlers) : {}
}

/**
 * Runs before mounting and after each update. Listeners are added once; later calls only replace
 * the handlers in the state that the listener already uses, so a touch in progress goes on with
 * the new ones.
 */
function bind(el: HTMLElement, binding: Binding): void {
  // An element whose first value has `no` set gets no listeners until an update without it.
  if ((binding.value as { no?: unknown } | null | undefined)?.no) return
  const fn = readHandlers(binding)
  const bound = boundElements.get(el)
  if (bound) {
    Object.assign(bound.state, { fn, binding })
    return
  }
  const state: GestureState = {
    startTime: 0,
    fn,
    el,
    binding,
    longPressTimer: 0,
    endtouchTimer: 0,
    touchTimer: 0,
    hasTriggerTouchEvent: false,
    canHight: false,
    canPress: false,
    pressed: false,
    touchend: false,
  }
  const listener = (event: Event) =>
    steps[event.type as keyof typeof steps](state, event as PointerEvent)
  // Passive listeners can't prevent scrolling, so the browser need not wait for them.
  for (const name of stepNames) el.addEventListener(name, listener, { passive: true })
  boundElements.set(el, { state, listener })
}

function release(el: HTMLElement): void {
  const bound = boundElements.get(el)
  if (!bound) return
  for (const name of stepNames) el.removeEventListener(name, bound.listener)
  boundElements.delete(el)
  // An element removed during a touch gets no further events here. Without this, text selection
  // would stay locked, and the limits in `page` would hold back other elements.
  if (bound.state.startX !== undefined) cancel(bound.state)
}

export const operationDirective: Directive<
  HTMLElement,
  OperationValue,
  Modifier,
  Gesture | RawName
> = {
  beforeMount: bind,
  updated: bind,
  beforeUnmount: release,
}
