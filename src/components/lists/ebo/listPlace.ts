import type { VirtualizerHandle } from 'virtua/vue'

/** Scroll position and row heights of a long list, to restore it with the same entries. */
export interface ListPlace {
  top: number
  sizes?: VirtualizerHandle['cache']
}
