/*
 * Requests for a group: reading its details, posts and share data, and joining or leaving it.
 * Details and posts take their URLs from `early`, so a change to those belongs there.
 */
import type { Group, Id, PostCardItem, ShareData, Time } from '../../core/records'
import { getRequest, postRequest, putRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'

/**
 * The three `last…` fields name the last loaded post. `groupPostsRequest` sends them as empty
 * strings while no post is loaded.
 */
export interface GroupPostListRequest {
  lastPostTime: Time
  lastReplyTime: Time
  lastPostId: Id
  limit: number
  groupId: Id
  categoryId: Id
  orderBy: string
}

export const groupApi = {
  getGroupInfo: (groupId: Id) => getRequest<Group>(early.group(groupId)),
  getGroupDetailList: (data: GroupPostListRequest) =>
    postRequest<PostCardItem[]>(early.groupPosts(data)),
  groupShare: (groupId: Id) =>
    getRequest<ShareData>({ url: '/qzapi/app/user/v1/share/group/info', params: { groupId } }),
  joinCircle: (data: { groupId: Id }) =>
    putRequest({ url: '/qzapi/app/user/v1/groups/join', data, loginFlag: true }),
  exitCircle: (data: { groupId: Id }) =>
    putRequest({ url: '/qzapi/app/user/v1/groups/exit', data, loginFlag: true }),
}
