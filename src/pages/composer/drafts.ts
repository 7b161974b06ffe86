import { host } from '#host'
import { closePage } from '../../core/navigation'
import { emojiMarker } from '../../core/text/contentMarkers'
import { createUuid } from '../../core/text/ids'
import { ANY_MASK, filterOwnDrafts, readPostInfo } from '../../core/user/ownDrafts'
import { createDraftRecords } from '../../core/user/recordStore'
import { userAllInfo } from '../../core/user/user'
import type { Composer } from './composer'
import { type DraftInfo, getDraftInfo, getSettings } from './draftInfo'
import {
  getFieldViews,
  getTemplateDraftImage,
  getTemplateFieldValues,
  templateHasDraftContent,
} from './fieldViews'
import type { Draft, FieldEntry } from './types'

export const draftStore = createDraftRecords<Draft>()

function buildDraft(composer: Composer, info: DraftInfo): Draft {
  const { postMask, postMaskList, postScope, groupInfoData, currentSection } = composer
  const shown = getTemplateFieldValues(composer, true)
  // Fields that aren't on screen (yet) keep their values from the reopened draft.
  const others = composer.draftsData?.fields.filter(
    (entry) => entry.fieldId && !shown.some(({ fieldId }) => fieldId === entry.fieldId),
  )
  const fields = [...shown, ...(others ?? [])]
  const title = fields.find(({ fieldType }) => /^TITLE(_HASHTAG)?$/.test(fieldType))
  const { imagePath = '', isVideo = 0 } = getTemplateDraftImage(composer)
  const circleId = postScope === 'group' ? groupInfoData.groupId || composer.routeQuery.id : ''
  return {
    uuid: composer.postResourceId,
    maskId: postMask.maskId || (postMaskList.length ? '' : ANY_MASK),
    postScope,
    postType: composer.currentTemplate.templateId || composer.currentTemplateId,
    postSectionId: circleId || currentSection.id || '',
    postInfoData: JSON.stringify({ ...getSettings(composer), ...info }),
    fields: JSON.stringify(fields),
    title: String(title?.fieldValue ?? ''),
    imagePath,
    isVideo,
  }
}

/** Runs changes one after the other, so that a slow save can't restore a deleted draft. */
let lastChange: Promise<unknown> = Promise.resolve()
function inOrder(work: () => Promise<boolean>): Promise<boolean> {
  const done = lastChange.then(work)
  lastChange = done.catch(() => false)
  return done
}

async function isChangedElsewhere({ postResourceId, draftVersions }: Composer): Promise<boolean> {
  const read = await draftStore.read(postResourceId)
  if (!read.ok || !read.value) return false
  return !draftVersions.includes(readPostInfo<DraftInfo>(read.value).version ?? '')
}

/** Continues with a new draft, so that the changes of another page or user are not overwritten. */
function startNewDraft(composer: Composer): void {
  composer.postResourceId = `ZQ-${createUuid()}`
  composer.draftsUUID = ''
  composer.storedDraft = null
}

export async function storeDraft(
  composer: Composer,
  info: Pick<DraftInfo, 'isUndecided' | 'isEdited'> = {},
): Promise<boolean> {
  try {
    const content = contentOf(composer)
    const version = createUuid()
    composer.userId ??= getDraftInfo(composer).userId ?? userAllInfo.value.userId
    const { userId, unansweredSince } = composer
    const draft = buildDraft(composer, { ...info, version, userId, unansweredSince })
    return await inOrder(async () => {
      if (await isChangedElsewhere(composer)) startNewDraft(composer)
      composer.draftVersions.push(version)
      const isStored = await draftStore.write({ ...draft, uuid: composer.postResourceId })
      if (isStored) composer.storedContent = content
      return isStored
    })
  } catch (error) {
    host.logError('saveDraft-error', error)
    return false
  }
}

const unlessChanged = (composer: Composer, work: () => Promise<boolean>): Promise<boolean> =>
  inOrder(async () => !(await isChangedElsewhere(composer)) && work())

const removeDraft = (composer: Composer): Promise<boolean> =>
  unlessChanged(composer, () => draftStore.remove([composer.postResourceId]))

export async function saveDraft(composer: Composer): Promise<boolean> {
  const isStored = await storeDraft(composer, { isEdited: isEditedDraft(composer) })
  host.showToastMessage({ message: isStored ? '保存草稿成功' : '保存失败', time: 2000 })
  if (isStored) {
    composer.phase = 'finished'
    await closePage()
  }
  return isStored
}

export async function deleteOpenDraft(composer: Composer): Promise<void> {
  const isRemoved = await removeDraft(composer)
  host.showToastMessage({ message: isRemoved ? '删除成功' : '删除失败', time: 2000 })
  if (!isRemoved) return
  composer.phase = 'finished'
  await closePage()
}

