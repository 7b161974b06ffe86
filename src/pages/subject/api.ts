/*
 * Collects the requests of the subject pages. The subject itself and its list of posts take their
 * requests from `early`, while recommendations and sharing spell out address and parameters here.
 */
import type {
  Id,
  PostCardItem,
  ShareData,
  Subject,
  SubjectRecommendItem,
  Time,
} from '../../core/records'
import { getRequest, postRequest } from '../../core/requests'
import { early } from '../../core/requests/earlyRequests'

export interface SubjectPostListRequest {
  /**
   * Belongs to the last post already shown. Which of its times is meant depends on sortBy: the
   * last comment's for 'replyTime', otherwise the creation time.
   */
  lastTime: Time
  lastPostId: Id
  size: number
  generalSubjectId: Id
  generalSubjectCategoryId: Id
  sortBy: string
  /**
   * Empty if there is no last post, as on the first page, or if it has no heat.
   */
  heat: number | ''
}

export const subjectApi = {
  getSubjectInfo: (id: Id) => getRequest<Subject>(early.subject(id)),
  recommendList: (generalSubjectId: Id) =>
    getRequest<SubjectRecommendItem[]>({
      url: '/qzrecommend/app/user/v1/subject/recommend/list',
      params: { generalSubjectId },
    }),
  getSubjectDetailList: (data: SubjectPostListRequest) =>
    postRequest<PostCardItem[]>(early.subjectPosts(data)),
  subjectShare: (generalSubjectId: Id) =>
    getRequest<ShareData>({
      url: '/qzapi/app/user/v1/share/subject/info',
      params: { generalSubjectId },
    }),
}
