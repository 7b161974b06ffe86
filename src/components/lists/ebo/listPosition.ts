/*
 * Describes what `getListPosition` returns: scroll offset and optional size cache.
 */
import type { VirtualizerHandle } from 'virtua/vue'

export interface ListPosition {
  top: number
  sizes?: VirtualizerHandle['cache']
}
