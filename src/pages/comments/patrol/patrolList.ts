/*
 * Loads the patrol list of comments and replies page by page into the shared comment state. A load
 * computes its page from the stored next page and the number of entries dropped meanwhile, and its
 * response is then appended by `showPatrolPage`. A refresh starts at page 1 and may overtake a
 * running load, whose response is then ignored. Resetting the post or leaving patrol mode also
 * cancels a running load.
 */
import { watch } from 'vue'
import { postApi } from '../../../core/api/postApi'
import {
  isPatrolMode,
  onPostReset,
  setEmojiData,
  commentListState as state,
} from '../../../core/post'
import { loadPageMasks } from '../../../core/post/masks'
import type { CommentRecord, PatrolPage, ReplyRecord } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { showResponseError } from '../../../core/requests/failureToasts'
import { latestOnly } from '../../../core/state/latestOnly'
import { text } from '../../../locales'

type Entry = CommentRecord
/**
 * Entries can share a `commentId`, so the key needs both ids: comment 11 with reply 12 gives "11
 * 12", without a reply "11 ".
 */
const keyOf = ({ commentId, replyId }: Entry) => `${commentId} ${replyId ?? ''}`

const loads = latestOnly()
onPostReset(loads.cancel)
// With `sync`, the load is cancelled at the moment the mode is switched off, before later code can
// fill the state for another list.
watch(isPatrolMode, (isOn) => isOn || loads.cancel(), { flush: 'sync' })

/**
 * Number of comments that were deleted since the last page was loaded. All later ones have moved up
 * by this number, so the next page would skip some.
 */
let deletedCount = 0

export function dropPatrolEntries(isGone: (entry: Entry) => boolean): void {
  const remaining = state.patrolCommentList.filter((entry) => !isGone(entry))
  deletedCount += state.patrolCommentList.length - remaining.length
  state.patrolCommentList = remaining
}

export async function loadPatrolList(
  isRefresh = false,
): Promise<ResponseEnvelope<PatrolPage> | undefined> {
  if (state.isLoadingComment && !isRefresh) return undefined
  const isLatest = loads.start()
  const { uuid, pageParam, patrolCurPage } = state
  // More entries may be dropped while the request runs. Only this many are settled by its
  // response, the rest count for the next load.
  const moved = deletedCount
  // Example: 3 deletions at a page size of 20 give 1 page back, so page 3 is loaded again instead
  // of page 4.
  const pagesBack = Math.ceil(moved / pageParam.pageSize)
  const curPage = isRefresh ? 1 : Math.max(1, patrolCurPage - pagesBack)
  state.isLoadingComment = true
  state.loadingError = ''
  const response = await postApi.getPatrolList(uuid, {
    postId: uuid,
    sortBy: 0,
    pageParam: { curPage, pageSize: pageParam.pageSize },
  })
  if (!isLatest()) return response
  state.isLoadingComment = false
  if (response.status === '0' && response.data) {
    deletedCount -= moved
    if (isRefresh) state.patrolCommentList = []
    showPatrolPage(response.data, curPage, curPage < patrolCurPage)
  } else {
    state.loadingError = text('comment.commentLoadError')
    showResponseError(response)
  }
  return response
}

function showPatrolPage(
  { top, list, page, emojiData }: PatrolPage,
  curPage: number,
  isReloaded: boolean,
): void {
  // A page that is loaded again overlaps with entries on screen, so those are left out.
  const known = new Set(isReloaded ? state.patrolCommentList.map(keyOf) : [])
  const entries = [...(top ?? []), ...(list ?? [])].filter((entry) => !known.has(keyOf(entry)))
  for (const entry of entries) {
    setEmojiData(entry.emojiList)
    // Menus, likes and moderators' actions recognize a reply by this field.
    if (entry.replyId) (entry as Partial<ReplyRecord>).commentReplyId = entry.replyId
  }
  setEmojiData(emojiData)
  void loadPageMasks(entries.map(({ maskId }: CommentRecord) => maskId))
  Object.assign(state, {
    hasPre: false,
    topList: [],
    commentList: [],
    waterList: [],
    patrolCommentList: [...state.patrolCommentList, ...entries],
    patrolHasNext: (Number(page?.totalPages) || 1) > curPage,
    patrolCurPage: curPage + 1,
    listPageInfo: page ?? { ...state.listPageInfo, totalRows: 0 },
  })
}

export const reloadPatrolList = () => loadPatrolList(true)

export function refreshPatrolListIfActive(): void {
  if (isPatrolMode.value) void reloadPatrolList()
}
