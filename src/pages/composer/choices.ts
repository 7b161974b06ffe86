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

export function setTemplate(composer: Composer, templateId: string): void {
  composer.currentTemplateId = templateId
  const type = postTypes.find(({ kind }) => PostTemplateId[kind] === templateId)
  if (type) composer.postTitle = type.title
}

/** All kinds until it is known what the section or circle takes. */
export function allowedPostKinds(composer: Composer): Record<PostKind, boolean> {
  const { postScope, groupSectInfoData, sectPostInfoData } = composer
  const templates =
    postScope === 'group'
      ? (groupSectInfoData.postTypeList ?? [])
      : sectPostInfoData.map(({ postType }) => postType)
  const ids = templates.map(({ templateId }) => templateId)
  const takes = (id: string) => !ids.length || ids.includes(id)
  return {
    GENERAL_POST: takes(PostTemplateId.GENERAL_POST),
    VOTE_POST: takes(PostTemplateId.VOTE_POST),
    VIDEO_POST: takes(PostTemplateId.VIDEO_POST),
    SERVICE_POST: !ids.length || ids.some(isServiceTemplate),
  }
}

/** Switches that only moderators at work get to see. */
const forModerators: OptionKey[] = ['allowForbidComment', 'allowSetInvisible']

export function updateOptionFlags(composer: Composer): void {
  const { postScope, groupSectInfoData, currentSection, currentTemplate } = composer
  const isCircle = postScope === 'group'
  const offered: Partial<PostingSwitches> = isCircle ? groupSectInfoData : currentSection
  const managerMode = Boolean(userAllInfo.value.isMngAdmin && appInfo.isAdmin)
  for (const flag of composer.postOptionFlags) {
    const { key } = flag
    if (key === 'allowDownload') {
      if (!isCircle) flag.isShow = currentTemplate.templateId === PostTemplateId.VIDEO_POST
    } else flag.isShow = offered[key] === 1 && (managerMode || !forModerators.includes(key))
  }
}

/** The chosen mask stays where the section takes it too. */
function pickMask(composer: Composer): void {
  const { postMask, postMaskList: masks } = composer
  const offered = masks.find(({ maskId }) => maskId === postMask.maskId)
  // The mask of a draft is only an id until a list has it. Without it the writer must choose one.
  if (!offered && postMask.maskId && !postMask.maskName) return
  if (!offered && postMask.maskName) composer.maskReplacedAt = performance.now()
  composer.postMask = offered ?? masks.find(({ isDefault }) => isDefault === 1) ?? masks[0] ?? {}
}

/** Asks once for what belongs to the section; answers false when that got lost on the way. */
async function askForSection<T>(
  composer: Composer,
  ask: (sectionId: Id) => Promise<ResponseEnvelope<T>>,
  take: (data: T) => void,
): Promise<boolean> {
  const { id } = composer.currentSection
  if (!id || composer.phase === 'finished') return true
  const answer = await ask(id)
  if (composer.currentSection.id !== id) return true
  if (answer.data) take(answer.data)
  return Boolean(answer.data) || readRefusal(answer) !== undefined
}

export const askForMasks = (composer: Composer): Promise<boolean> =>
  askForSection(composer, publishApi.getPostMasks, (masks) => {
    composer.postMaskList = masks
    composer.maskSectionId = composer.currentSection.id ?? ''
    pickMask(composer)
  })

/** Until then `postMaskList` and `postMask` are those of the section before. */
export const hasSectionMasks = ({ maskSectionId, currentSection }: Composer): boolean =>
  maskSectionId === currentSection.id

export const loadPostMasks = (composer: Composer): Promise<void> =>
  retryUntilAnswered(() => askForMasks(composer))

const loadHotCities = (composer: Composer): Promise<void> =>
  retryUntilAnswered(() =>
    askForSection(composer, publishApi.getPostCity, ({ hot }) => {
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

/** Some sections take a post only under a category of theirs. */
export const lacksCategory = (composer: Composer): boolean => {
  const { postScope, currentSection, currentCategory } = composer
  const { postTagRequired, tags } = currentSection
  return postScope !== 'group' && postTagRequired === 1 && !!tags?.length && !currentCategory?.id
}

function selectInitialSection(composer: Composer): void {
  const { routeQuery: query, postSectionMap, currentTemplateId } = composer
  const draft = getDraftInfo(composer)
  // A post that goes on in a new document has both: what its writer chose counts.
  const sectionId = draft.currentSectionId || (query.type === '0' && query.resourceId) || query.id
  const categoryId = draft.currentSectionId ? draft.currentCategoryId : query.categoryId
  const sections = postSectionMap[currentTemplateId] ?? []
  const section = sections.find(({ id }) => id === sectionId)
  const category = section?.tags?.find(
    ({ associatedCategoryId }) => associatedCategoryId === categoryId,
  )
  selectSectionCategory(composer, section ?? sections[0] ?? {}, category ?? null)
}

function selectCircle(composer: Composer): void {
  const { groupInfoData } = composer
  const { currentCategoryId } = getDraftInfo(composer)
  const category = groupInfoData.categories?.find(({ id }) => id === currentCategoryId)
  selectSectionCategory(composer, { id: groupInfoData.groupId }, category ?? null)
}

/** Ends the choice of a kind of post. Without an id it is the one whose tab is marked. */
export function confirmTemplate(composer: Composer, templateId?: string): void {
  const { phase, currentTemplate } = composer
  if (phase === 'sending' || phase === 'finished') return
  if (!composer.isDataLoaded) {
    composer.phase = 'writing'
    composer.isTemplateChosen = true
    return
  }
  if (phase === 'writing' && currentTemplate.templateId === composer.currentTemplateId) return
  const id = templateId && isServiceTemplate(templateId) ? templateId : composer.currentTemplateId
  const template = composer.postTypeMap[id]
  // Somebody who was quicker than the services may have begun a post that is not taken here.
  composer.phase = template ? 'writing' : 'choosing'
  if (!template) return
  composer.currentTemplateId = id
  composer.currentTemplate = template
  composer.isTemplateChosen = true
  composer.postTitle = id === PostTemplateId.GENERAL_POST ? '发帖' : template.typeName
  if (composer.postScope === 'group') selectCircle(composer)
  else selectInitialSection(composer)
}
