import { host } from '#host'
import { closePage } from '../../core/navigation'
import { emojiMarker } from '../../core/text/contentMarkers'
import { createDraftRecords } from '../../core/user/recordStore'
import type { Composer } from './composer'
import {
  getFieldViews,
  getTemplateDraftImage,
  getTemplateFieldValues,
  templateHasDraftContent,
} from './fieldViews'
import type { Draft, FieldEntry } from './types'

export const draftStore = createDraftRecords<Draft>()

/** Lets the draft box open a draft whose mask nobody could know. */
const ANY_MASK = 'netWorkError'

function buildPostInfoData(
  { currentSection, currentCategory, postScope }: Composer,
  unheardSince?: number,
): string {
  const { id = '', associatedCategoryId = '' } = currentCategory ?? {}
  return JSON.stringify({
    currentSectionId: currentSection.id ?? '',
    currentCategoryId: postScope === 'group' ? id : associatedCategoryId,
    unheardSince,
  })
}

function buildDraft(composer: Composer, unheardSince?: number): Draft {
  const { postMask, postMaskList, postScope, groupInfoData, currentSection } = composer
  const shown = getTemplateFieldValues(composer, true)
  // Fields that are not on screen (yet) keep what the reopened draft had.
  const others = composer.draftsData?.fields.filter(
    (entry) => entry.fieldId && !shown.some(({ fieldId }) => fieldId === entry.fieldId),
  )
  const fields = [...shown, ...(others ?? [])]
  const title = fields.find(({ fieldType }) => /^TITLE(_HASHTAG)?$/.test(fieldType))
  const { imagePath = '', isVideo = 0 } = getTemplateDraftImage(composer)
  const circleId = postScope === 'group' ? groupInfoData.groupId || composer.routeQuery.id : ''
  return {
    uuid: composer.draftsUUID || composer.postResourceId,
    maskId: postMask.maskId || (postMaskList.length ? '' : ANY_MASK),
    postScope,
    postType: composer.currentTemplate.templateId || composer.currentTemplateId,
    postSectionId: circleId || currentSection.id || '',
    postInfoData: buildPostInfoData(composer, unheardSince),
    fields: JSON.stringify(fields),
    title: String(title?.fieldValue ?? ''),
    imagePath,
    isVideo,
  }
}

/** One after the other, so that what was deleted last is not written again by a slower save. */
let last: Promise<unknown> = Promise.resolve()
function inOrder(work: () => Promise<boolean>): Promise<boolean> {
  const done = last.then(work)
  last = done.catch(() => false)
  return done
}

/**
 * Resolves whether the text is safe now. `unheardSince`: just so it went out then, and may have been
 * published.
 */
export async function storeDraft(composer: Composer, unheardSince?: number): Promise<boolean> {
  try {
    const draft = buildDraft(composer, unheardSince)
    return await inOrder(() => draftStore.write(draft))
  } catch (error) {
    host.logError('saveDraft-error', error)
    return false
  }
}

const removeDraft = (uuid: string): Promise<boolean> => inOrder(() => draftStore.remove([uuid]))

/** Saves for the user and closes the page; who has nothing stored stays with the text. */
export async function saveDraft(composer: Composer): Promise<boolean> {
  const isStored = await storeDraft(composer)
  host.showToastMessage({ message: isStored ? '保存草稿成功' : '保存失败', time: 2000 })
  if (isStored) {
    composer.phase = 'finished'
    await closePage()
  }
  return isStored
}

export async function deleteOpenDraft(composer: Composer): Promise<void> {
  const isRemoved = await removeDraft(composer.draftsUUID)
  host.showToastMessage({ message: isRemoved ? '删除成功' : '删除失败', time: 2000 })
  if (!isRemoved) return
  composer.phase = 'finished'
  await closePage()
}

/** The phone may end a hidden page without another word. */
export async function keepUnfinishedPost(composer: Composer): Promise<boolean> {
  if (!hasUnsavedChanges(composer) || composer.draftDialogTag) return false
  composer.isKept = true
  return storeDraft(composer)
}

/**
 * Marks the page's step in the browser's history, which outlives the document: who comes back to a
 * new one goes on with what was kept.
 */
export const markStep = (postResourceId: string): void =>
  window.history.replaceState({ ...window.history.state, postResourceId }, '')

export async function findKeptPost(): Promise<string | undefined> {
  const uuid: string | undefined = window.history.state?.postResourceId
  if (!uuid) return undefined
  const read = await draftStore.read(uuid)
  return read.ok && read.value ? uuid : undefined
}

/** What was kept without asking goes again, when the user wants none of it. */
export async function dropKeptPost(composer: Composer): Promise<void> {
  composer.phase = 'finished'
  if (!composer.isKept) return
  const { storedDraft } = composer
  if (storedDraft) await inOrder(() => draftStore.write(storedDraft))
  else await removeDraft(composer.postResourceId)
}

/** The post is out, so nothing of it stays in the draft box. */
export async function forgetDraft(composer: Composer): Promise<void> {
  composer.phase = 'finished'
  if (composer.draftsUUID || composer.isKept) {
    await removeDraft(composer.draftsUUID || composer.postResourceId)
  }
}

interface PickedFile {
  id: string
  fileName: string
  cover?: { fileUri?: string }
}
const isPickedFile = (value: unknown): value is PickedFile =>
  Boolean(value) && typeof value === 'object' && 'fileName' in (value as object)

/** What the user made of a field. Emojis are drawn anew and files sent again by themselves. */
const written = (value: unknown): string | undefined =>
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
  // The end that the user sets for a vote stands in the option.
  const hasOtherOptions = options && written(old.options) !== written(options)
  return hasOtherOptions || written(old.fieldValue) !== written(fieldValue)
}

/** Whether leaving must ask; `draftDialogTag` then says what. */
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
  return getTemplateFieldValues(composer, true).some((entry) =>
    hasChanged(draftsData.fields, entry),
  )
}