/** Call this when the page is hidden, because the phone may end it without further notice. */
export async function autoSaveDraft(composer: Composer): Promise<boolean> {
  if (!hasUnsavedChanges(composer) || composer.draftDialogTag) return false
  if (isStoredAlready(composer)) return true
  return storeAutoSavedDraft(composer, isEditedDraft(composer))
}

export function storeAutoSavedDraft(composer: Composer, isEdited = false): Promise<boolean> {
  composer.isKept = true
  return storeDraft(composer, { isUndecided: !composer.draftsUUID, isEdited })
}

/** The history entry survives a reload, so that the page can restore the post. */
export const markHistoryEntry = (postResourceId: string): void =>
  window.history.replaceState({ ...window.history.state, postResourceId }, '')

export async function findAutoSavedDraft(composer: Composer): Promise<string | undefined> {
  const uuid: string | undefined = window.history.state?.postResourceId
  if (!uuid) return undefined
  const { currentTemplateId } = composer
  // Hides the form until it is known whether this user wrote the draft. If so, the draft opens and
  // would replace text typed in the meantime.
  composer.currentTemplateId = ''
  const read = await draftStore.read(uuid)
  const [ownDraft] = await filterOwnDrafts(read.ok && read.value ? [read.value] : [])
  if (ownDraft) return uuid
  composer.currentTemplateId = currentTemplateId
  return undefined
}

export async function discardChanges(composer: Composer): Promise<void> {
  composer.phase = 'finished'
  if (!composer.isKept) return
  const { storedDraft } = composer
  if (!storedDraft) await removeDraft(composer)
  else
    await unlessChanged(composer, async () => {
      const read = await draftStore.read(storedDraft.uuid)
      // If another page has published or deleted the draft, it must not be restored.
      const isRemoved = read.ok && !read.value
      return isRemoved || draftStore.write(storedDraft)
    })
}

/** Returns false if a stored draft remains: deleting it failed, or another page has changed it. */
export async function finishAndDeleteDraft(composer: Composer): Promise<boolean> {
  composer.phase = 'finished'
  return !(composer.draftsUUID || composer.isKept) || removeDraft(composer)
}

interface PickedFile {
  id: string
  fileName: string
  cover?: { fileUri?: string }
}
const isPickedFile = (value: unknown): value is PickedFile =>
  Boolean(value) && typeof value === 'object' && 'fileName' in (value as object)

/** Returns only what the user entered. Emoji URLs and upload states also change by themselves. */
const toComparable = (value: unknown): string | undefined =>
  JSON.stringify(value, (key, part: unknown) => {
    if (key === 'replaceEmoji') return undefined
    if (isPickedFile(part)) return { id: part.id, cover: part.cover?.fileUri }
    if (typeof part !== 'string') return part
    return part.replace(/<img[^<>]*>/g, (image) => emojiMarker.exec(image)?.[0] ?? image)
  })

const hasChanged = (before: FieldEntry[], entry: FieldEntry): boolean => {
  const old = before.find(({ fieldId }) => fieldId === entry.fieldId)
  if (!old) return false
  const { fieldValue, options } = entry
  // For votes, `options` contains the end time that the user has set.
  const hasOtherOptions = options && toComparable(old.options) !== toComparable(options)
  return hasOtherOptions || toComparable(old.fieldValue) !== toComparable(fieldValue)
}

const hasChangedFields = (composer: Composer): boolean =>
  getTemplateFieldValues(composer, true).some((entry) =>
    hasChanged(composer.draftsData?.fields ?? [], entry),
  )

/** True if the draft has been edited since it was sent, now or before it was last stored. */
export const isEditedDraft = (composer: Composer): boolean =>
  Boolean(getDraftInfo(composer).isEdited) || hasChangedFields(composer)

const contentOf = (composer: Composer): string =>
  toComparable([
    getTemplateFieldValues(composer, true),
    composer.postMask.maskId,
    getSettings(composer),
  ]) ?? ''

/**
 * Compares with what this page has stored or read, not with the storage: another page may have
 * changed or published the draft since, and the old text must not become a draft again.
 */
function isStoredAlready(composer: Composer): boolean {
  const { storedContent, draftsData, hasChangedSettings } = composer
  if (storedContent) return contentOf(composer) === storedContent
  return Boolean(draftsData) && !hasChangedSettings && !hasChangedFields(composer)
}

/**
 * Returns whether to ask the user before leaving. The question is whether to save the draft, or,
 * if `draftDialogTag` becomes 1, whether to delete it, because the user has emptied it.
 */
export function hasUnsavedChanges(composer: Composer): boolean {
  const { draftsUUID, draftsData, phase } = composer
  composer.draftDialogTag = 0
  if (phase === 'finished' || !getFieldViews(composer).length) return false
  if (!draftsUUID) return templateHasDraftContent(composer)
  if (!draftsData) return false
  if (!templateHasDraftContent(composer)) {
    composer.draftDialogTag = 1
    return true
  }
  return composer.hasChangedSettings || hasChangedFields(composer)
}
