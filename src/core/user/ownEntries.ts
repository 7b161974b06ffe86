import { computed, reactive, watch } from 'vue'
import { onDocumentRestored } from '../page/visibility'
import { sessionEntries } from '../state/sessionEntries'
import { userAllInfo } from './user'

/** Empty for guests and until the user's record has loaded. */
export const userId = computed(() => String(userAllInfo.value.userId ?? ''))

/**
 * Stores entries by name for this tab, separately for each user. They survive a reload. Entries
 * made before the user's record has loaded go to the next user whose record loads: `merge` combines
 * them with entries that this user already has.
 */
export function ownEntries<T>(key: string, merge = (_own: T, early: T): T => early) {
  const storage = sessionEntries<T>(key)
  const entries = reactive(new Map(storage.read())) as Map<string, T>
  let isStored = true
  watch(entries, () => {
    isStored = storage.write([...entries])
  })
  onDocumentRestored(() => {
    if (!isStored) return
    entries.clear()
    for (const [name, value] of storage.read()) entries.set(name, value)
  })
  const keyOf = (name: string, owner = userId.value) => (owner ? `${owner} ${name}` : name)

  return {
    all: entries,
    get(name: string): T | undefined {
      const own = userId.value ? entries.get(keyOf(name)) : undefined
      const early = entries.get(keyOf(name, ''))
      return own && early ? merge(own, early) : own || early
    },
    set(name: string, value: T, owner = userId.value): void {
      if (owner) entries.delete(keyOf(name, ''))
      entries.set(keyOf(name, owner), value)
    },
    delete(name: string): void {
      entries.delete(keyOf(name, ''))
      entries.delete(keyOf(name))
    },
  }
}
