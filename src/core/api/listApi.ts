/*
 * Loads the lists of sections, posts and videos. Some requests are described completely by
 * `early`; others define their address and parameters here and take just the `preKey` from there.
 * Longer lists are read in steps: the caller passes values of the last item it has, such as its id
 * or time, to get the items that follow.
 */
import type {
  HeadListEntry,
  Id,
  Numeric,
  PinnedPostList,
  PostCardItem,
  RankedVideoType,
  RecommendVideoItem,
  Section,
  StoreBox,
  Time,
  VideoItem,
} from '../records'
import { getRequest, postRequest } from '../requests'
import { early } from '../requests/earlyRequests'
import { path } from '../requests/path'

/**
 * The `last…` fields describe the last post already shown and are optional, so a first request can
 * omit them. `page` and `limit` are required either way.
 */
export interface SectionPostsRequest {
  sectionId: Id
  categoryId: Id
  lastPostTime?: Time
  lastReplyTime?: Time
  lastPostId?: Id
  limit: number
  orderBy: string
  isSinking?: number
  expireStatus: number
  page: number
  cityId?: string
}

/**
 * Unlike in `SectionPostsRequest`, the position is required here, and 0 is allowed as `lastPostId`
 * when there is no previous post.
 */
export interface StoreboxPostsRequest {
  boxId: Id
  lastReplyTime: number
  lastPostTime: number
  lastPostId: Id | 0
  size: number
  orderBy: 'LAST_REPLY' | 'LAST_POST'
}

export interface RecommendVideosQuery {
  pageSize: number
  videoType: RankedVideoType
  lastSortnum: Numeric
}

export const listApi = {
  getSections: () => getRequest<Section[]>(early.sections()),
  getList: (data: SectionPostsRequest) => postRequest<PostCardItem[]>(early.sectionPosts(data)),
  getHeadList: (params: { size: number; lastId: Id }) =>
    getRequest<HeadListEntry[]>({
      url: '/qzgw/app/user/v1/home/recommends',
      params,
      preKey: early.basicMode().preKey,
    }),
  findStoreboxPageData: (boxId: Id) =>
    getRequest<StoreBox>({ url: path`/qzapi/app/user/v1/storebox/${boxId}` }),
  findStoreboxPostList: (data: StoreboxPostsRequest) =>
    postRequest<PinnedPostList>({ url: '/qzapi/app/user/v1/storebox/posts', data }),
  // The position consists of id and creation date together, so take both from the same video.
  getVideo: (params: { size: number; lastPostId: Id; lastCreationDate: Time }) =>
    getRequest<VideoItem[]>({
      url: '/qzgw/app/user/v1/videos',
      params,
      preKey: early.allVideos().preKey,
    }),
  // The `preKey` depends on the video type, so the type passed to `early` must be the one in
  // `params`.
  getRecommendVideo: (params: RecommendVideosQuery) =>
    getRequest<RecommendVideoItem[]>({
      url: '/qzgw/app/user/v1/recommend/videos',
      params,
      preKey: early.recommendedVideos(params.videoType).preKey,
    }),
}
