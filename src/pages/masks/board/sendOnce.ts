import type { Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { isCreatedSince, isUnanswered } from '../../../core/requests/confirmChange'
import { toServiceTime } from '../../../core/state/serviceClock'
import { sessionEntries } from '../../../core/state/sessionEntries'
import { maskSpaceApi } from '../api'
import type { BoardTarget } from './boardActions'
import { boardTextHtml } from './boardText'

export interface Outgoing {
  /** Nothing: a new entry. */
  target: BoardTarget | null
  maskSpaceId: Id
  maskId: Id
  content: string
}

const kept = sessionEntries<number>('unanswered-board-texts')
/** When texts were sent that the service has not answered. It may have published them. */
const unanswered = new Map(kept.read())
function setUnanswered(key: string, sentAt?: number): void {
  if (sentAt) unanswered.set(key, sentAt)
  else unanswered.delete(key)
  kept.write([...unanswered])
}
/** When texts went out that are known to stand there; somebody may well write the same twice. */
const answered: { key: string; sentAt: number }[] = []

const plain = (content: string) =>
  new DOMParser()
    .parseFromString(boardTextHtml(content), 'text/html')
    .body.textContent?.replace(/\s/g, '') ?? ''

async function listTexts({ target, maskSpaceId }: Outgoing) {
  if (!target) {
    const page = { maskId: maskSpaceId, limit: 20 }
    const { data, ...answer } = await maskSpaceApi.getSpaceMessageboardsList(page)
    return { answer, texts: data?.list ?? [] }
  }
  const page = { parentCommentId: target.commentId, limit: 200 }
  const { data, ...answer } = await maskSpaceApi.getLeaveMessageReplyListByLeaveId(page)
  return { answer, texts: data?.commentReplyList ?? [] }
}

/** Nothing when the text is not there; a failure when the service does not say. */
async function findStanding(outgoing: Outgoing, key: string, sentAt: number) {
  const { answer, texts } = await listTexts(outgoing)
  const standing = texts.filter(
    ({ maskId, createTime, content }) =>
      maskId === outgoing.maskId &&
      isCreatedSince(sentAt, createTime) &&
      plain(content) === plain(outgoing.content),
  )
  const known = answered.filter(
    (text) => text.key === key && isCreatedSince(sentAt, toServiceTime(text.sentAt)),
  )
  return answer.status !== '0' || standing.length > known.length ? answer : undefined
}

/** A text whose answer got lost may stand on the board already: nobody shall write it twice. */
export async function sendOnce(
  outgoing: Outgoing,
  post: (outgoing: Outgoing) => Promise<ResponseEnvelope>,
): Promise<ResponseEnvelope> {
  const key = JSON.stringify(outgoing)
  const earlier = unanswered.get(key)
  const sentAt = earlier ?? Date.now()
  // Before sending: the phone may drop the page before the response comes.
  setUnanswered(key, sentAt)
  let answer = (earlier && (await findStanding(outgoing, key, earlier))) || (await post(outgoing))
  if (isUnanswered(answer)) {
    // Nobody shall hear of a failure where there was none.
    const found = await findStanding(outgoing, key, sentAt)
    if (found?.status === '0') answer = found
    else return answer
  }
  if (answer.status === '0') answered.push({ key, sentAt })
  setUnanswered(key, answer.status === '0' ? undefined : earlier)
  return answer
}
