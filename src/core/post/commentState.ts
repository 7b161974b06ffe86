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
  /** Post whose comments the lists hold. */
  uuid: '',
  /** Only these masks' comments; empty for everybody's. */
  maskIds: [] as Id[],
  maskStringsIds: [] as Id[],
  /** `isNext` is the direction of the last load: 0 down, 1 up. */
  pageParam: firstPage(),
  /** More comments below the last one, and above the first one. */
  hasNext: true,
  hasPre: false,
  hasWaterNext: false,
  hasWaterPre: false,
  loadingError: '',
  listPageInfo: { totalRows: 0 },
  commentParams: {} as Record<string, unknown>,
  /** The comment that the address names, until the list has been opened there. */
  commentId: '' as Id,
  commentList: [] as CommentRecord[],
  topList: [] as CommentRecord[],
  /** Folded comments. */
  waterList: [] as CommentRecord[],
  spamCount: 0,
  showWaterList: false,
  /** Nothing has come yet since the lists were started. */
  isFirstLoading: true,
  isLoadingComment: false,
  /** A jump to the start or the end is under way. */
  isFullLoading: false,
  /** The list is loaded anew under its header, as after a change of order. */
  topLoading: false,
  /** Set while the page scrolls by itself. */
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

/** The list has gone to one comment since the page opened: the older app then keeps the place. */
export const commentScrollMemoryEnabled = ref(false)

/** What the reader sees, in order. */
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

/** The list was opened in its middle: what stands before it, the post too, is not its beginning. */
export const hasEarlierComments = computed(
  () => commentListState.hasPre || commentListState.hasWaterPre,
)

/** Whether the activity that a post hosts knows the reader; the activity says so. */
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

/** The comment whose floor is open, with the replies loaded there. */
export const floorComment = ref<CommentRecord | null>(null)
