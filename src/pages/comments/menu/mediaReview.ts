/*
 * Lets moderators approve an image, attachment or video of a post, reject it or send it back to
 * review. One table per kind holds its requests and texts, and `review` works with whichever table
 * it gets. A rejection may lead to the page that asks for a reason; otherwise `moderate` asks for
 * confirmation and sends the request. Both ways share one `apply`, which passes the new status to
 * a setter from the caller.
 */
import { mediaSlots, type ReviewAction } from '../../../content/mediaSlots'
import { lookUpMediaFile } from '../../../core/api/lookUps'
import { postApi } from '../../../core/api/postApi'
import { openDeletePage, toastPageResult } from '../../../core/navigation/resultPages'
import { patchTopic, topic, topicUuid } from '../../../core/post'
import type { Id, PostAttachment, PostImage, PostVideo, ReviewStatus } from '../../../core/records'
import { PUBLISHED, REMOVED, WAITS_FOR_REVIEW } from '../../../core/records/reviewStatus'
import type { ResponseEnvelope } from '../../../core/requests'
import { type TextKey, text } from '../../../locales'
import { buildDeleteRequest } from '../../moderation'
import { syncFloorResult } from '../floor/floorResult'
import { moderate } from './moderate'

const newStatus: Record<ReviewAction, ReviewStatus> = {
  approve: PUBLISHED,
  transfer: WAITS_FOR_REVIEW,
  reject: REMOVED,
}

interface MediaKind {
  requests: Record<ReviewAction, (id: Id) => Promise<ResponseEnvelope<unknown>>>
  list: 'images' | 'attachments' | 'videos'
  question: TextKey
  /** Name of the query parameter for the id, on the page that asks moderators for a reason. */
  idName: string
}

/**
 * Built once, when the module loads, and shared by the rejections that ask for no reason.
 * Attachments send the whole object, images and videos only two of its fields.
 */
const requestWithoutReason = buildDeleteRequest()
const { reasonIdList, memo } = requestWithoutReason

const images: MediaKind = {
  requests: {
    approve: postApi.imageApprove,
    transfer: postApi.imageTransfer,
    reject: (imageId) => postApi.imageDel(imageId, { reasonIdList, memo, imageId }),
  },
  list: 'images',
  question: 'admin.sureRejectImage',
  idName: 'imageId',
}
const attachments: MediaKind = {
  requests: {
    approve: postApi.attachApprove,
    transfer: postApi.attachTransfer,
    reject: (id) => postApi.attachDel(id, { ...requestWithoutReason, idList: [id] }),
  },
  list: 'attachments',
  question: 'admin.sureRejectAttach',
  idName: 'attachId',
}
const videos: MediaKind = {
  requests: {
    approve: postApi.videoApprove,
    transfer: postApi.videoTransfer,
    reject: (videoId) => postApi.videoDel(videoId, { reasonIdList, memo, videoId }),
  },
  list: 'videos',
  question: 'admin.sureRejectVideo',
  idName: 'videoId',
}

async function review(
  { requests, list, question, idName }: MediaKind,
  action: ReviewAction,
  { id, status }: { id: Id; status?: ReviewStatus },
  setStatus: (status: ReviewStatus) => void,
): Promise<void> {
  const apply = () => setStatus(newStatus[action])
  if (action === 'reject' && mediaSlots.asksReasons) {
    // Only a medium that still waits for review is opened as a rejection. For a published one
    // `type` stays empty.
    const type = status === WAITS_FOR_REVIEW ? 'reject' : ''
    const query = { [idName]: id, type, uuid: topicUuid.value }
    toastPageResult(await openDeletePage(query), '', apply)
    return
  }
  const questions = {
    approve: text('detail.sureApprove'),
    transfer: text('detail.transferConfirm'),
    reject: text(question),
  }
  await moderate({
    question: questions[action],
    send: () => requests[action](id),
    reload: () => lookUpMediaFile(list, id, topicUuid.value),
    // Compares with the target of the action: after `transfer`, for example, the reloaded medium
    // must have the status WAITS_FOR_REVIEW.
    isChanged: (medium) => medium.status === newStatus[action],
    apply,
  })
}

/**
 * Changes the given object itself, so callers must pass the medium that the page shows, not a
 * copy.
 */
const setStatusOf = (medium: PostImage | PostAttachment) => (status: ReviewStatus) => {
  medium.status = status
  void syncFloorResult()
}

export const reviewImage = (action: ReviewAction, image: PostImage) =>
  review(images, action, image, setStatusOf(image))

export const reviewAttachment = (action: ReviewAction, file: PostAttachment) =>
  review(attachments, action, file, setStatusOf(file))

export function reviewVideo(action: ReviewAction, video: PostVideo, type: string) {
  // Read before the moderator is asked, so that the later patch names the post that was reviewed,
  // even if another one is open by then.
  const uuid = topicUuid.value
  // In a video post, the status of the video is that of the post.
  const isPost = type === 'videoTopic'
  const { id, status } = isPost ? { id: video.id, status: topic.value?.status } : video
  return review(videos, action, { id, status }, (changed) => {
    if (isPost) patchTopic(uuid, { status: changed })
    else video.status = changed
  })
}
