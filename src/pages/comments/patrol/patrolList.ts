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
const nameOf = ({ commentId, replyId }: Entry) => `${commentId} ${replyId ?? ''}`

const loads = latestOnly()
onPostReset(loads.cancel)
watch(isPatrolMode, (isOn) => isOn || loads.cancel(), { flush: 'sync' })

/** Entries taken away since the last page came: by as many all later ones have moved up. */
let takenAway = 0

export function dropPatrolEntries(isGone: (entry: Entry) => boolean): void {
  const left = state.patrolCommentList.filter((entry) => !isGone(entry))
  takenAway += state.patrolCommentList.length - left.length
  state.patrolCommentList = left
}

/** The moderators' list of everything that was written under a post, page by page. */
export async function loadPatrolList(
  isRefresh = false,
): Promise<ResponseEnvelope<PatrolPage> | undefined> {
  if (state.isLoadingComment && !isRefresh) return undefined
  const isLatest = loads.start()
  const { uuid, pageParam, patrolCurPage } = state
  const moved = takenAway
  const pagesBack = Math.ceil(moved / pageParam.pageSize)
  const curPage = isRefresh ? 1 : Math.max(1, patrolCurPage - pagesBack)
  state.isLoadingComment = true
  state.loadingError = ''
  const answer = await postApi.getPatrolList(uuid, {
    postId: uuid,
    sortBy: 0,
    pageParam: { curPage, pageSize: pageParam.pageSize },
  })
  if (!isLatest()) return answer
  state.isLoadingComment = false
  if (answer.status === '0' && answer.data) {
    takenAway -= moved
    if (isRefresh) state.patrolCommentList = []
    showPatrolPage(answer.data, curPage, curPage < patrolCurPage)
  } else {
    state.loadingError = text('comment.commentLoadError')
    showResponseError(answer)
  }
  return answer
}

function showPatrolPage(
  { top, list, page, emojiData }: PatrolPage,
  curPage: number,
  isAgain: boolean,
): void {
  const known = new Set(isAgain ? state.patrolCommentList.map(nameOf) : [])
  const entries = [...(top ?? []), ...(list ?? [])].filter((entry) => !known.has(nameOf(entry)))
  for (const entry of entries) {
    setEmojiData(entry.emojiList)
    // Menus, likes and moderators' actions know a reply by this field.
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

/** After something was deleted elsewhere while the list is in sight. */
export function refreshPatrolListIfActive(): void {
  if (isPatrolMode.value) void reloadPatrolList()
}
