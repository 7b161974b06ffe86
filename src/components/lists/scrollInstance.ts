/*
 * Defines what a scroll container offers to the components inside it: its root element and a way
 * to add and remove listeners there. Descendants obtain it by injection under a shared key.
 */
import { inject } from 'vue'

export interface ScrollEventInfo {
  /** Can be negative: on iPhones, the user can pull a list beyond its start. */
  scrollTop: number
  scrollHeight: number
  clientHeight: number
  direction: 'down' | 'up'
  startAnimate: boolean
  isLoading: boolean
  isTopLoading: boolean
  isBottomLoading: boolean
  hasNext: boolean
  hasPre: boolean
  e: Event
}

export type ScrollListener = (event: Event) => void

export interface ScrollInstance {
  readonly $el: HTMLElement | null
  addCustomEvent: (
    type: string,
    fn: ScrollListener,
    ...options: (AddEventListenerOptions | boolean)[]
  ) => void
  removeCustomEvent: (
    type?: string,
    fn?: ScrollListener,
    ...options: (EventListenerOptions | boolean)[]
  ) => void
}

export const SCROLL_INSTANCE = 'scrollInstance'

/**
 * Null outside a container, so callers must handle that case.
 */
export const useScrollInstance = () => inject<ScrollInstance | null>(SCROLL_INSTANCE, null)
