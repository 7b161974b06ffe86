/*
 * Loads what the user may post and where, either for all sections or for one group, and fits the
 * choices already made on the page to it. For sections, a cached copy and the request run side by
 * side, so the configuration may be applied twice, first from the cache and then from the
 * response. Groups have no cache. A refusal stores the unsaved text as a draft, shows the reason
 * and closes the page. Simultaneous loads for one composer share a promise.
 */
import { host } from '#host'
import { publishApi } from '../../core/api/publishApi'
import { StatusCode } from '../../core/env'
import { pageCloser } from '../../core/navigation'
import type { Id, PostingEntry } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'
import { confirmTemplate, loadPostMasks, setTemplate, updateOptionFlags } from './choices'
import type { Composer } from './composer'
import { hasUnsavedChanges, storeDraft } from './drafts'
import { PostTemplateId, tabOf } from './postTypes'
import { readRefusal, refusals } from './refusals'
import { showBeforeClosing } from './showBeforeClosing'

type SectionResponse = ResponseEnvelope<PostingEntry[]>

const CACHE_KEY = 'qz_app_section_post_info'
const SERVICES_SECTION_ID = '713534611705233408'

/**
 * For this id `loadSections` preselects the service tab, and `proposeTemplate` leaves that choice
 * alone.
 */
const isServicesSection = (sectionId?: Id): boolean => sectionId === SERVICES_SECTION_ID

export const clearCachedConfiguration = (): Promise<boolean> => host.removeAppStorage(CACHE_KEY)

/**
 * The storage may return the text or an object that is already parsed. Unreadable or unexpected
 * content gives undefined, as if nothing were cached.
 */
async function readCache(): Promise<PostingEntry[] | undefined> {
  const read = await host.getAppStorage(CACHE_KEY)
  if (!read.ok) return undefined
  try {
    const response = typeof read.value === 'string' ? JSON.parse(read.value) : read.value
    const { data } = (response ?? {}) as Partial<SectionResponse>
    return Array.isArray(data) ? data : undefined
  } catch (error) {
    host.logError('版块发帖配置error', error)
    return undefined
  }
}

/**
 * Rebuilds both maps, so types that are missing from the new entries disappear. If a template id
 * occurs twice, the later entry wins.
 */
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

/** Replaces the template and section that were chosen from the cache with the loaded records. */
function renewChoices(composer: Composer): void {
  const { currentTemplate, currentSection, postTypeMap, postSectionMap } = composer
  const id = currentTemplate.templateId ?? ''
  const section = postSectionMap[id]?.find((entry) => entry.id === currentSection.id)
  // If the section is no longer offered for this template, the earlier choice stays as it is.
  if (!section) return
  composer.currentTemplate = postTypeMap[id]
  composer.currentSection = section
  updateOptionFlags(composer)
}

/**
 * Moves only the selected tab; `currentTemplate` stays empty until `confirmTemplate`. A type that
 * accepts the given section comes first, then the current tab if it is offered, then the first
 * entry.
 */
function proposeTemplate(composer: Composer, sectionId?: Id): void {
  const { sectPostInfoData: entries, postTypeMap } = composer
  if (sectionId === 'video' && postTypeMap[PostTemplateId.VIDEO_POST]) return
  if (isServicesSection(sectionId)) return
  const entry = entries.find(({ sectionList }) => sectionList.some(({ id }) => id === sectionId))
  if (entry) composer.currentTemplateId = tabOf(entry.postType.templateId)
  else if (!postTypeMap[composer.currentTemplateId] && entries.length) {
    composer.currentTemplateId = tabOf(entries[0].postType.templateId)
  }
}

function applySectionPostConfig(
  composer: Composer,
  sectionId: Id | undefined,
  entries: PostingEntry[],
): void {
  storeSectionEntries(composer, entries)
  // There are three cases: the user hasn't chosen a type, so one is proposed; a type was confirmed
  // with cached data, so its records are renewed; or the user began before any data arrived, so
  // the confirmation is completed now.
  if (!composer.isTemplateChosen) proposeTemplate(composer, sectionId)
  else if (composer.currentTemplate.templateId) renewChoices(composer)
  else if (composer.phase === 'writing') confirmTemplate(composer)
}

async function closeWithMessage(
  composer: Composer,
  message: string,
  close: () => Promise<void>,
): Promise<void> {
  // Stores before showing the message, so that the message mentions the draft box only if the
  // draft was really stored.
  const isKept = hasUnsavedChanges(composer) && (await storeDraft(composer))
  if (message) await showBeforeClosing(isKept ? `${message}，内容已保存至「我的-草稿箱」` : message)
  // Saves again, because the user could type while the message was shown.
  if (hasUnsavedChanges(composer) && !(await storeDraft(composer))) return
  // Set before closing, because `hasUnsavedChanges` then returns false and no further draft is
  // stored. If the second save fails, this isn't reached and the page stays open with the text.
  composer.phase = 'finished'
  await close()
}

