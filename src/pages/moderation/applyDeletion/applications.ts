import { postApi } from '../../../core/api/postApi'
import { getQueryText, type Query } from '../../../core/page/url'
import type { Id } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'

type Send = (id: Id, reason: string) => Promise<ResponseEnvelope<null>>

/**
 * Requests by the URL parameter with the item's id. The URL of a comment or reply can also contain
 * the id of its post, so the first parameter found in this order counts.
 */
const targets: [name: string, send: Send][] = [
  [
    'messageBoardId',
    (messageBoardId, reason) => postApi.applyDeleteMessageBoard({ messageBoardId, reason }),
  ],
  ['replyId', (replyId, reason) => postApi.applyDeleteReply({ replyId, reason })],
  ['commentId', (commentId, reason) => postApi.applyDeleteComment({ commentId, reason })],
  ['uuid', (postId, reason) => postApi.applyDeletePost({ postId, reason })],
]

export function sendApplication(query: Query, reason: string) {
  for (const [name, send] of targets) {
    const id = getQueryText(name, query)
    if (id) return send(id, reason)
  }
  return undefined
}
