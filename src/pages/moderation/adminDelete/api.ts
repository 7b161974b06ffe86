import type {
  AdminDeleteRequest,
  AsyncTask,
  DeleteReasons,
  Id,
  TaskId,
} from '../../../core/records'
import { getRequest, postRequest, putRequest } from '../../../core/requests'

/** Deletions from the review queues, by the names with which these open the page. */
export const auditDeleteApi = {
  themeRejected: (data: AdminDeleteRequest) =>
    postRequest<TaskId>({ url: '/mngapi/app/mng/v2/posts/audit/rejected', data }),
  commentsAuditReject: (data: AdminDeleteRequest) =>
    putRequest<TaskId>({ url: '/mngapi/app/mng/v2/posts/comments/audit/reject', data }),
  bulletFail: (data: AdminDeleteRequest) =>
    putRequest<TaskId>({ url: '/mngapi/app/mng/v2/videos/subtitles/audit/delete', data }),
}

export const auditTaskApi = {
  getDeleteReason: () => getRequest<DeleteReasons>({ url: '/mngapi/app/mng/v1/comm/deletereason' }),
  getTaskStatus: (taskId: Id) =>
    getRequest<AsyncTask>({ url: '/mngapi/app/mng/v1/async/task/query', params: { taskId } }),
}
