type Coordinate = 'pageX' | 'pageY' | 'clientX' | 'clientY'

/**
 * Pixels. Fingers move up to this far during a tap. Don't call `preventDefault` for such a move:
 * iPhones would neither scroll nor send a click for this touch.
 */
export const TAP_DRIFT = 5

export const isTouchEvent = (event: Event): event is TouchEvent => 'changedTouches' in event

/** Whether users mainly point with a mouse or touchpad. They have no keyboard on the screen. */
export const hasMouse = (): boolean => window.matchMedia('(pointer: fine)').matches

/** Position of the mouse or finger. After the end of a touch: where the finger left the screen. */
export function getPointerCoord(event: TouchEvent | MouseEvent, name: Coordinate): number {
  if (!isTouchEvent(event)) return event[name]
  return (event.touches[0] ?? event.changedTouches[0])[name]
}
