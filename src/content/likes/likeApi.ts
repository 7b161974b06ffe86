import type { Flag, Id } from '../../core/records'
import { putRequest } from '../../core/requests'

const loginFlag = true

/** `status` is the state before the change: 0 adds a like, 1 removes it. */
export const likeApi = {
  commentLike: (id: Id, status: Flag) =>
    putRequest<null>({ url: '/qzapi/app/user/v1/comment/like', data: { id, status }, loginFlag }),
  replyLike: (id: Id, status: Flag) =>
    putRequest<null>({ url: '/qzapi/app/user/v1/reply/like', data: { id, status }, loginFlag }),
}
