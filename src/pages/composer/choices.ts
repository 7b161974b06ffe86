/*
 * Applies the chosen post type, section, category and mask to the shared `composer`.
 * `confirmTemplate` leads the flow: it fixes the template, then picks a section or a group, and
 * `selectSectionCategory` stores that pick, starts loading its masks and refreshes the switches.
 * These requests run in the background and read the section from `composer`, so it has to be
 * stored before they start. An answer for a section that the user has since left is dropped.
 */
import { publishApi } from '../../core/api/publishApi'
import type { Id, PostingSwitches } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { retryUntilAnswered } from '../../core/retry/retryUntilLoaded'
import { appInfo } from '../../core/state/app'
import { userAllInfo } from '../../core/user/user'
import type { Composer, OptionKey, PostCategory, SectionChoice } from './composer'
import { getDraftInfo } from './draftInfo'
import { isServiceTemplate, type PostKind, PostTemplateId, postTypes } from './postTypes'
import { readRefusal } from './refusals'

/**
 * An id without an entry in `postTypes` still becomes the current one, but the title stays as it
 * was.
 */
export function setTemplate(composer: Composer, templateId: string): void {
  composer.currentTemplateId = templateId
  const type = postTypes.find(({ kind }) => PostTemplateId[kind] === templateId)
  if (type) composer.postTitle = type.title
}

/** Allows all types until the configuration of the section or group has loaded. */
export function allowedPostKinds(composer: Composer): Record<PostKind, boolean> {
  const { postScope, groupSectInfoData, sectPostInfoData } = composer
  const templates =
    postScope === 'group'
      ? (groupSectInfoData.postTypeList ?? [])
      : sectPostInfoData.map(({ postType }) => postType)
  const ids = templates.map(({ templateId }) => templateId)
  const isAllowed = (id: string) => !ids.length || ids.includes(id)
  return {
    GENERAL_POST: isAllowed(PostTemplateId.GENERAL_POST),
    VOTE_POST: isAllowed(PostTemplateId.VOTE_POST),
    VIDEO_POST: isAllowed(PostTemplateId.VIDEO_POST),
    SERVICE_POST: !ids.length || ids.some(isServiceTemplate),
  }
}

const moderatorSwitches: OptionKey[] = ['allowForbidComment', 'allowSetInvisible']

/**
 * Reads `currentTemplate` and the current section, so call it after either changes. It sets
 * `isShow` and leaves `isOn` alone, so a switch that gets hidden keeps its value.
 */
export function updateOptionFlags(composer: Composer): void {
  const { postScope, groupSectInfoData, currentSection, currentTemplate } = composer
  const isCircle = postScope === 'group'
  // In a group, `currentSection` holds just an id, so the switches on offer come from the group's
  // settings.
  const offered: Partial<PostingSwitches> = isCircle ? groupSectInfoData : currentSection
  const managerMode = Boolean(userAllInfo.value.isMngAdmin && appInfo.isAdmin)
  for (const flag of composer.postOptionFlags) {
    const { key } = flag
    // Downloads don't depend on `offered`: in sections the switch goes with the video template,
    // and in groups its `isShow` stays unchanged.
    if (key === 'allowDownload') {
      if (!isCircle) flag.isShow = currentTemplate.templateId === PostTemplateId.VIDEO_POST
    } else flag.isShow = offered[key] === 1 && (managerMode || !moderatorSwitches.includes(key))
  }
}

/**
 * Keeps the current mask if the section offers it, else takes the default one, else the first.
 * Example: if the named mask C is in use and the section offers A and B, with B as default, the
 * time is recorded and B replaces C. An empty list gives {}.
 */
function pickMask(composer: Composer): void {
  const { postMask, postMaskList: masks } = composer
  const offered = masks.find(({ maskId }) => maskId === postMask.maskId)
  // A mask is a name to write under. Drafts contain only its id. If the section doesn't allow that
  // mask, the user must choose another.
  if (!offered && postMask.maskId && !postMask.maskName) return
  if (!offered && postMask.maskName) composer.maskReplacedAt = performance.now()
  composer.postMask = offered ?? masks.find(({ isDefault }) => isDefault === 1) ?? masks[0] ?? {}
}

/** Loads data of the current section. Returns false if the request failed and should be retried. */
async function loadForSection<T>(
  composer: Composer,
  request: (sectionId: Id) => Promise<ResponseEnvelope<T>>,
  apply: (data: T) => void,
): Promise<boolean> {
  const { id } = composer.currentSection
  // True ends the retries: without an id there is nothing to ask for, and a finished page needs no
  // data.
  if (!id || composer.phase === 'finished') return true
  const response = await request(id)
  // The user may have switched sections during the request. The new section has its own request,
  // so this answer is dropped without a retry.
  if (composer.currentSection.id !== id) return true
  if (response.data) apply(response.data)
  // A refusal that `readRefusal` recognises counts as an answer. `apply` is skipped then, and the
  // old data stays.
  return Boolean(response.data) || readRefusal(response) !== undefined
}

