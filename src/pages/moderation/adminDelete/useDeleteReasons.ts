import { ref } from 'vue'
import type { DeleteReason } from '../../../core/records'
import { text } from '../../../locales'
import { OTHER } from '../deletion/choices'
import { auditTaskApi } from './api'

/** The reasons that the review queues offer for a deletion, the moderator's own words last. */
export function useDeleteReasons() {
  const reasons = ref<Partial<DeleteReason>[]>([])
  const isOpenAutoEstop = ref(false)

  async function loadReasons(): Promise<void> {
    const { status, data } = await auditTaskApi.getDeleteReason()
    if (status !== '0' || !data) return
    reasons.value = [...(data.deleteReasonList ?? []), { id: OTHER, content: text('admin.other') }]
    isOpenAutoEstop.value = Boolean(data.isOpenAutoEstop)
  }

  return { reasons, isOpenAutoEstop, loadReasons }
}
