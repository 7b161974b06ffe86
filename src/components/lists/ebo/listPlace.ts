/*
 * Pairs a list's scroll offset with the virtualizer's optional size cache.
 */
import type { VirtualizerHandle } from 'virtua/vue'

export interface ListPlace {
  top: number
  sizes?: VirtualizerHandle['cache']
}
