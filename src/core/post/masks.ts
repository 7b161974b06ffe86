import { computed, shallowRef } from 'vue'
import { commonApi } from '../api/commonApi'
import type { Id, MaskProperties } from '../records'
import { retryRegistry } from '../retry/retryRegistry'

/** Public properties of the masks on the page: names, medals, who wrote the post. */
const pageMasks = shallowRef<MaskProperties[]>([])
export const pageMaskMap = computed(
  () => new Map(pageMasks.value.map((mask) => [String(mask.maskId), mask])),
)

const pendingMaskIds = new Set<Id>()
let missing: Id[] = []

/** Asks once for all ids that nobody has asked for yet. */
export async function loadPageMasks(wanted?: Id | Id[] | null): Promise<void> {
  const given = Array.isArray(wanted) ? wanted : [wanted]
  const fresh = given.filter(Boolean).map(String)
  if (!fresh.length) return
  const ids = [...new Set([...fresh, ...missing])].filter((id) => !pendingMaskIds.has(id))
  if (!ids.length) return
  for (const id of ids) pendingMaskIds.add(id)
  const { message, data } = await commonApi.getMaskInfo(ids)
  for (const id of ids) pendingMaskIds.delete(id)

  if (message === 'success' && data?.length) {
    missing = missing.filter((id) => !ids.includes(id))
    const masks = new Map(pageMaskMap.value)
    for (const mask of data) {
      const id = String(mask.maskId)
      masks.set(id, { ...masks.get(id), ...mask })
    }
    pageMasks.value = [...masks.values()]
  } else {
    missing = [...new Set([...missing, ...ids])]
    retryRegistry.set('getMaskInfo', () => loadPageMasks(missing))
  }
}
