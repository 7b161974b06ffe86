/*
 * Fetches the reasons for a deletion and exposes them as refs that belong to the calling scope.
 * Nothing is requested until the caller runs `loadReasons`. A failure shows an error and registers
 * the same function for a retry.
 */
import { computed, onScopeDispose, ref } from 'vue'
import type { DeleteReason } from '../../../core/records'
import { showResponseError } from '../../../core/requests/failureToasts'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { text } from '../../../locales'
import { OTHER } from '../deletion/choices'
import { auditTaskApi } from './api'

const RETRY = 'getDeleteReason'

/** The last reason, "other", is available even if the list fails to load. */
export function useDeleteReasons() {
  const loadedReasons = ref<DeleteReason[]>([])
  const reasons = computed<Partial<DeleteReason>[]>(() => [
    ...loadedReasons.value,
    { id: OTHER, content: text('admin.other') },
  ])
  const isOpenAutoEstop = ref(false)

  async function loadReasons(): Promise<void> {
    const response = await auditTaskApi.getDeleteReason()
    if (response.status !== '0' || !response.data) {
      showResponseError(response)
      retryRegistry.set(RETRY, loadReasons)
      return
    }
    // An answer without a list leaves "other" as the only choice.
    loadedReasons.value = response.data.deleteReasonList ?? []
    isOpenAutoEstop.value = Boolean(response.data.isOpenAutoEstop)
  }
  // Otherwise the registry would keep a function that fills the refs of a scope that has ended.
  onScopeDispose(() => retryRegistry.delete(RETRY))

  return { reasons, isOpenAutoEstop, loadReasons }
}
