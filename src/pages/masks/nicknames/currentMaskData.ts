/*
 * Reads and removes the data of the nickname being edited, kept as JSON in the session storage.
 */
import type { Id } from '../../../core/records'
import { parseJsonSafe } from '../../../core/text/markupText'

const KEY = 'currentMaskData'

export interface EditedMask {
  id: Id
  maskName: string
  avatarId: Id
  maskAvatarUrl: string
}

/** Browsers may forbid storage. The page then works as if nothing were stored. */
function inStorage<T>(use: (storage: Storage) => T): T | undefined {
  try {
    return use(window.sessionStorage)
  } catch {
    return undefined
  }
}

export function readEditedMask(): EditedMask | undefined {
  const text = inStorage((storage) => storage.getItem(KEY))
  const stored = parseJsonSafe<Partial<EditedMask>>(text ?? '')
  if (!stored?.id) return undefined
  // Fields that weren't stored become empty strings: `{"id":"5"}` gives the id "5" and three empty
  // strings.
  return { maskName: '', avatarId: '', maskAvatarUrl: '', ...stored, id: stored.id }
}

export const forgetEditedMask = () => inStorage((storage) => storage.removeItem(KEY))
