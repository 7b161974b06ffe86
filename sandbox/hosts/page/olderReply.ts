/*
 * Asks for a text in a browser prompt and posts it with the first mask that the service lists for
 * the thread. The text goes to the thread itself, or to a floor if the request names one.
 */
import { hostFetch } from './network'

interface Written {
  maskId?: string
  maskName?: string
}
interface ReplyRequest {
  forumData: { tid: string }
  floorData?: Written & { pid: string }
  cData?: Written & { cid: string }
}

const write = async (path: string, body: object) => {
  const headers = { 'Content-Type': 'application/json' }
  return (await hostFetch(path, { method: 'post', headers, body: JSON.stringify(body) })).data
}

/** Simulates the app's text field for replies. Sends the text, returns the service's response. */
export async function askForReply({ forumData, floorData, cData }: ReplyRequest): Promise<unknown> {
  // With both given, `cData` is the one being answered, while `floorData` still supplies the path
  // below.
  const target = cData ?? floorData
  const content = window.prompt(target ? `回复 @${target.maskName}` : '我想说…')
  // Cancelling and an empty text both end here, before any request is sent.
  if (!content) return null
  const { tid } = forumData
  const masks = await hostFetch(`/qzperson/app/user/v1/posts/${tid}/comments/masks`)
  const [{ maskId }] = (masks.data as { data: { maskId: string }[] }).data
  const common = { maskId, content, mobileType: '', clientType: 4 }
  if (!floorData)
    return write(`/qzapi/app/user/v1/posts/${tid}/comment`, { ...common, postId: tid })
  return write(`/qzapi/app/user/v1/posts/comments/${floorData.pid}/reply`, {
    ...common,
    commentId: floorData.pid,
    toCommentReplyId: cData?.cid,
    toMaskId: target?.maskId,
  })
}
