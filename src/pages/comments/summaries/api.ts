/*
 * Groups the requests for AI summaries: reads of the settings and of both summaries, and PUT
 * requests that change the user's votes. The reads take their request from `early`, while the
 * votes build their URL with the `path` tag.
 */
import type { AiConfig, AiSummaryData, Flag, Id } from '../../../core/records'
import { getRequest, putRequest } from '../../../core/requests'
import { early } from '../../../core/requests/earlyRequests'
import { path } from '../../../core/requests/path'

const put = (url: string, data?: object) => putRequest<null>({ url, data })

export const aiSummaryApi = {
  getAiConfig: () => getRequest<AiConfig>(early.aiConfig()),
  getPostSummary: (uuid: Id) => getRequest<AiSummaryData>(early.aiPostSummary(uuid)),
  getCommentSummary: (uuid: Id) => getRequest<AiSummaryData>(early.aiCommentSummary(uuid)),
  /** Status 1 sets the vote, 0 removes it. */
  postLike: (uuid: Id, status: Flag) =>
    put(path`/qzai/app/v1/user/post/summary/${uuid}/like/${String(status)}`),
  // The id and the status are part of the URL; only the optional reason goes into the body.
  postDisLike: (uuid: Id, status: Flag, dislikeReason?: string) =>
    put(path`/qzai/app/v1/user/post/summary/${uuid}/dislike/${String(status)}`, { dislikeReason }),
  commentLike: (uuid: Id, status: Flag) =>
    put(path`/qzai/app/v1/user/comment/summary/${uuid}/like/${String(status)}`),
  commentDisLike: (uuid: Id, status: Flag, dislikeReason?: string) =>
    put(path`/qzai/app/v1/user/comment/summary/${uuid}/dislike/${String(status)}`, {
      dislikeReason,
    }),
}
