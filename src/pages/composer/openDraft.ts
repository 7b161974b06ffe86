import { host } from '#host'
import { publishApi } from '../../core/api/publishApi'
import { ANY_MASK, filterOwnDrafts } from '../../core/user/ownDrafts'
import { confirmTemplate } from './choices'
import type { Composer } from './composer'
import { clearCachedConfiguration, readGroupSettings, storeSectionEntries } from './configuration'
import { getDraftInfo, restoreSwitches } from './draftInfo'
import { draftStore } from './drafts'
import { convertNativeDraftFields } from './nativeDrafts'
import { isServiceTemplate } from './postTypes'
import { openPublishedPost } from './publishPost'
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

/** Returns why the draft can't be published, '' if it can, undefined if the request failed. */
async function readDestination(composer: Composer, draft: Draft): Promise<string | undefined> {
  const response = await publishApi.getSectionPostInfo()
  if (Array.isArray(response.data)) storeSectionEntries(composer, response.data)
  else void clearCachedConfiguration()
  if (draft.postScope !== 'group') return response.data ? '' : readRefusal(response)
  // Storing the draft again needs this id, even if the group accepts no posts.
  composer.groupInfoData = { groupId: draft.postSectionId }
  return readGroupSettings(composer, draft.postSectionId)
}

export async function openDraft(composer: Composer, uuid: string): Promise<void> {
  composer.hasFailed = false
  composer.draftsUUID = uuid
  composer.postResourceId = uuid
  composer.currentTemplateId = ''
  composer.phase = 'writing'

  const read = await draftStore.read(uuid)
  // After signing out, the next user may still have the URL of a draft in this tab.
  const [draft] = await filterOwnDrafts(read.ok && read.value ? [read.value] : [])
  if (!draft) host.logError('getStorage error', read.ok)
  const refusal = draft ? await readDestination(composer, draft) : undefined
  if (!draft || refusal === undefined) {
    composer.hasFailed = true
    return
  }
  composer.storedDraft = draft
  composer.postScope = draft.postScope || 'section'
  composer.draftsData = { ...draft, fields: readFields(draft) }
  const { version = '', unansweredSince, isEdited } = getDraftInfo(composer)
  composer.draftVersions.push(version)
  composer.unansweredSince = unansweredSince
  if (!isEdited && (await openPublishedPost(composer))) return
  restoreSwitches(composer)
  composer.currentTemplateId = String(draft.postType)
  // Users can't choose the name (mask) for service posts, such as small ads, so there is no
  // choice to restore.
  if (draft.maskId !== ANY_MASK && !isServiceTemplate(composer.currentTemplateId)) {
    composer.postMask = { maskId: draft.maskId }
  }
  confirmTemplate(composer, composer.currentTemplateId)
  if (!refusal) return
  // Show the draft although it can't be published, so that the user can copy its text.
  composer.phase = 'writing'
  composer.refusal = refusal
  host.showToastMessage({ message: refusal })
}
