import type { Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isCreatedSince, isUnanswered } from '../../../core/requests/confirmChange'
import { serviceTime } from '../../../core/state/serviceClock'
import { sessionEntries } from '../../../core/state/sessionEntries'
import { maskSpaceApi } from '../api'
import type { BoardTarget } from './boardActions'
import { boardTextHtml } from './boardText'

export interface OutgoingBoardText {
  /** Text to reply to. null: a new entry. */
  target: BoardTarget | null
  maskSpaceId: Id
  maskId: Id
  content: string
}

const storage = sessionEntries<number>('unanswered-board-texts')
/** Send times of texts whose request got no response. They may be published all the same. */
const unanswered = new Map(storage.read())
function setUnanswered(key: string, sentAt?: number): void {
  if (sentAt) unanswered.set(key, sentAt)
  else unanswered.delete(key)
  storage.write([...unanswered])
}
/** Texts known to be published, to distinguish them from a later text with the same content. */
const published: { key: string; sentAt: number }[] = []

const plainText = (content: string) =>
  new DOMParser()
    .parseFromString(boardTextHtml(content), 'text/html')
    .body.textContent?.replace(/\s/g, '') ?? ''

async function listTexts({ target, maskSpaceId }: OutgoingBoardText) {
  if (!target) {
    const page = { maskId: maskSpaceId, limit: 20 }
    const { data, ...answer } = await maskSpaceApi.getSpaceMessageboardsList(page)
    return { answer, texts: data?.list ?? [] }
  }
  const page = { parentCommentId: target.commentId, limit: 200 }
  const { data, ...answer } = await maskSpaceApi.getLeaveMessageReplyListByLeaveId(page)
  return { answer, texts: data?.commentReplyList ?? [] }
}

/**
 * Returns undefined if the text is not on the board, and can be sent again. If the board doesn't
 * load, this is unknown, and the failed response is returned.
 */
async function findPublished(outgoing: OutgoingBoardText, key: string, sentAt: number) {
  const { answer, texts } = await listTexts(outgoing)
  const matches = texts.filter(
    ({ maskId, createTime, content }) =>
      maskId === outgoing.maskId &&
      isCreatedSince(sentAt, createTime) &&
      plainText(content) === plainText(outgoing.content),
  )
  const olderMatches = published.filter(
    (text) => text.key === key && isCreatedSince(sentAt, text.sentAt),
  )
  return answer.status !== '0' || matches.length > olderMatches.length ? answer : undefined
}

/** Avoids duplicates: after a request without response, first looks for the text on the board. */
export async function sendOnce(
  outgoing: OutgoingBoardText,
  post: (outgoing: OutgoingBoardText) => Promise<ResponseEnvelope>,
): Promise<ResponseEnvelope> {
  const key = JSON.stringify(outgoing)
  const earlier = unanswered.get(key)
  const sentAt = earlier ?? serviceTime()
  // Store it before sending: the phone may discard the page before the response arrives.
  setUnanswered(key, sentAt)
  let answer = (earlier && (await findPublished(outgoing, key, earlier))) || (await post(outgoing))
  if (isUnanswered(answer)) {
    const found = await findPublished(outgoing, key, sentAt)
    if (found?.status === '0') answer = found
    else return answer
  }
  if (answer.status === '0') published.push({ key, sentAt })
  setUnanswered(key, answer.status === '0' ? undefined : earlier)
  return answer
}
