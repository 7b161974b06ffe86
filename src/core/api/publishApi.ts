/*
 * Covers the steps of publishing: loading what the form offers, checking whether the post may be
 * made, sending it, and building upload URLs. Sections and groups have separate calls for the form
 * data, the check and the sending, so a caller must stay with one family throughout. A check only
 * returns its result; the sending calls don't run it themselves.
 */
import type {
  CirclePosting,
  City,
  EstopCheck,
  Id,
  Mask,
  PostCardItem,
  PostingEntry,
  PublishCirclePost,
  PublishSectionPost,
  Time,
} from '../records'
import { getRequest, postRequest } from '../requests'
import { early } from '../requests/earlyRequests'
import { path } from '../requests/path'

export interface MyPostsRequest {
  lastCreatedTime: Time
  lastPostId: Id
  maskId: Id | null
  limit: number
}

export const publishApi = {
  // `early.myPosts` builds the whole request, so changes to its URL or body belong there.
  getMyPostList: (data: MyPostsRequest) => postRequest<PostCardItem[]>(early.myPosts(data)),

  getSectionPostInfo: () => getRequest<PostingEntry[]>({ url: '/qzapi/app/user/v2/posts/page' }),
  getGroupPostInfo: (groupId: Id) =>
    getRequest<CirclePosting>({ url: '/qzapi/app/user/v1/groups/posts/page', params: { groupId } }),
  getPostCity: (sectionId: Id) =>
    getRequest<{ hot: City[] }>({ url: path`/qzapi/app/user/v1/sections/${sectionId}/city/list` }),
  getPostMasks: (sectionId: Id) =>
    getRequest<Mask[]>({ url: path`/qzperson/app/user/v1/posts/${sectionId}/masks` }),

  // The section id goes out twice, in the URL and among the `params`.
  sectionPostCheck: (sectionId: Id, maskId: Id) =>
    getRequest<EstopCheck>({
      url: path`/qzapi/app/user/v1/posts/estop/precheck/${sectionId}`,
      params: { sectionId, maskId },
    }),
  // Here the URL holds the group, so the section is sent only in `params`.
  groupPostCheck: (groupId: Id, sectionId: Id, maskId: Id) =>
    getRequest<EstopCheck>({
      url: path`/qzapi/app/user/v1/groups/${groupId}/posts/estop/precheck`,
      params: { maskId, sectionId },
    }),
  // Like `sectionPost`, it resolves with an object that holds a `url`.
  groupPost: (data: PublishCirclePost) =>
    postRequest<{ url: string }>({ url: '/qzapi/app/user/v1/groups/posts', data }),
  sectionPost: (data: PublishSectionPost) =>
    postRequest<{ url: string }>({ url: '/qzapi/app/user/v1/posts', data }),

  /** These two send no request: they only return the URL for uploading a file. */
  getPostImgUpload: (sectionId: Id) => path`/qzapi/app/user/v1/images/${sectionId}/upload`,
  getPostAttachUpload: (sectionId: Id) =>
    path`/qzmedia/app/user/v1/attachments/${sectionId}/upload`,
}
