import { readPostInfo } from '../../core/user/ownDrafts'
import type { Composer, OptionKey } from './composer'

/** Stored as JSON text in a draft's `postInfoData`. Older drafts lack some fields. */
export interface DraftInfo {
  currentSectionId?: string
  currentCategoryId?: string
  switchedOn?: OptionKey[]
  /** When this post was sent (time of the services' clock). Set only until a response arrives. */
  unansweredSince?: number
  /** The draft was edited since then: a published post is its earlier version. */
  isEdited?: boolean
  /** Changes with each write, so that a page notices when another one has changed the draft. */
  version?: string
  /** The draft was stored automatically, and the user hasn't decided yet whether to save it. */
  isUndecided?: boolean
  userId?: string
}

export const getDraftInfo = ({ draftsData }: Composer): DraftInfo =>
  draftsData ? readPostInfo<DraftInfo>(draftsData) : {}

/**
 * The user's choices on the settings page, except for the name to publish under, which drafts store
 * as their `maskId`.
 */
export function getSettings(composer: Composer): DraftInfo {
  const { currentSection, currentCategory, postScope, postOptionFlags } = composer
  const { id = '', associatedCategoryId = '' } = currentCategory ?? {}
  return {
    currentSectionId: currentSection.id ?? '',
    currentCategoryId: postScope === 'group' ? id : associatedCategoryId,
    switchedOn: postOptionFlags.filter(({ isOn }) => isOn).map(({ key }) => key),
  }
}

export function restoreSwitches(composer: Composer): void {
  const { switchedOn } = getDraftInfo(composer)
  if (!Array.isArray(switchedOn)) return
  for (const flag of composer.postOptionFlags) flag.isOn = switchedOn.includes(flag.key)
}
