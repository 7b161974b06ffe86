import { computed, ref } from 'vue'
import type { AuditSection } from '../../../core/records'
import { text } from '../../../locales'
import type { Queue } from './types'

const countOf = ({ totalRows }: AuditSection) => Number(totalRows) || 0

/** The sections of a queue, the entry for all of them first, and how much waits in each. */
export function useSections(loadSections: Queue['loadSections'], isCounted: () => boolean) {
  const answered = ref<AuditSection[]>([])
  const chosenId = ref('')
  /** Beside the first tab; it stays there while another tab is looked at. */
  const waiting = ref(0)

  const sections = computed<AuditSection[]>(() => {
    const totalRows = answered.value.reduce((sum, section) => sum + countOf(section), 0)
    return [{ id: '', sectionName: text('admin.allModel'), totalRows }, ...answered.value]
  })
  const chosen = computed(
    () => sections.value.find(({ id }) => id === chosenId.value) ?? sections.value[0],
  )

  function updateWaiting(): void {
    if (isCounted()) waiting.value = countOf(chosen.value)
  }

  async function refreshSections(): Promise<void> {
    if (!isCounted()) return
    const { status, data } = await loadSections()
    if (status !== '0' || !Array.isArray(data)) return
    answered.value = data
    updateWaiting()
  }

  function choose({ id }: AuditSection): void {
    chosenId.value = id
    updateWaiting()
  }

  return { sections, chosen, waiting, refreshSections, choose }
}
