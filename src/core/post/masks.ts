/*
 * Loads the properties of masks and publishes them as a map keyed by the id as a string. Ids in
 * flight sit in pendingMaskIds; those of a failed request go to failedIds, which later calls and
 * the retry send again.
 */
import { computed, shallowRef } from 'vue'
import { commonApi } from '../api/commonApi'
import type { Id, MaskProperties } from '../records'
import { retryRegistry } from '../retry/retryRegistry'

const pageMasks = shallowRef<MaskProperties[]>([])
export const pageMaskMap = computed(
  () => new Map(pageMasks.value.map((mask) => [String(mask.maskId), mask])),
)

const pendingMaskIds = new Set<Id>()
let failedIds: Id[] = []

/** Loads these masks (the names under which users write) and those that have failed before. */
export async function loadPageMasks(wanted?: Id | Id[] | null): Promise<void> {
  const list = Array.isArray(wanted) ? wanted : [wanted]
  const wantedIds = list.filter(Boolean).map(String)
  if (!wantedIds.length) return
  // Adds earlier failures and drops ids in flight, so that no id is requested twice at the same
  // time.
  const ids = [...new Set([...wantedIds, ...failedIds])].filter((id) => !pendingMaskIds.has(id))
  if (!ids.length) return
  for (const id of ids) pendingMaskIds.add(id)
  const { message, data } = await commonApi.getMaskInfo(ids)
  for (const id of ids) pendingMaskIds.delete(id)

  if (message === 'success' && data?.length) {
    failedIds = failedIds.filter((id) => !ids.includes(id))
    const masks = new Map(pageMaskMap.value)
    for (const mask of data) {
      const id = String(mask.maskId)
      // Spreads over the known entry: omitted properties survive, but an explicit null replaces
      // the old value.
      masks.set(id, { ...masks.get(id), ...mask })
    }
    pageMasks.value = [...masks.values()]
  } else {
    failedIds = [...new Set([...failedIds, ...ids])]
    // Reads failedIds when it runs, so the single entry under this name also covers ids that fail
    // later.
    retryRegistry.set('getMaskInfo', () => loadPageMasks(failedIds))
  }
}
