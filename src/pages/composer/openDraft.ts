import { host } from '#host'
import { publishApi } from '../../core/api/publishApi'
import { confirmTemplate } from './choices'
import type { Composer } from './composer'
import { forgetConfiguration, readCircle, storeSectionEntries } from './configuration'
import { getDraftInfo, restoreSwitches } from './draftInfo'
import { ANY_MASK, draftStore } from './drafts'
import { convertNativeDraftFields } from './nativeDrafts'
import { isServiceTemplate } from './postTypes'
import { readRefusal } from './refusals'
import type { Draft, FieldEntry } from './types'

function readFields({ uuid, fields }: Draft): FieldEntry[] {
  let list: unknown = fields
  try {
    if (typeof fields === 'string') list = JSON.parse(fields)
  } catch (error) {
    host.logError('draft fields error', error)
  }
  if (!Array.isArray(list)) return []
  return uuid.startsWith('ZQ-') ? list : convertNativeDraftFields(list)
}

/** Why the draft can go nowhere, or an empty text; nothing when it could not be asked. */
async function readDestination(composer: Composer, draft: Draft): Promise<string | undefined> {
  const answer = await publishApi.getSectionPostInfo()
  if (Array.isArray(answer.data)) storeSectionEntries(composer, answer.data)
  else void forgetConfiguration()
  if (draft.postScope !== 'group') return answer.data ? '' : readRefusal(answer)
  // A draft that is stored again still belongs there.
  composer.groupInfoData = { groupId: draft.postSectionId }
  return readCircle(composer, draft.postSectionId)
}

/** Shows the draft, or that it cannot be shown; it stays stored either way. */
export async function openDraft(composer: Composer, uuid: string): Promise<void> {
  composer.hasFailed = false
  composer.draftsUUID = uuid
  composer.postResourceId = uuid
  composer.currentTemplateId = ''
  composer.phase = 'writing'

  const read = await draftStore.read(uuid)
  const draft = read.ok ? read.value : null
  if (!draft) host.logError('getStorage error', read)
  const refusal = draft ? await readDestination(composer, draft) : undefined
  if (!draft || refusal === undefined) {
    composer.hasFailed = true
    return
  }
  composer.storedDraft = draft
  composer.postScope = draft.postScope || 'section'
  composer.draftsData = { ...draft, fields: readFields(draft) }
  composer.draftVersions.push(getDraftInfo(composer).version ?? '')
  restoreSwitches(composer)
  composer.currentTemplateId = String(draft.postType)
  // Service posts have no place to choose a mask.
  if (draft.maskId !== ANY_MASK && !isServiceTemplate(composer.currentTemplateId)) {
    composer.postMask = { maskId: draft.maskId }
  }
  confirmTemplate(composer, composer.currentTemplateId)
  if (!refusal) return
  // The text is there to be read and copied all the same.
  composer.phase = 'writing'
  composer.refusal = refusal
  host.showToastMessage({ message: refusal })
}
