import type { VirtualizerHandle } from 'virtua/vue'

/** Where a long list was left: a list with the same entries, built anew, can stand there again. */
export interface ListPlace {
  top: number
  sizes?: VirtualizerHandle['cache']
}
