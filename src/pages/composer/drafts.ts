import { host } from '#host'
import { closePage } from '../../core/navigation'
import { emojiMarker } from '../../core/text/contentMarkers'
import { createUuid } from '../../core/text/ids'
import { filterOwnDrafts, readPostInfo } from '../../core/user/ownDrafts'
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

/** Lets the draft box open a draft whose mask nobody could know. */
export const ANY_MASK = 'netWorkError'

function buildDraft(composer: Composer, info: DraftInfo): Draft {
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

/** One after the other, so that what was deleted last is not written again by a slower save. */
let last: Promise<unknown> = Promise.resolve()
function inOrder(work: () => Promise<boolean>): Promise<boolean> {
  const done = last.then(work)
  last = done.catch(() => false)
  return done
}

/** Whether another page has changed the draft since this one has read or written it. */
async function isChangedElsewhere({ postResourceId, draftVersions }: Composer): Promise<boolean> {
  const read = await draftStore.read(postResourceId)
  if (!read.ok || !read.value) return false
  return !draftVersions.includes(readPostInfo<DraftInfo>(read.value).version ?? '')
}

/** The text of the other page stays, and this one goes on as a post of its own. */
function leaveDraft(composer: Composer): void {
  composer.postResourceId = `ZQ-${createUuid()}`
  composer.draftsUUID = ''
  composer.storedDraft = null
}

/** Resolves whether the text is safe now. */
export async function storeDraft(
  composer: Composer,
  info: Pick<DraftInfo, 'unheardSince' | 'isUndecided'> = {},
): Promise<boolean> {
  try {
    const content = contentOf(composer)
    const version = createUuid()
    const draft = buildDraft(composer, { ...info, version, userId: userAllInfo.value.userId })
    return await inOrder(async () => {
      if (await isChangedElsewhere(composer)) leaveDraft(composer)
      composer.draftVersions.push(version)
      const isStored = await draftStore.write({ ...draft, uuid: composer.postResourceId })
      if (isStored) composer.keptContent = content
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

/** Saves for the user and closes the page; who has nothing stored stays with the text. */
export async function saveDraft(composer: Composer): Promise<boolean> {
  const isStored = await storeDraft(composer, { unheardSince: getEarlierAttempt(composer) })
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

/** The phone may end a hidden page without another word. */
export async function keepUnfinishedPost(composer: Composer): Promise<boolean> {
  if (!hasUnsavedChanges(composer) || composer.draftDialogTag) return false
  if (isStoredAlready(composer)) return true
  return keepWithoutAsking(composer, getEarlierAttempt(composer))
}

export function keepWithoutAsking(composer: Composer, unheardSince?: number): Promise<boolean> {
  composer.isKept = true
  return storeDraft(composer, { unheardSince, isUndecided: !composer.draftsUUID })
}

/**
 * Marks the page's step in the browser's history, which outlives the document: who comes back to a
 * new one goes on with what was kept.
 */
export const markStep = (postResourceId: string): void =>
  window.history.replaceState({ ...window.history.state, postResourceId }, '')

export async function findKeptPost(composer: Composer): Promise<string | undefined> {
  const uuid: string | undefined = window.history.state?.postResourceId
  if (!uuid) return undefined
  const read = await draftStore.read(uuid)
  if (!read.ok || !read.value) return undefined
  const { currentTemplateId } = composer
  // Nobody can type until it is known whose draft it is: it would replace the text.
  composer.currentTemplateId = ''
  const [own] = await filterOwnDrafts([read.value])
  if (own) return uuid
  composer.currentTemplateId = currentTemplateId
  return undefined
}

/** What was kept without asking goes again, when the user wants none of it. */
export async function dropKeptPost(composer: Composer): Promise<void> {
  composer.phase = 'finished'
  if (!composer.isKept) return
  const { storedDraft } = composer
  if (storedDraft) await unlessChanged(composer, () => draftStore.write(storedDraft))
  else await removeDraft(composer)
}

/** The post is out, so nothing of it stays in the draft box. */
export async function forgetDraft(composer: Composer): Promise<void> {
  composer.phase = 'finished'
  if (composer.draftsUUID || composer.isKept) await removeDraft(composer)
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

const hasOtherText = (composer: Composer): boolean =>
  getTemplateFieldValues(composer, true).some((entry) =>
    hasChanged(composer.draftsData?.fields ?? [], entry),
  )

/** When the text of the reopened draft was sent without a response, if it is still the same. */
export const getEarlierAttempt = (composer: Composer): number | undefined =>
  hasOtherText(composer) ? undefined : getDraftInfo(composer).unheardSince

const contentOf = (composer: Composer): string =>
  written([
    getTemplateFieldValues(composer, true),
    composer.postMask.maskId,
    getSettings(composer),
  ]) ?? ''

/** Another page may have gone on with the draft, or published it, since this one has stored it. */
function isStoredAlready(composer: Composer): boolean {
  const { keptContent, draftsData, hasNewSettings } = composer
  if (keptContent) return contentOf(composer) === keptContent
  return Boolean(draftsData) && !hasNewSettings && !hasOtherText(composer)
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
  return composer.hasNewSettings || hasOtherText(composer)
}
