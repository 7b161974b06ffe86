import type {
  AdminDeleteRequest,
  AsyncTask,
  AuditCheckRequest,
  DeleteReasons,
  Id,
  TaskId,
} from '../../../core/records'
import { getRequest, postRequest, putRequest } from '../../../core/requests'

/** Deletions in the review queues. A queue passes one of these names to the deletion page. */
export const auditDeleteApi = {
  themeRejected: (data: AdminDeleteRequest) =>
    postRequest<TaskId>({ url: '/mngapi/app/mng/v2/posts/audit/rejected', data }),
  commentsAuditReject: (data: AdminDeleteRequest) =>
    putRequest<TaskId>({ url: '/mngapi/app/mng/v2/posts/comments/audit/reject', data }),
  bulletFail: (data: AdminDeleteRequest) =>
    putRequest<TaskId>({ url: '/mngapi/app/mng/v2/videos/subtitles/audit/delete', data }),
}

const check = (url: string) => (data: AuditCheckRequest) => postRequest<Id[]>({ url, data })

/** Each request returns those of the given ids that no moderator has handled yet. */
export const auditCheckApi = {
  themeStatusCheck: check('/mngapi/app/mng/v1/post/audit/check'),
  commentStatusCheck: check('/mngapi/app/mng/v1/comment/audit/check'),
  messageStatusCheck: check('/mngapi/app/mng/v1/image/audit/check'),
}

/**
 * Requests that check whether a deletion has succeeded. The service has none for `bulletFail`, the
 * deletion of comments in videos.
 */
export const deletionChecks: { [Name in keyof typeof auditDeleteApi]?: ReturnType<typeof check> } =
  {
    themeRejected: auditCheckApi.themeStatusCheck,
    commentsAuditReject: auditCheckApi.commentStatusCheck,
  }

export const auditTaskApi = {
  getDeleteReason: () => getRequest<DeleteReasons>({ url: '/mngapi/app/mng/v1/comm/deletereason' }),
  getTaskStatus: (taskId: Id) =>
    getRequest<AsyncTask>({ url: '/mngapi/app/mng/v1/async/task/query', params: { taskId } }),
}
