/*
 * Mounts one of two components as a full-page overlay and hands back only the function that
 * removes it. `withSendingOverlay` ties that function to a promise.
 */
import type { LoadingOptions } from '../../core/host/slots'
import FullLoading from './FullLoading.vue'
import { mountComponent } from './mountComponent'
import SendLoading from './SendLoading.vue'

export function showLoadingOverlay(options: LoadingOptions = {}): () => void {
  const { type = 'fullLoading', message, chanProcessText = true, useImg = 'dark' } = options
  const isSending = type === 'sendLoading'
  // A `minTime` of 0 counts as not given, so a full loading overlay still stays 1500 ms.
  return mountComponent({
    component: isSending ? SendLoading : FullLoading,
    className: `qz-full-loading ${type}`,
    props: isSending ? {} : { message, chanProcessText, useImg },
    minTime: options.minTime || (isSending ? 0 : 1500),
  }).remove
}

/** Covers the page until `work` is finished, so that the user cannot send anything twice. */
export async function withSendingOverlay<T>(work: Promise<T>): Promise<T> {
  const remove = showLoadingOverlay({ type: 'sendLoading' })
  try {
    // Without `await`, `finally` would remove the overlay before `work` has settled.
    return await work
  } finally {
    remove()
  }
}
