import type { LoadingOptions } from '../../core/host/slots'
import FullLoading from './FullLoading.vue'
import { mountComponent } from './mountComponent'
import SendLoading from './SendLoading.vue'

/** Returns what takes the overlay away again. */
export function showLoadingOverlay(options: LoadingOptions = {}): () => void {
  const { type = 'fullLoading', message, chanProcessText = true, useImg = 'dark' } = options
  const isSending = type === 'sendLoading'
  return mountComponent({
    component: isSending ? SendLoading : FullLoading,
    className: `qz-full-loading ${type}`,
    props: isSending ? {} : { message, chanProcessText, useImg },
    minTime: options.minTime || (isSending ? 0 : 1500),
  }).remove
}

/** For what the user sends: taps go nowhere until the answer is there. */
export async function withSendingOverlay<T>(work: Promise<T>): Promise<T> {
  const remove = showLoadingOverlay({ type: 'sendLoading' })
  try {
    return await work
  } finally {
    remove()
  }
}
