import type { Component } from 'vue'
import type { Gesture } from './gestures'

export interface GestureInfo {
  direction?: Gesture
  /** Milliseconds between touch and lift. */
  diffTime: number
  diffX: number
  /** Grows downwards. */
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

/** A function, an overlay to open, or the entries (or props) of the bottom menu. */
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
    // cast: a functional component is a function too, but handlers never are components of that kind
    ;(handler as (event: Event, info: GestureInfo) => unknown)(event, info)
    return
  }
  if (!isRecord(handler)) return
  const overlay = isComponent(handler)
    ? { component: handler }
    : (handler as Partial<OverlayHandler>)
  if (isComponent(overlay.component)) {
    if (typeof overlay.fn === 'function') await overlay.fn()
    const { mountComponent } = await import('../overlays/mountComponent')
    mountComponent({ component: overlay.component, props: { ...overlay.props } })
    return
  }
  const { openMaskMenu } = await import('../overlays/maskMenu')
  openMaskMenu(Array.isArray(handler) ? handler : ((handler as Props).options as MenuEntry[]))
}
