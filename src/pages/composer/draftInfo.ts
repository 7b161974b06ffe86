import { readPostInfo } from '../../core/user/ownDrafts'
import type { Composer, OptionKey } from './composer'

/** What a draft holds beside its fields: the JSON text in its `postInfoData`. Older ones have less. */
export interface DraftInfo {
  currentSectionId?: string
  currentCategoryId?: string
  /** Keys of the switches that are on. */
  switchedOn?: OptionKey[]
  /** By the phone's clock: when this post was sent, if no response has come so far. */
  unheardSince?: number
  /** New with each write, so that a page notices when another one has changed the draft. */
  version?: string
  /** Stored without asking, for a writer who has not yet said whether to save it. */
  isUndecided?: boolean
  /** Whose draft it is. */
  userId?: string
}

/** Of the reopened draft. */
export const getDraftInfo = ({ draftsData }: Composer): DraftInfo =>
  draftsData ? readPostInfo<DraftInfo>(draftsData) : {}

/** What the writer chose on the settings page, but for the name. */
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
