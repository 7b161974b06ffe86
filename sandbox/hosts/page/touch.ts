/** Sends touch events for mouse events, because the pages listen to touches. */
export function installTouch(): void {
  // Browsers with touch support send their own touch events, and pages would otherwise react
  // twice.
  if ('ontouchstart' in window || navigator.maxTouchPoints > 0) return
  // Set while the left button is down. As with real touches, the element where the press began
  // gets the later events too, even if the pointer leaves it.
  let target: EventTarget | null = null

  function send(type: string, mouse: MouseEvent): void {
    const { clientX, clientY, pageX, pageY, screenX, screenY } = mouse
    const touch = { identifier: 1, target, clientX, clientY, pageX, pageY, screenX, screenY }
    // A lifted finger is no longer among the held touches and appears only in `changedTouches`.
    const held = type === 'touchend' ? [] : [touch]
    const event = new Event(type, { bubbles: true, cancelable: true })
    Object.assign(event, { touches: held, targetTouches: held, changedTouches: [touch] })
    target?.dispatchEvent(event)
  }

  const capture = { capture: true }
  window.addEventListener(
    'mousedown',
    (mouse) => {
      if (mouse.button !== 0) return
      target = mouse.target
      send('touchstart', mouse)
    },
    capture,
  )
  window.addEventListener('mousemove', (mouse) => target && send('touchmove', mouse), capture)
  window.addEventListener(
    'mouseup',
    (mouse) => {
      if (!target) return
      send('touchend', mouse)
      target = null
    },
    capture,
  )
}
