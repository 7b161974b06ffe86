import { computed, onScopeDispose, ref } from 'vue'
import type { DeleteReason } from '../../../core/records'
import { showResponseError } from '../../../core/requests/failureToasts'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { text } from '../../../locales'
import { OTHER } from '../deletion/choices'
import { auditTaskApi } from './api'

const LOAD = 'getDeleteReason'

/**
 * The reasons that the review queues offer for a deletion, the moderator's own words last: these
 * are there whatever becomes of the others.
 */
export function useDeleteReasons() {
  const listed = ref<DeleteReason[]>([])
  const reasons = computed<Partial<DeleteReason>[]>(() => [
    ...listed.value,
    { id: OTHER, content: text('admin.other') },
  ])
  const isOpenAutoEstop = ref(false)

  async function loadReasons(): Promise<void> {
    const answer = await auditTaskApi.getDeleteReason()
    if (answer.status !== '0' || !answer.data) {
      showResponseError(answer)
      retryRegistry.set(LOAD, loadReasons)
      return
    }
    listed.value = answer.data.deleteReasonList ?? []
    isOpenAutoEstop.value = Boolean(answer.data.isOpenAutoEstop)
  }
  onScopeDispose(() => retryRegistry.delete(LOAD))

  return { reasons, isOpenAutoEstop, loadReasons }
}
