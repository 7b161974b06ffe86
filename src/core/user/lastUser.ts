import { isBackNavigation } from '../state/backNavigation'
import { sessionEntries } from '../state/sessionEntries'

/** Prefix of the storage keys of pages that the user has left, to restore them after going back. */
export const LEFT_PAGE_PREFIX = 'return-'

const KEY = 'last-user'
const stored = sessionEntries<string>(KEY)

/**
 * Deletes the stored state of left pages when another user signs in in this tab. Guests don't count:
 * most likely their login has expired, and they sign in again.
 */
export function setLastUser(id: string): void {
  const last = new Map(stored.read()).get(KEY)
  if (!id || id === last) return
  stored.write([[KEY, id]])
  if (!last) return
  for (const key of Object.keys(window.sessionStorage))
    if (key.startsWith(LEFT_PAGE_PREFIX)) window.sessionStorage.removeItem(key)
  // The page may show such a state. This can't repeat: a reload is no back navigation.
  if (isBackNavigation) window.location.reload()
}
