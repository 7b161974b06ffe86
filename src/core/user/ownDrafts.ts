import { parseJsonSafe } from '../text/markupText'
import { isKnownGuest, userAllInfo } from './user'
import { waitForUser } from './whenUserKnown'

/** `maskId` of drafts saved before the user's masks (the names to write under) had loaded. */
export const ANY_MASK = 'netWorkError'

/** Reads the additional data of a draft. The community app may have parsed its JSON already. */
export const readPostInfo = <T>({ postInfoData: info }: { postInfoData?: unknown }): Partial<T> =>
  (typeof info === 'string' ? parseJsonSafe<T>(info) : (info as T)) ?? {}

/** Undefined for older drafts and for those saved before the user's record had loaded. */
const ownerOf = (draft: object) => readPostInfo<{ userId: string }>(draft).userId

/** Leaves out the drafts of other users who have signed in on this phone. */
export async function filterOwnDrafts<T extends object>(drafts: T[]): Promise<T[]> {
  if (drafts.some(ownerOf)) await waitForUser()
  const { userId } = userAllInfo.value
  // If the user's record fails to load, the user can still continue their drafts.
  if (!userId && !isKnownGuest.value) return drafts
  return drafts.filter((draft) => {
    const owner = ownerOf(draft)
    return !owner || String(owner) === String(userId)
  })
}
