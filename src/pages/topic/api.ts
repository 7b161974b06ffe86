/*
 * Collects the requests of the topic pages. A topic can be loaded by id or by name, and it and its
 * posts take their requests from `early`. Sharing and following build their own.
 */
import type { Flag, Id, PinnedPostList, ShareData, Time, Topic } from '../../core/records'
import { getRequest, postRequest, putRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'
import { path } from '../../core/requests/path'

export interface TopicPostListRequest {
  lastCreationDate: Time
  lastPostId: Id
  size: number
  /**
   * Optional, like topicName, since a topic may be known by only one of the two.
   */
  topicId?: Id
  topicName?: string
}

export const topicApi = {
  getTopicDetailInfoById: (id: Id) => getRequest<Topic>(early.topicById(id)),
  getTopicDetailInfoByName: (name: string) => postRequest<Topic>(early.topicByName(name)),
  getTopicDetailList: (data: TopicPostListRequest) =>
    postRequest<PinnedPostList>(early.topicPosts(data)),
  TopicShare: (topicId: Id) =>
    getRequest<ShareData>({ url: '/qzapi/app/user/v1/share/topic/info', params: { topicId } }),
  // Id and flag both go into the address, so the request has no body.
  follow: (id: Id, flag: Flag) =>
    putRequest({ url: path`/qzapi/app/user/v1/topic/${id}/follow/${flag}`, loginFlag: true }),
}
