/*
 * Loads the sections of a queue with their item counts and tracks which one is chosen. Counts are
 * requested while the first tab is open; on other tabs `waiting` keeps its last value.
 */
import { computed, reactive } from 'vue'
import type { AuditSection } from '../../../core/records'
import { latestOnly } from '../../../core/state/latestOnly'
import { text } from '../../../locales'
import type { Queue } from './types'

/**
 * A missing or unreadable total counts as 0, so the sum over all sections stays a number.
 */
const countOf = ({ totalRows }: AuditSection) => Number(totalRows) || 0

const noSections = () => ({
  answered: [] as AuditSection[],
  chosenId: '',
  /** Number of items to review, shown on the first tab. */
  waiting: 0,
})
export type SectionState = ReturnType<typeof noSections>

/** The first entry of `sections` stands for all sections together. */
export function useSections(
  loadSections: Queue['loadSections'],
  isFirstTab: () => boolean,
  initialState = noSections(),
) {
  const state = reactive(initialState)
  const loads = latestOnly()

  const sections = computed<AuditSection[]>(() => {
    const totalRows = state.answered.reduce((sum, section) => sum + countOf(section), 0)
    return [{ id: '', sectionName: text('admin.allModel'), totalRows }, ...state.answered]
  })
  // If a refresh no longer contains the chosen section, the entry for all sections takes its
  // place.
  const chosen = computed(
    () => sections.value.find(({ id }) => id === state.chosenId) ?? sections.value[0],
  )

  function updateWaiting(): void {
    // Checked again after a request, because the moderator can change the tab while it runs.
    if (isFirstTab()) state.waiting = countOf(chosen.value)
  }

  async function refreshSections(): Promise<void> {
    if (!isFirstTab()) return
    const isLatest = loads.start()
    const { status, data } = await loadSections()
    // A late answer must not overwrite a newer one, and after a failure the old counts stay.
    if (!isLatest() || status !== '0' || !Array.isArray(data)) return
    state.answered = data
    updateWaiting()
  }

  function choose({ id }: AuditSection): void {
    state.chosenId = id
    updateWaiting()
  }

  return { state, sections, chosen, refreshSections, choose }
}
