import type { CommentText, Id, ReplyRecord } from '../../../core/records'
import { isCreatedSince } from '../../../core/requests/confirmChange'
import { CHANGE_CHECK_DELAY } from '../../../core/retry/retryDelays'
import { serviceTime } from '../../../core/state/serviceClock'
import { sessionEntries } from '../../../core/state/sessionEntries'
import { contentWords } from '../../../core/text/contentWords'
import { parseJsonSafe } from '../../../core/text/markupText'
import { commentApi } from '../api'
import type { OutgoingReply } from './replyRequests'

const plain = (content: string) => contentWords(content).replace(/\s/g, '')
const countFiles = (attachments?: string | null) =>
  parseJsonSafe<unknown[]>(attachments ?? '')?.length ?? 0

const kept = sessionEntries<number>('unanswered-comments')
/** Times at which comments were sent without getting a response. They may have been published. */
const unanswered = new Map(kept.read())
/** If a user sends the same text twice, the search for the second comment skips the first. */
const publishedIds = new Set<string>()

export const keyOf = ({ postId, target, maskId, text, images }: OutgoingReply) => {
  const pictures = images.map(({ uploadRes }) => uploadRes?.id)
  const { commentId, commentReplyId } = (target ?? {}) as Partial<ReplyRecord>
  return JSON.stringify([postId, commentId, commentReplyId, maskId, text, pictures])
}

function setUnanswered(key: string, sentAt?: number): void {
  if (sentAt) unanswered.set(key, sentAt)
  else unanswered.delete(key)
  kept.write([...unanswered])
}

/**
 * Stores when a comment is sent. Call this before sending, as the phone may discard the page before
 * the response comes. If the service rejects the comment, call the returned function to undo this.
 */
export function noteSending(outgoing: OutgoingReply): () => void {
  const key = keyOf(outgoing)
  const earlier = unanswered.get(key)
  setUnanswered(key, earlier ?? serviceTime())
  return () => setUnanswered(key, earlier)
}

export function notePublishedReply(outgoing: OutgoingReply, id: Id): void {
  setUnanswered(keyOf(outgoing))
  publishedIds.add(String(id))
}

async function listRecent({ postId, target, maskId }: OutgoingReply) {
  const maskIds = [maskId]
  if (!target) {
    const page = { isNext: 0, pageSize: 20 } as const
    const { status, data } = await commentApi.getCommentListPin({
      postId,
      page,
      sortBy: 1,
      maskIds,
    })
    return { status, texts: data?.list?.map((text) => ({ id: text.commentId, text })) }
  }
  const { commentId } = target
  const page = { isNext: 0, pageSize: 200 } as const
  const { status, data } = await commentApi.getCommentReplyListApi({ commentId, page, maskIds })
  const { top, list } = data?.commentReplyList ?? {}
  const replies = [...(top ?? []), ...(list ?? [])]
  return { status, texts: replies.map((text) => ({ id: text.commentReplyId, text })) }
}

/**
 * Checks whether an earlier request without a response has published this text. Resolves with its
 * id, with undefined if it was not published, or with 'unknown' if the check failed.
 */
export async function findPublishedReply(
  outgoing: OutgoingReply,
): Promise<Id | 'unknown' | undefined> {
  const sentAt = unanswered.get(keyOf(outgoing))
  if (sentAt === undefined) return undefined
  const isSent = ({ createTime, content, attachments }: CommentText) =>
    isCreatedSince(sentAt, createTime) &&
    plain(content).endsWith(plain(outgoing.text)) &&
    countFiles(attachments) === outgoing.images.length
  for (let checksLeft = 2; ; ) {
    const { status, texts } = await listRecent(outgoing)
    if (status !== '0') return 'unknown'
    const found = texts?.find(({ id, text }) => !publishedIds.has(String(id)) && isSent(text))
    if (found || --checksLeft === 0) return found?.id
    // After a timeout, a slow service may still be publishing the comment.
    await new Promise((resolve) => window.setTimeout(resolve, CHANGE_CHECK_DELAY))
  }
}
