/*
 * Bundles the requests for reasons and post tags. The methods only build a URL and pass on the
 * promise of the request helper, so callers check the status themselves.
 */
import type { DeleteReasons, Id, ReportReason } from '../../core/records'
import { getRequest, postRequest } from '../../core/requests'
import { path } from '../../core/requests/path'

export const reasonTagApi = {
  getDeleteReasons: () =>
    getRequest<DeleteReasons>({ url: '/mngapi/app/mng/v1/common/delete/reason' }),
  // The data is the bare array, whereas `getDeleteReasons` wraps its list in an object.
  getReportReasons: () =>
    getRequest<ReportReason[]>({ url: '/qzapi/app/user/v1/denounces/options' }),

  // Typed `unknown`, so a caller must narrow the data before using it.
  getTagList: (postId: Id) =>
    getRequest<unknown>({ url: path`/qzapi/user/v1/posts/${postId}/tag/list` }),
  getPostTagList: (postId: Id) =>
    getRequest<unknown>({ url: path`/mngapi/app/mng/v1/posts/${postId}/tag/list` }),
  postTag: (postId: Id, data: object) =>
    postRequest<unknown>({ url: path`/mngapi/app/mng/v1/posts/${postId}/tag`, data }),
  getPostTagShow: (postId: Id) =>
    getRequest<unknown>({ url: path`/mngapi/app/mng/v1/posts/${postId}/tags` }),
  tagSearch: (postId: Id) =>
    getRequest<unknown>({ url: path`/mngapi/app/mng/v1/posts/${postId}/tag/search` }),
}