export const requestMasks = (composer: Composer): Promise<boolean> =>
  loadForSection(composer, publishApi.getPostMasks, (masks) => {
    // The list goes first, because `pickMask` searches it. `loadForSection` has just compared the
    // ids, so these masks belong to `currentSection`.
    composer.postMaskList = masks
    composer.maskSectionId = composer.currentSection.id ?? ''
    pickMask(composer)
  })

/** False while `postMaskList` and `postMask` still belong to the previous section. */
export const hasSectionMasks = ({ maskSectionId, currentSection }: Composer): boolean =>
  maskSectionId === currentSection.id

export const loadPostMasks = (composer: Composer): Promise<void> =>
  retryUntilAnswered(() => requestMasks(composer))

const loadHotCities = (composer: Composer): Promise<void> =>
  retryUntilAnswered(() =>
    loadForSection(composer, publishApi.getPostCity, ({ hot }) => {
      // An answer without hot cities gives [], which differs from the initial null.
      composer.hotCities = hot ?? []
    }),
  )

export function selectSectionCategory(
  composer: Composer,
  section: SectionChoice,
  category: PostCategory | null,
): void {
  composer.currentSection = section
  composer.currentCategory = category
  void loadPostMasks(composer)
  if (isServiceTemplate(composer.currentTemplateId)) void loadHotCities(composer)
  updateOptionFlags(composer)
}

/**
 * A section without tags doesn't block the user even if `postTagRequired` is 1, as there is
 * nothing to choose.
 */
export const lacksCategory = (composer: Composer): boolean => {
  const { postScope, currentSection, currentCategory } = composer
  const { postTagRequired, tags } = currentSection
  return postScope !== 'group' && postTagRequired === 1 && !!tags?.length && !currentCategory?.id
}

function selectInitialSection(composer: Composer): void {
  const { routeQuery: query, postSectionMap, currentTemplateId } = composer
  const draft = getDraftInfo(composer)
  // The draft contains the user's own choice, which comes before the section in the URL.
  const sectionId = draft.currentSectionId || (query.type === '0' && query.resourceId) || query.id
  // Section and category come from the same source: a draft's section isn't combined with the
  // category in the URL.
  const categoryId = draft.currentSectionId ? draft.currentCategoryId : query.categoryId
  const sections = postSectionMap[currentTemplateId] ?? []
  const section = sections.find(({ id }) => id === sectionId)
  const category = section?.tags?.find(
    ({ associatedCategoryId }) => associatedCategoryId === categoryId,
  )
  // If the wanted section doesn't accept this template, the first one that does is taken, without
  // a category. If there are none, {} has no id, so no masks are requested.
  selectSectionCategory(composer, section ?? sections[0] ?? {}, category ?? null)
}

function selectCircle(composer: Composer): void {
  const { groupInfoData } = composer
  const { currentCategoryId } = getDraftInfo(composer)
  // Groups match by `id` and sections by `associatedCategoryId`, just as `getSettings` stores them
  // in drafts.
  const category = groupInfoData.categories?.find(({ id }) => id === currentCategoryId)
  selectSectionCategory(composer, { id: groupInfoData.groupId }, category ?? null)
}

/**
 * Ends the choice of a post type. The tab for service posts, such as small ads, has several types:
 * pass the id of the chosen one.
 */
export function confirmTemplate(composer: Composer, templateId?: string): void {
  const { phase, currentTemplate } = composer
  if (phase === 'sending' || phase === 'finished') return
  // Only notes that the user has started. The loaders in configuration.ts call this again when
  // they find the phase "writing", and the rest happens then.
  if (!composer.isDataLoaded) {
    composer.phase = 'writing'
    composer.isTemplateChosen = true
    return
  }
  // Confirming the same type again must not reset the section and category that the user has
  // picked since.
  if (phase === 'writing' && currentTemplate.templateId === composer.currentTemplateId) return
  const id = templateId && isServiceTemplate(templateId) ? templateId : composer.currentTemplateId
  const template = composer.postTypeMap[id]
  // The user may have started before the configuration loaded, with a type that isn't allowed here.
  composer.phase = template ? 'writing' : 'choosing'
  if (!template) return
  // Both must be set before a section is selected: `selectInitialSection` looks up sections by
  // `currentTemplateId`, and `updateOptionFlags` reads `currentTemplate`.
  composer.currentTemplateId = id
  composer.currentTemplate = template
  composer.isTemplateChosen = true
  composer.postTitle = id === PostTemplateId.GENERAL_POST ? '发帖' : template.typeName
  if (composer.postScope === 'group') selectCircle(composer)
  else selectInitialSection(composer)
}
