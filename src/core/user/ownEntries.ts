import { computed, reactive, watch } from 'vue'
import { sessionEntries } from '../state/sessionEntries'
import { userAllInfo } from './user'

/** Empty until the user is known. */
export const userId = computed(() => String(userAllInfo.value.userId ?? ''))

/**
 * Entries by name that survive a reload of this tab; each user gets back only their own. What was
 * entered before the user was known belongs to the first user who is: `merge` adds it to theirs.
 */
export function ownEntries<T>(key: string, merge = (_own: T, early: T): T => early) {
  const kept = sessionEntries<T>(key)
  const entries = reactive(new Map(kept.read())) as Map<string, T>
  watch(entries, () => kept.write([...entries]))
  const place = (name: string, owner = userId.value) => `${owner} ${name}`

  return {
    all: entries,
    get(name: string): T | undefined {
      const own = userId.value ? entries.get(place(name)) : undefined
      const early = entries.get(place(name, ''))
      return own && early ? merge(own, early) : own || early
    },
    set(name: string, value: T, owner = userId.value): void {
      if (owner) entries.delete(place(name, ''))
      entries.set(place(name, owner), value)
    },
    delete(name: string): void {
      entries.delete(place(name, ''))
      entries.delete(place(name))
    },
  }
}
