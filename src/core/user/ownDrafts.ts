import { parseJsonSafe } from '../text/markupText'
import { userAllInfo } from './user'
import { whenUserKnown } from './whenUserKnown'

/** What a draft holds beside its fields. The community app may have parsed it already. */
export const readPostInfo = <T>({ postInfoData: info }: { postInfoData?: unknown }): Partial<T> =>
  (typeof info === 'string' ? parseJsonSafe<T>(info) : (info as T)) ?? {}

/** Missing in older drafts and in those of the community app. */
const ownerOf = (draft: object) => readPostInfo<{ userId: string }>(draft).userId

/** Leaves out the drafts of others who have signed in on this phone before. */
export async function filterOwnDrafts<T extends object>(drafts: T[]): Promise<T[]> {
  if (drafts.some(ownerOf)) await whenUserKnown(() => {})
  const { userId } = userAllInfo.value
  return drafts.filter((draft) => {
    const owner = ownerOf(draft)
    return !owner || !userId || String(owner) === String(userId)
  })
}
