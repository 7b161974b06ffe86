/*
 * Keeps the state of one nickname's space: its owner, and paged lists of its posts, comments and
 * message board. `open` sets `maskId` and then requests everything, and the lists read that id for
 * each page. Responses can arrive after the user has moved to another nickname, so the owner and
 * the board's count are set only if the id is still the same. `save` and `restore` carry the state
 * over to a new instance, while `reloadEntry` and `removeFromBoard` update single board entries
 * without loading the list again.
 */
import { computed, ref } from 'vue'
import {
  changeItem,
  type Page,
  type PagedList,
  usePagedList,
} from '../../../components/usePagedList'
import { StatusCode } from '../../../core/env'
import { clearPageFailure, hideNavbarCircleLoading } from '../../../core/page/pageLoading'
import { prefetchPosts } from '../../../core/post/postPreview'
import type {
  Id,
  MaskComment,
  MaskSpaceUser,
  MessageBoardEntry,
  PostCardItem,
  Time,
} from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isUnanswered } from '../../../core/requests/confirmChange'
import { getListLoadStatus } from '../../../core/requests/listResult'
import { maskSpaceApi } from '../api'
import type { BoardTarget } from '../board/boardActions'

export type SpaceTab = 'post' | 'comment' | 'messageBoard'

const PAGE_SIZE = 20
const REPLIES_SHOWN = 2
const MASK_DELETED = '3090001'

const refusals: Record<string, string> = {
  [StatusCode.NO_PERMISSION]: '没有权限，去看看别的吧！',
  [MASK_DELETED]: '昵称不存在或已删除',
}
/**
 * Refusals listed above get a fixed text, whatever message the service sent.
 */
export const errorMessageOf = ({ status, message }: ResponseEnvelope): string =>
  refusals[status] ?? message

/**
 * The services always fill the first page if there are enough entries, but not the later ones. So a
 * short first page ends the list. After that, only an empty page does.
 */
function asPage<T>(
  { data, ...answer }: ResponseEnvelope<T[]>,
  isFirst: boolean,
): ResponseEnvelope<Page<T, T>> {
  if (answer.status !== '0') return answer
  const items = data ?? []
  // 12 items end the list if they are the first page. On a later page, `next` is the 12th item,
  // and the list goes on until a page comes back empty.
  const isLast = !items.length || (isFirst && items.length < PAGE_SIZE)
  return { ...answer, data: { items, next: isLast ? null : items[items.length - 1] } }
}

