type Coordinate = 'pageX' | 'pageY' | 'clientX' | 'clientY'

export const isTouchEvent = (event: Event): event is TouchEvent => 'changedTouches' in event

/** Where the finger or mouse is; at the end of a touch, where the finger left the screen. */
export function getPointerCoord(event: TouchEvent | MouseEvent, name: Coordinate): number {
  if (!isTouchEvent(event)) return event[name]
  return (event.touches[0] ?? event.changedTouches[0])[name]
}
