/*
 * Lists the user's drafts and opens one for editing if the user may still write under its name.
 * Each page that loads also starts a request for the user's current names, which `openDraft`
 * awaits when the names known so far do not include the draft's. After the editor was opened, the
 * list is refreshed.
 */
import { ref } from 'vue'
import { host } from '#host'
import { nicknameApi } from '../../../core/api/nicknameApi'
import { navigateTo } from '../../../core/navigation'
import { samePageCheck } from '../../../core/page/samePageCheck'
import type { Id, Time } from '../../../core/records'
import { ANY_MASK } from '../../../core/user/ownDrafts'
import { createDraftRecords } from '../../../core/user/recordStore'
import { createRecordList } from './recordList'

export interface DraftSummary {
  uuid: Id
  title?: string
  lastUpdate?: Time
  imagePath?: string
  /** "1" for a video post. */
  isVideo?: string
  maskId?: Id
  topics?: string[]
}

const maskIds = ref<Id[]>([])
let masksLoaded: Promise<void> | undefined
/**
 * Skips missing masks, such as an absent `realname`, and turns ids into strings, so that 7 and "7"
 * match in `canEditDraft`.
 */
const idsOf = (masks: unknown[]) =>
  masks.filter(Boolean).map((mask) => String((mask as { maskId?: Id }).maskId))

async function loadMasks(): Promise<void> {
  const { status, data } = await nicknameApi.getMyMaskList()
  // A failed request keeps the ids known so far.
  if (String(status) !== '0' || !data) return
  const { realname, nicknames, organizations } = data
  maskIds.value = idsOf([realname, ...(nicknames ?? []), ...(organizations ?? [])])
}

export const drafts = createRecordList<DraftSummary>({
  store: createDraftRecords<DraftSummary>(),
  idField: 'uuid',
  logTag: '草稿箱列表',
  columns: ['uuid', 'title', 'lastUpdate', 'imagePath', 'isVideo', 'maskId'],
  onPage(maskList) {
    // The names that come with the records serve until `loadMasks` replaces them, and remain in
    // use if it fails.
    if (!maskIds.value.length) maskIds.value = idsOf(maskList)
    masksLoaded = loadMasks()
  },
})

const canEditDraft = ({ maskId }: DraftSummary) =>
  maskId === ANY_MASK || maskIds.value.includes(String(maskId))

export async function openDraft(draft: DraftSummary): Promise<void> {
  const isStillHere = samePageCheck()
  // Right after opening the page, the list of names that the user may write under is still loading.
  if (!canEditDraft(draft)) await masksLoaded
  // The wait may have been long: without this check, the toast or the editor could appear over
  // another page.
  if (!isStillHere()) return
  // Checked again because `loadMasks` may have added the name during the wait.
  if (!canEditDraft(draft)) {
    host.showToastMessage({ message: '该帖暂不支持编辑' })
    return
  }
  const url = `/post?draftsId=${encodeURIComponent(draft.uuid)}`
  await navigateTo({ url, packageName: 'space', callback: true })
  void drafts.refresh()
}