export function useMaskSpace() {
  const maskId = ref<Id>('')
  const owner = ref<MaskSpaceUser>()
  const failure = ref<ResponseEnvelope>()
  const boardCount = ref(0)

  // Builds a list whose pages continue after `last`, the item that `asPage` returned as `next`. It
  // is null for the first page. The time of that item goes into the request here, and
  // `requestPage` adds its id, because the name of that field differs between the services.
  const listOf = <T>(
    requestPage: (
      page: { maskId: Id; limit: number; lastCreatedTime?: Time },
      last: T | null,
    ) => Promise<ResponseEnvelope<T[]>>,
    timeOf: (item: T) => Time,
  ) =>
    usePagedList(async (last: T | null) => {
      const page = { maskId: maskId.value, limit: PAGE_SIZE }
      const from = last ? { ...page, lastCreatedTime: String(timeOf(last)) } : page
      return asPage(await requestPage(from, last), !last)
    })

  const lists = {
    post: listOf<PostCardItem>(
      async (page, last) => {
        const answer = await maskSpaceApi.getSpacePostsList({
          ...page,
          ...(last && { lastPostId: last.postId }),
        })
        // `page.maskId` is the id from the time of the request. A late response for another
        // nickname must not end the loading sign of the current one.
        if (page.maskId === maskId.value) hideNavbarCircleLoading()
        if (answer.data) prefetchPosts(answer.data)
        return answer
      },
      ({ creationDate }) => creationDate,
    ),
    comment: listOf<MaskComment>(
      (page, last) =>
        maskSpaceApi.getSpaceCommentsList({
          ...page,
          ...(last && { lastCommentId: last.commentId }),
        }),
      ({ createDate }) => createDate,
    ),
    messageBoard: listOf<MessageBoardEntry>(
      async (page, last) => {
        const { data, ...answer } = await maskSpaceApi.getSpaceMessageboardsList({
          ...page,
          ...(last && { lastMessageBoardId: last.commentId }),
        })
        // The total covers the whole board, not just this page.
        if (data && page.maskId === maskId.value) boardCount.value = data.totalCount ?? 0
        // The service sends the emoji data once per response. Each entry gets a reference to it,
        // since the list mixes entries from several responses.
        const entries = data?.list?.map((entry) => ({ ...entry, emojiData: data.emojiData }))
        return { ...answer, data: entries }
      },
      ({ createTime }) => createTime,
    ),
  }

  async function loadOwner(): Promise<void> {
    const requestedId = maskId.value
    const answer = await maskSpaceApi.maskInfo(requestedId)
    // The user has opened another nickname in the meantime, and its own request sets the owner.
    if (requestedId !== maskId.value) return
    hideNavbarCircleLoading()
    // Without a response, the loading view keeps its error: its button reloads the lists too.
    if (!isUnanswered(answer)) clearPageFailure()
    // After a failure, an owner that was loaded before stays in place next to `failure`.
    if (answer.status === '0' && answer.data) {
      owner.value = answer.data
      failure.value = undefined
    } else failure.value = answer
  }

  const tabs = Object.keys(lists) as SpaceTab[]

  const save = () => ({
    maskId: maskId.value,
    owner: owner.value,
    boardCount: boardCount.value,
    post: lists.post.save(),
    comment: lists.comment.save(),
    messageBoard: lists.messageBoard.save(),
  })

  function restore(saved: ReturnType<typeof save>): void {
    // Comes first, because the requests below read the id.
    maskId.value = saved.maskId
    owner.value = saved.owner
    boardCount.value = saved.boardCount
    for (const tab of tabs) {
      // The item types of the lists differ, and TypeScript can't pair `lists[tab]` with
      // `saved[tab]` in a loop.
      const list = lists[tab] as PagedList
      const page = saved[tab]
      // A list without a saved page is loaded from its start.
      if (page) list.restore(page)
      else void list.restart()
    }
    // The restored data may be outdated, such as the number of followers.
    void loadOwner()
  }

  function open(id: Id): void {
    // When the same nickname is opened again, its owner and count stay visible until the new ones
    // arrive.
    if (id !== maskId.value) {
      owner.value = undefined
      boardCount.value = 0
    }
    // Has to be set before the requests start: they read it, and `loadOwner` compares its response
    // with it.
    maskId.value = id
    failure.value = undefined
    void loadOwner()
    for (const tab of tabs) void lists[tab].restart()
  }

  const trouble = computed(() => {
    if (!failure.value) return undefined
    const isDeleted = failure.value.status === MASK_DELETED
    // A deleted nickname gets a kind of its own, other failures the same kinds as failed lists.
    const kind = isDeleted ? 'del' : getListLoadStatus(failure.value)
    return { kind, message: errorMessageOf(failure.value) }
  })

  async function reloadEntry(commentId: Id): Promise<void> {
    const { status, data } = await maskSpaceApi.getLeaveMessageReplyListByLeaveId({
      parentCommentId: commentId,
      limit: REPLIES_SHOWN,
    })
    // Looked up after the request, as the list may have changed while waiting. If the entry is
    // gone, nothing happens.
    const entry = lists.messageBoard.items.value.find((item) => item.commentId === commentId)
    // If no replies are left, the response has no `commentReplyList`: remove the old replies.
    if (status === '0' && data && entry)
      changeItem(lists.messageBoard, entry, { commentReplyList: [], ...data })
  }

  // Changes only the loaded list and sends no request. A target with a `commentReplyId` loses that
  // one reply, otherwise the whole entry goes.
  function removeFromBoard({ commentId, commentReplyId }: BoardTarget): void {
    const { items } = lists.messageBoard
    const entry = items.value.find((item) => item.commentId === commentId)
    // If the entry isn't loaded, `entry` is undefined and the filter keeps all items.
    if (!commentReplyId) items.value = items.value.filter((item) => item !== entry)
    else if (entry) {
      const isOther = (reply: MessageBoardEntry) => reply.commentReplyId !== commentReplyId
      const commentReplyList = entry.commentReplyList?.filter(isOther)
      changeItem(lists.messageBoard, entry, { commentReplyList })
    }
  }

  return {
    maskId,
    owner,
    trouble,
    boardCount,
    lists,
    open,
    save,
    restore,
    loadOwner,
    reloadEntry,
    removeFromBoard,
  }
}

export type MaskSpace = ReturnType<typeof useMaskSpace>
