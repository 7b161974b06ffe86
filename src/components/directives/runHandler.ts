/*
 * Runs whatever was bound to a gesture, choosing the action by the shape of the handler. A
 * function is called with the event and the touch data, a component or an object holding one is
 * mounted as an overlay, and other objects open the mask menu. Both overlay modules are imported
 * on demand, so a handler that is a function loads neither.
 */
import type { Component } from 'vue'
import type { Gesture } from './gestures'

export interface GestureInfo {
  direction?: Gesture
  /** Milliseconds since the touch started. */
  diffTime: number
  diffX: number
  /** Positive if the finger moved down. */
  diffY: number
  startX: number
  startY: number
}

type Props = Record<string, unknown>
export interface OverlayHandler {
  component: Component
  props?: Props
  fn?: () => unknown
}
export interface MenuEntry {
  name: string
  fn?: () => unknown
}

export type GestureHandler =
  | ((event: TouchEvent | MouseEvent, info: GestureInfo) => unknown)
  | Component
  | OverlayHandler
  | MenuEntry[]
  | Props

const isRecord = (value: unknown): value is Props => typeof value === 'object' && value !== null
const isComponent = (value: unknown): value is Component =>
  isRecord(value) && (typeof value.setup === 'function' || typeof value.render === 'function')

export async function runHandler(
  handler: GestureHandler,
  event: TouchEvent | MouseEvent,
  info: GestureInfo,
): Promise<void> {
  if (typeof handler === 'function') {
    // Cast: the type `Component` includes functional components, but no handler is one.
    ;(handler as (event: Event, info: GestureInfo) => unknown)(event, info)
    return
  }
  if (!isRecord(handler)) return
  const overlay = isComponent(handler)
    ? { component: handler }
    : (handler as Partial<OverlayHandler>)
  if (isComponent(overlay.component)) {
    // `fn` finishes before the overlay appears, and if it throws or rejects, nothing is mounted.
    if (typeof overlay.fn === 'function') await overlay.fn()
    const { mountComponent } = await import('../overlays/mountComponent')
    mountComponent({ component: overlay.component, props: { ...overlay.props } })
    return
  }
  const { openMaskMenu } = await import('../overlays/maskMenu')
  // Arrays get here too, since an array is a record without a `component`.
  openMaskMenu(Array.isArray(handler) ? handler : ((handler as Props).options as MenuEntry[]))
}
