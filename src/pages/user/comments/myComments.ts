/*
 * Loads the user's comments page by page and, beside them, the records of the names they were
 * written under. maskFilter is read at each request, so after a change the list has to start
 * again, or it would mix names. Authors go into authorCache, where they may arrive after their
 * comments.
 */
import { reactive, ref } from 'vue'
import { usePagedList } from '../../../components/usePagedList'
import type { Id, MaskRecord, MyCommentItem } from '../../../core/records'
import { retryRegistry } from '../../../core/retry/retryRegistry'
import { myCommentApi, spaceHomeApi } from '../api'
import { pageAfter } from '../pageAfter'

/** Id of the name under which the listed comments were written. Empty: all the user's names. */
export const maskFilter = ref('')

export const authorCache = reactive(new Map<Id, MaskRecord>())

export async function loadAuthors(comments: MyCommentItem[]): Promise<void> {
  // Comments often share an author: 20 comments under 2 names ask for 2 ids.
  const maskIds = [...new Set(comments.map(({ authorMaskId }) => authorMaskId))]
  if (!maskIds.length) return
  const { status, data } = await spaceHomeApi.getAuthorByMaskId(maskIds)
  // The retry reads the list when it runs, so it covers all comments loaded by then, not just
  // those of the failed call.
  if (status !== '0') retryRegistry.set('getAuthors', () => loadAuthors(myComments.items.value))
  else for (const author of data ?? []) authorCache.set(author.maskId, author)
}

export const myComments = usePagedList<MyCommentItem, MyCommentItem>(async (last) => {
  const response = await myCommentApi.getReplyList({
    lastCreatedTime: last?.createDate ?? '',
    lastCommentId: last?.commentId ?? '',
    maskId: maskFilter.value,
    limit: 20,
  })
  const page = pageAfter(response)
  // Not awaited, so the comments don't wait for their authors.
  if (page.data) void loadAuthors(page.data.items)
  return page
})
