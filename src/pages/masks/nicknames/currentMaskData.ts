import { parseJsonSafe } from '../../../core/markupText'
import type { Id } from '../../../core/records'

const KEY = 'currentMaskData'

/** A nickname whose picture is to be changed. */
export interface EditedMask {
  id: Id
  maskName: string
  avatarId: Id
  maskAvatarUrl: string
}

export function readEditedMask(): EditedMask | undefined {
  const stored = parseJsonSafe<Partial<EditedMask>>(window.sessionStorage.getItem(KEY) ?? '')
  if (!stored?.id) return undefined
  return { maskName: '', avatarId: '', maskAvatarUrl: '', ...stored, id: stored.id }
}

export const forgetEditedMask = () => window.sessionStorage.removeItem(KEY)
