/*
 * Finds one section in the list of all sections, read from the app storage and requested from the
 * service at the same time. The stored list bridges the wait, and a successful answer replaces it
 * and is stored for later.
 */
import { shallowRef } from 'vue'
import { host } from '#host'
import { listApi } from '../../core/api/listApi'
import type { Section } from '../../core/records'

const KEY = 'qz_app_common_section_info_data'

export function useSectionRecord(sectionId: string) {
  const section = shallowRef<Section>()
  let hasResponse = false

  function apply(sections: unknown): void {
    if (!Array.isArray(sections)) return
    // Ids are compared as text, so 7 matches '7'. If the section is not in the list, the record
    // found before stays.
    section.value = sections.find(({ id }) => String(id) === sectionId) ?? section.value
  }

  async function loadStored(): Promise<void> {
    const read = await host.getAppStorage(KEY)
    // A slow read must not put an older record over the one from the service.
    if (read.ok && !hasResponse) apply(read.value)
  }

  async function loadSections(): Promise<void> {
    void loadStored()
    const { status, data } = await listApi.getSections()
    if (status !== '0' || !Array.isArray(data)) return
    hasResponse = true
    apply(data)
    void host.setAppStorage(KEY, data)
  }

  return { section, loadSections }
}
