import { host } from '#host'
import { publishApi } from '../../core/api/publishApi'
import { StatusCode } from '../../core/env'
import { pageCloser } from '../../core/navigation'
import type { Id, PostingEntry } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { confirmTemplate, loadPostMasks, setTemplate, updateOptionFlags } from './choices'
import type { Composer } from './composer'
import { hasUnsavedChanges, storeDraft } from './drafts'
import { showLastWords } from './lastWords'
import { PostTemplateId } from './postTypes'
import { readRefusal, refusals } from './refusals'

type SectionAnswer = ResponseEnvelope<PostingEntry[]>

const CACHE_KEY = 'qz_app_section_post_info'
const SERVICES_SECTION_ID = '713534611705233408'

const isServicesSection = (sectionId?: Id): boolean => sectionId === SERVICES_SECTION_ID

export const forgetConfiguration = (): Promise<boolean> => host.removeAppStorage(CACHE_KEY)

async function readCache(): Promise<PostingEntry[] | undefined> {
  const read = await host.getAppStorage(CACHE_KEY)
  if (!read.ok) return undefined
  try {
    const answer = typeof read.value === 'string' ? JSON.parse(read.value) : read.value
    const { data } = (answer ?? {}) as Partial<SectionAnswer>
    return Array.isArray(data) ? data : undefined
  } catch (error) {
    host.logError('版块发帖配置error', error)
    return undefined
  }
}

export function storeSectionEntries(composer: Composer, entries: PostingEntry[]): void {
  composer.sectPostInfoData = entries
  composer.postTypeMap = {}
  composer.postSectionMap = {}
  for (const { postType, sectionList } of entries) {
    composer.postTypeMap[postType.templateId] = postType
    composer.postSectionMap[postType.templateId] = sectionList
  }
  composer.isDataLoaded = true
}

/** What was chosen from the stored configuration goes on with its new record. */
function renewChoices(composer: Composer): void {
  const { currentTemplate, currentSection, postTypeMap, postSectionMap } = composer
  const id = currentTemplate.templateId ?? ''
  const section = postSectionMap[id]?.find((entry) => entry.id === currentSection.id)
  if (!section) return
  composer.currentTemplate = postTypeMap[id]
  composer.currentSection = section
  updateOptionFlags(composer)
}

function proposeTemplate(composer: Composer, sectionId?: Id): void {
  const { sectPostInfoData: entries, postTypeMap } = composer
  if (sectionId === 'video' && postTypeMap[PostTemplateId.VIDEO_POST]) return
  if (isServicesSection(sectionId)) return
  const entry = entries.find(({ sectionList }) => sectionList.some(({ id }) => id === sectionId))
  if (entry) composer.currentTemplateId = entry.postType.templateId
  else if (!postTypeMap[composer.currentTemplateId] && entries.length) {
    composer.currentTemplateId = entries[0].postType.templateId
  }
}

function applySectionPostConfig(
  composer: Composer,
  sectionId: Id | undefined,
  entries: PostingEntry[],
): void {
  storeSectionEntries(composer, entries)
  if (!composer.isTemplateChosen) proposeTemplate(composer, sectionId)
  else if (composer.currentTemplate.templateId) renewChoices(composer)
  else if (composer.phase === 'writing') confirmTemplate(composer)
}

/** Leaves with what was written so far in the draft box. */
async function giveUp(
  composer: Composer,
  message: string,
  close: () => Promise<void>,
): Promise<void> {
  const isKept = hasUnsavedChanges(composer) && (await storeDraft(composer))
  if (message) await showLastWords(isKept ? `${message}，内容已保存至「我的-草稿箱」` : message)
  // Again, with what was typed meanwhile.
  if (hasUnsavedChanges(composer) && !(await storeDraft(composer))) return
  composer.phase = 'finished'
  await close()
}

const running = new WeakMap<Composer, Promise<unknown>>()

/** Whoever wants to go on before the services have answered waits for the same answer. */
function once<T>(composer: Composer, load: () => Promise<T>): Promise<T> {
  const earlier = running.get(composer) as Promise<T> | undefined // a composer has one configuration
  const answer = earlier ?? load().finally(() => running.delete(composer))
  running.set(composer, answer)
  return answer
}

export const loadSectionPostConfig = (composer: Composer, sectionId?: Id): Promise<void> =>
  once(composer, () => askForSections(composer, sectionId))

/** The stored configuration fills the time until the services answer, and stands in for them. */
async function askForSections(composer: Composer, sectionId?: Id): Promise<void> {
  const close = pageCloser()
  composer.postScope = 'section'
  if (sectionId === 'video') setTemplate(composer, PostTemplateId.VIDEO_POST)
  if (isServicesSection(sectionId)) composer.currentTemplateId = PostTemplateId.SERVICE_POST

  const cached = readCache().then((entries) => {
    if (entries && !composer.isDataLoaded) applySectionPostConfig(composer, sectionId, entries)
  })
  const answer = await publishApi.getSectionPostInfo()
  if (Array.isArray(answer.data)) {
    applySectionPostConfig(composer, sectionId, answer.data)
    void host.setAppStorage(CACHE_KEY, JSON.stringify(answer))
    return
  }
  host.logInfo('getSectionPostInfo-error', answer.status)
  const refusal = refusals[answer.status]
  if (refusal === undefined) {
    await cached
    if (composer.isDataLoaded) return
  }
  void forgetConfiguration()
  await giveUp(composer, refusal ?? '发帖失败', close)
}

/** Why the circle takes no post, or an empty text; nothing when it could not be asked. */
export async function readCircle(composer: Composer, groupId: Id): Promise<string | undefined> {
  composer.postScope = 'group'
  const answer = await publishApi.getGroupPostInfo(groupId)
  const { groupInfo, sectionInfo } = answer.data ?? {}
  const templates = sectionInfo?.postTypeList ?? []
  if (answer.status !== '0' || !groupInfo || !sectionInfo || !templates.length) {
    host.logInfo('getGroupPostInfo-error', answer.status)
    return readRefusal(answer.status === '0' ? { status: StatusCode.NO_DATA_PERMISSION } : answer)
  }
  composer.groupInfoData = groupInfo
  composer.groupSectInfoData = sectionInfo
  for (const template of templates) composer.postTypeMap[template.templateId] = template
  composer.isDataLoaded = true
  return ''
}

/** Answers whether the circle could be asked. */
export const loadGroupPostConfig = (composer: Composer, groupId: Id): Promise<boolean> =>
  once(composer, () => askForCircle(composer, groupId))

/** Who may not write there learns it before writing. */
async function askForCircle(composer: Composer, groupId: Id): Promise<boolean> {
  const close = pageCloser()
  const refusal = await readCircle(composer, groupId)
  if (refusal) await giveUp(composer, refusal, close)
  if (refusal !== '') return refusal !== undefined
  const { groupSectInfoData, phase } = composer
  composer.currentSection = { id: groupId }
  if (phase === 'writing') confirmTemplate(composer)
  else if (!composer.isTemplateChosen) {
    setTemplate(composer, groupSectInfoData.postTypeList?.[0].templateId ?? '')
  }
  void loadPostMasks(composer)
  return true
}

/** For pages that started without a connection. */
export async function retryInitPost(composer: Composer): Promise<void> {
  const { isDataLoaded, refusal, routeQuery: query } = composer
  if (isDataLoaded || refusal) return
  if (query.type === '2') await loadGroupPostConfig(composer, query.id)
  else await loadSectionPostConfig(composer, query.id ?? query.resourceId)
}
