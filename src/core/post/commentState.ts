import { computed, reactive, ref } from 'vue'
import type { CommentPageCursor, CommentRecord, CommentSort, Id } from '../records'
import { isActivityThird, isPatrolMode, onPostReset } from './screen'

const firstPage = (): CommentPageCursor => ({
  isNext: 0,
  pageSize: 20,
  firstCreationDate: '',
  lastCreationDate: '',
})

const emptyLists = () => ({
  /** The post that the comments belong to. */
  uuid: '',
  /** Filter: only comments written under these names (masks). Empty: no filter. */
  maskIds: [] as Id[],
  maskStringsIds: [] as Id[],
  /** `isNext` is the direction of the last request. 0: down; 1: up. */
  pageParam: firstPage(),
  /** More comments exist below the last one (`Next`) or above the first one (`Pre`). */
  hasNext: true,
  hasPre: false,
  hasWaterNext: false,
  hasWaterPre: false,
  loadingError: '',
  listPageInfo: { totalRows: 0 },
  commentParams: {} as Record<string, unknown>,
  /** Id of a comment to scroll to, such as one in the URL. Cleared when the comment has loaded. */
  commentId: '' as Id,
  commentList: [] as CommentRecord[],
  topList: [] as CommentRecord[],
  /** Comments that the spam filter has collapsed. */
  waterList: [] as CommentRecord[],
  spamCount: 0,
  showWaterList: false,
  /** True until the first request after a reset has finished. */
  isFirstLoading: true,
  isLoadingComment: false,
  /** True while a jump to the start or the end of the list is loading. */
  isFullLoading: false,
  /** True while the list reloads below its header, after a change of the order or the filter. */
  topLoading: false,
  /** True during a jump to the end of the list: its scrolling must not load more comments. */
  scrollNotAllowRequest: false,
  patrolCurPage: 1,
  patrolHasNext: true,
  patrolCommentList: [] as CommentRecord[],
})

export const commentListState = reactive({
  ...emptyLists(),
  sortBy: null as CommentSort | null,
})
export type CommentListState = typeof commentListState

onPostReset(() => {
  Object.assign(commentListState, emptyLists())
})

/** True after a jump to a comment. Pages for older apps store the reading position only then. */
export const commentScrollMemoryEnabled = ref(false)

export const visibleCommentList = computed(() =>
  isPatrolMode.value
    ? commentListState.patrolCommentList
    : commentListState.topList.concat(commentListState.commentList),
)
export const allCommentList = computed(() =>
  isPatrolMode.value
    ? commentListState.patrolCommentList
    : visibleCommentList.value.concat(commentListState.waterList),
)

export const hasEarlierComments = computed(
  () => commentListState.hasPre || commentListState.hasWaterPre,
)

/** False if the activity in the post reports that the user is not signed in. */
export const isActivityLogin = ref(true)
export const commentsHiddenForGuest = computed(
  () => Boolean(isActivityThird.value) && !isActivityLogin.value,
)

export function replaceComment(commentId: Id, comment: CommentRecord): void {
  const { patrolCommentList, topList, commentList, waterList } = commentListState
  const lists = isPatrolMode.value ? [patrolCommentList] : [topList, commentList, waterList]
  for (const list of lists) {
    const place = list.findIndex((item) => item.commentId === commentId)
    if (place < 0) continue
    list.splice(place, 1, comment)
    return
  }
}

/** The comment that is open on a page of its own, with the replies loaded so far. */
export const floorComment = ref<CommentRecord | null>(null)
