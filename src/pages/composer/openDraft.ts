import { host } from '#host'
import { publishApi } from '../../core/api/publishApi'
import { confirmTemplate } from './choices'
import type { Composer } from './composer'
import { forgetConfiguration, loadGroupPostConfig, storeSectionEntries } from './configuration'
import { draftStore } from './drafts'
import { convertNativeDraftFields } from './nativeDrafts'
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

/** Shows the draft, or that it cannot be shown; it stays stored either way. */
export async function openDraft(composer: Composer, uuid: string): Promise<void> {
  composer.hasFailed = false
  composer.draftsUUID = uuid
  composer.postResourceId = uuid
  composer.currentTemplateId = ''
  composer.isShowPostType = false

  const [read, answer] = await Promise.all([draftStore.read(uuid), publishApi.getSectionPostInfo()])
  if (Array.isArray(answer.data)) storeSectionEntries(composer, answer.data)
  else void forgetConfiguration()
  const draft = read.ok ? read.value : null
  if (!draft) host.logError('getStorage error', read)
  if (!draft || !Array.isArray(answer.data)) {
    composer.hasFailed = true
    return
  }
  composer.storedDraft = draft
  composer.postScope = draft.postScope || 'section'
  composer.draftsData = { ...draft, fields: readFields(draft) }
  // The circle's own kinds of posts have to be known before one of them can be chosen.
  composer.isTemplateChosen = true
  composer.isShowPostType = true
  if (draft.postScope === 'group' && !(await loadGroupPostConfig(composer, draft.postSectionId))) {
    composer.hasFailed = true
    return
  }
  composer.currentTemplateId = String(draft.postType)
  confirmTemplate(composer, composer.currentTemplateId)
}
