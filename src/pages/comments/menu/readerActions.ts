/*
 * Lets readers report a comment or reply, ask for its deletion, or see only its author's comments.
 * Inside an iframe, the first two just send a message to the top window. Elsewhere they open a
 * page and wait for it.
 */
import { postToTopWindow } from '../../../core/host/topWindow'
import {
  openReportPage,
  openResultPage,
  toastPageResult,
} from '../../../core/navigation/resultPages'
import { isLookOnlyAuthor, topicUuid } from '../../../core/post'
import { withSavedDetail } from '../../../core/post/savedState'
import { inIframe } from '../../../core/user/user'
import { text } from '../../../locales'
import { filterComments } from '../filterComments'
import { loadFloorReplies } from '../floor/floorReplies'
import { isFloorPage } from '../floor/state'
import { refreshComment } from '../singleComment'
import type { CommentOrReply } from './menuState'
import { replyIdOf } from './shownRecord'

function openDialogOfPcSite(type: 'denounce' | 'applydel', record: CommentOrReply): void {
  const { commentId } = record
  const replyId = replyIdOf(record)
  // Unlike `targetOf`, which names either the reply or the comment, this message contains
  // `commentId` in both cases and tells them apart by `from`.
  const of = replyId ? { replyId, from: 'reply' } : { from: 'comment' }
  const params = { uuid: topicUuid.value, commentId, ...of }
  postToTopWindow({ key: 'dialog', data: { type, params } })
}

function targetOf(record: CommentOrReply) {
  const replyId = replyIdOf(record)
  return replyId ? { replyId } : { commentId: record.commentId }
}

/**
 * Stores the post while another page is open, as the phone may discard this one. The page with all
 * replies of a comment needs no second copy: the post was stored when that page opened.
 */
const openAbovePost = <T>(open: () => Promise<T>) =>
  isFloorPage.value ? open() : withSavedDetail(open)

export async function reportComment(record: CommentOrReply): Promise<void> {
  if (inIframe) openDialogOfPcSite('denounce', record)
  else await openAbovePost(() => openReportPage(targetOf(record)))
}

export async function applyCommentDeletion(record: CommentOrReply): Promise<void> {
  if (inIframe) {
    openDialogOfPcSite('applydel', record)
    return
  }
  const result = await openAbovePost(() => openResultPage('/applyDelPage', targetOf(record)))
  // Outside the floor page one comment is reloaded. For a reply that is its parent, as a reply's
  // `commentId` names the comment it belongs to.
  toastPageResult(result, text('detail.applyDelSuccessTip'), () =>
    isFloorPage.value ? loadFloorReplies(true) : refreshComment(record.commentId),
  )
}

export async function toggleLookOnlyCommentAuthor({ maskId }: CommentOrReply): Promise<void> {
  // An empty list of mask ids lifts the filter.
  await filterComments(isLookOnlyAuthor.value ? [] : [maskId])
}