const pendingLoads = new WeakMap<Composer, Promise<unknown>>()

function shareLoad<T>(composer: Composer, load: () => Promise<T>): Promise<T> {
  // Cast: a composer loads either sections or a group, so all its loads have the same type.
  const pending = pendingLoads.get(composer) as Promise<T> | undefined
  // The entry is removed when the load settles, also after an error, so `retryInitPost` can start
  // a new one. A caller that joins a pending load gets its result, and its own `load` doesn't run.
  const result = pending ?? load().finally(() => pendingLoads.delete(composer))
  pendingLoads.set(composer, result)
  return result
}

export const loadSectionPostConfig = (composer: Composer, sectionId?: Id): Promise<void> =>
  shareLoad(composer, () => loadSections(composer, sectionId))

/** Uses the cached configuration until the response arrives, or if the request fails. */
async function loadSections(composer: Composer, sectionId?: Id): Promise<void> {
  const close = pageCloser()
  composer.postScope = 'section'
  if (sectionId === 'video') setTemplate(composer, PostTemplateId.VIDEO_POST)
  if (isServicesSection(sectionId)) composer.currentTemplateId = PostTemplateId.SERVICE_POST

  // Not awaited here, so that the request starts at once. If the response is applied first,
  // `isDataLoaded` keeps the older cached entries from replacing it.
  const cached = readCache().then((entries) => {
    if (entries && !composer.isDataLoaded) applySectionPostConfig(composer, sectionId, entries)
  })
  const response = await publishApi.getSectionPostInfo()
  if (Array.isArray(response.data)) {
    applySectionPostConfig(composer, sectionId, response.data)
    // Stores the whole response, because `readCache` looks for the entries in its `data`.
    void host.setAppStorage(CACHE_KEY, JSON.stringify(response))
    return
  }
  host.logInfo('getSectionPostInfo-error', response.status)
  const refusal = refusals[response.status]
  // A known refusal applies even if cached data is on screen. For other failures the cache is
  // enough, but the request may fail before the storage has been read, so this waits for it.
  if (refusal === undefined) {
    await cached
    if (composer.isDataLoaded) return
  }
  void clearCachedConfiguration()
  await closeWithMessage(composer, refusal ?? '发帖失败', close)
}

/** Returns why the group refuses posts, '' if it accepts them, undefined if the request failed. */
export async function readGroupSettings(
  composer: Composer,
  groupId: Id,
): Promise<string | undefined> {
  composer.postScope = 'group'
  const response = await publishApi.getGroupPostInfo(groupId)
  const { groupInfo, sectionInfo } = response.data ?? {}
  const templates = sectionInfo?.postTypeList ?? []
  // A group without any post type can't be used, even with status '0'. Such an incomplete success
  // is then read as a missing permission.
  if (response.status !== '0' || !groupInfo || !sectionInfo || !templates.length) {
    host.logInfo('getGroupPostInfo-error', response.status)
    return readRefusal(
      response.status === '0' ? { status: StatusCode.NO_DATA_PERMISSION } : response,
    )
  }
  composer.groupInfoData = groupInfo
  composer.groupSectInfoData = sectionInfo
  for (const template of templates) composer.postTypeMap[template.templateId] = template
  composer.isDataLoaded = true
  return ''
}

/** Returns false if the request failed. */
export const loadGroupPostConfig = (composer: Composer, groupId: Id): Promise<boolean> =>
  shareLoad(composer, () => loadGroupSettings(composer, groupId))

async function loadGroupSettings(composer: Composer, groupId: Id): Promise<boolean> {
  const close = pageCloser()
  const refusal = await readGroupSettings(composer, groupId)
  if (refusal) await closeWithMessage(composer, refusal, close)
  // True means that the group has answered, even with a refusal; undefined stands for a failed
  // request and gives false.
  if (refusal !== '') return refusal !== undefined
  const { groupSectInfoData, phase } = composer
  // Masks are requested by the id in `currentSection`, so it must be set before `loadPostMasks`,
  // also while the user is still choosing a type.
  composer.currentSection = { id: groupId }
  if (phase === 'writing') confirmTemplate(composer)
  else if (!composer.isTemplateChosen) {
    setTemplate(composer, tabOf(groupSectInfoData.postTypeList?.[0].templateId ?? ''))
  }
  void loadPostMasks(composer)
  return true
}

/**
 * Does nothing once data has loaded or the post is refused. Type '2' in the URL means a group;
 * otherwise `resourceId` serves as the section if `id` is absent.
 */
export async function retryInitPost(composer: Composer): Promise<void> {
  const { isDataLoaded, refusal, routeQuery: query } = composer
  if (isDataLoaded || refusal) return
  if (query.type === '2') await loadGroupPostConfig(composer, query.id)
  else await loadSectionPostConfig(composer, query.id ?? query.resourceId)
}
