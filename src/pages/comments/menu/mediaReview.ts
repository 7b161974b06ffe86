import type { ReviewAction } from '../../../content/media/slots'
import { postApi } from '../../../core/api/postApi'
import { showOperationError } from '../../../core/failureToasts'
import { patchTopic, topicUuid } from '../../../core/post'
import type { Id, PostAttachment, PostImage, PostVideo, ReviewStatus } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { type TextKey, text } from '../../../locales'
import { buildDeleteRequest } from '../../moderation'
import { syncFloorResult } from '../floor/floorResult'
import { moderate } from './moderate'

const newStatus: Record<ReviewAction, ReviewStatus> = { approve: 1, transfer: 0, reject: 2 }

type Requests = Record<ReviewAction, (id: Id) => Promise<ResponseEnvelope<unknown>>>

/** Whoever rejects in place gives no reason. */
const request = buildDeleteRequest()
const { reasonIdList, memo } = request

const images: Requests = {
  approve: postApi.imageApprove,
  transfer: postApi.imageTransfer,
  reject: (imageId) => postApi.imageDel(imageId, { reasonIdList, memo, imageId }),
}
const attachments: Requests = {
  approve: postApi.attachApprove,
  transfer: postApi.attachTransfer,
  reject: (id) => postApi.attachDel(id, { ...request, idList: [id] }),
}
const videos: Requests = {
  approve: postApi.videoApprove,
  transfer: postApi.videoTransfer,
  reject: (videoId) => postApi.videoDel(videoId, { reasonIdList, memo, videoId }),
}

const review = (
  requests: Requests,
  rejectQuestion: TextKey,
  action: ReviewAction,
  id: Id,
  apply: (status: ReviewStatus) => void,
) =>
  moderate({
    question: {
      approve: text('detail.sureApprove'),
      transfer: text('detail.transferConfirm'),
      reject: text(rejectQuestion),
    }[action],
    request: () => requests[action](id),
    apply: () => apply(newStatus[action]),
    showError: action === 'reject' ? showOperationError : undefined,
  })

const setStatus = (medium: PostImage | PostAttachment) => (status: ReviewStatus) => {
  medium.status = status
  void syncFloorResult()
}

export const reviewImage = (action: ReviewAction, image: PostImage) =>
  review(images, 'admin.sureRejectImage', action, image.id, setStatus(image))

export const reviewAttachment = (action: ReviewAction, file: PostAttachment) =>
  review(attachments, 'admin.sureRejectAttach', action, file.id, setStatus(file))

export function reviewVideo(action: ReviewAction, video: PostVideo, type: string) {
  const uuid = topicUuid.value
  return review(videos, 'admin.sureRejectVideo', action, video.id, (status) => {
    // The video of a video post is the post.
    if (type === 'videoTopic') patchTopic(uuid, { status })
    else video.status = status
  })
}
