import { lookUpComment, lookUpMediaFile, lookUpPost } from '../../../core/api/lookUps'
import { postApi } from '../../../core/api/postApi'
import type { Id } from '../../../core/records'
import { REMOVED, type ReviewStatus } from '../../../core/records/reviewStatus'
import type { ResponseEnvelope } from '../../../core/requests'
import { confirmChange } from '../../../core/requests/confirmChange'
import { buildDeleteRequest } from './choices'
import type { DeleteState } from './deleteState'

interface DeletionTarget {
  name: 'uuid' | 'commentId' | 'replyId' | 'attachId' | 'imageId' | 'videoId' | 'messageBoardId'
  /**
   * Posts, comments and replies. `deleteContentType` in the URL distinguishes them from files,
   * whose URLs also contain the id of their post.
   */
  isCommon?: true
  send: (id: Id, state: DeleteState) => Promise<ResponseEnvelope<null>>
  /** Loads the item, to check whether it was deleted if `send` got no response. */
  look?: (id: Id, state: DeleteState) => Promise<ResponseEnvelope<{ status?: ReviewStatus }>>
}

/** The service expects a list of ids even here, where only one item is deleted. */
const requestFor = (id: Id, state: DeleteState) => ({ ...buildDeleteRequest(state), idList: [id] })

/** Image requests and `videoDel` accept neither penalty points nor a message to the author. */
function briefRequest(state: DeleteState) {
  const { reasonIdList, memo } = buildDeleteRequest(state)
  return { reasonIdList, memo }
}

const isRejection = ({ type }: DeleteState) => type === 'reject'

const targets: DeletionTarget[] = [
  {
    name: 'uuid',
    isCommon: true,
    send: (id, state) => postApi.deletePost(id, buildDeleteRequest(state)),
    look: lookUpPost,
  },
  {
    name: 'commentId',
    isCommon: true,
    send: (id, state) => postApi.deleteComment(id, requestFor(id, state)),
    look: (id) => lookUpComment(id),
  },
  {
    name: 'replyId',
    isCommon: true,
    send: (id, state) => postApi.deleteReply(id, requestFor(id, state)),
    look: (id, { answeredId }) => lookUpComment(answeredId, id),
  },
  {
    name: 'attachId',
    send(id, state) {
      const request = requestFor(id, state)
      return isRejection(state)
        ? postApi.attachDisapprove(id, request)
        : postApi.attachDel(id, request)
    },
    look: (id, { uuid }) => lookUpMediaFile('attachments', id, uuid),
  },
  {
    name: 'imageId',
    send(imageId, state) {
      const request = { ...briefRequest(state), imageId }
      return isRejection(state)
        ? postApi.imageDisapprove(request)
        : postApi.imageDel(imageId, request)
    },
    look: (id, { uuid }) => lookUpMediaFile('images', id, uuid),
  },
  {
    name: 'videoId',
    send: (videoId, state) =>
      isRejection(state)
        ? postApi.videoDisapprove({ ...requestFor(videoId, state), videoId })
        : postApi.videoDel(videoId, { ...briefRequest(state), videoId }),
    look: (id, { uuid }) => lookUpMediaFile('videos', id, uuid),
  },
  {
    name: 'messageBoardId',
    send: (messageBoardId, state) =>
      postApi.messageBoardDel({ ...buildDeleteRequest(state), messageBoardId }),
  },
]

export function sendDeletion(state: DeleteState): Promise<ResponseEnvelope<null>> | undefined {
  const isCommon = state.deleteContentType === 'commonDeleteType'
  const target = targets.find((item) => Boolean(item.isCommon) === isCommon && state[item.name])
  if (!target) return undefined
  const { name, send, look } = target
  // A copy, as the page may show another item before the response comes.
  const snapshot = { ...state }
  const sent = send(snapshot[name], snapshot)
  return look
    ? confirmChange(
        sent,
        () => look(snapshot[name], snapshot),
        ({ status }) => status === REMOVED,
      )
    : sent
}
