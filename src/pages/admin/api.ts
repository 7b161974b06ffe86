/*
 * Maps the actions of the audit pages for posts, comments, subtitles, images, videos, attachments
 * and reports to requests. No state is kept here: a method puts together URL and data and returns
 * what the shared request function gives back. `list`, `approval` and `deletion` create methods
 * that pass the caller's data on unchanged. Methods that take a query object rearrange it instead,
 * because the endpoints expect the paging values in different shapes.
 */
import { listApi } from '../../core/api/listApi'
import type {
  AdminDeleteRequest,
  ApproveRequest,
  AttachAudit,
  AuditListPage,
  AuditListParams,
  AuditSection,
  AuditStatus,
  BulletAudit,
  CommentAudit,
  HeadListSortEntry,
  Id,
  ImageAuditPage,
  PostAudit,
  ReportAudit,
  ReportHandleRequest,
  TaskId,
  Time,
  TodoEntry,
  VideoAudit,
  VideoAuditDetail,
} from '../../core/records'
import { getRequest, postRequest, putRequest } from '../../core/requests'
import { path } from '../../core/requests/path'
import { auditCheckApi, auditDeleteApi, auditTaskApi } from '../moderation'

export type AuditKind = 'manual' | 'prereview' | 'approved' | 'rejected' | 'wait'

export interface KindListQuery {
  dataType: AuditKind
  sectionId: Id
  /** `lastTime` of the previous page. Empty for the first page. */
  lastTime: Time
  /**
   * Goes with `lastTime` to mark where the next page starts.
   */
  id?: Id
  pageSize: number
}

/**
 * Unlike the other lists, this one is continued with up to three values of the previous page: two
 * times and an audit id.
 */
export interface ImageListQuery {
  sectionId: Id
  status: AuditStatus
  pageSize?: number
  lastCreationDate?: Time
  lastProcessedTime?: Time
  lastAuditId?: Id
  /** Requests only this image instead of a list. */
  auditId?: Id
}

export interface ReportListParams {
  /** 0: pending, 1: handled. */
  denounceStatus: 0 | 1
  currentPage: number
  /**
   * `reportList` sends its data unchanged, so the caller must nest the paging values here itself.
   */
  pageParam: { lastTime: Time; pageSize: number; id?: Id }
  type: 'all'
  sectionId: Id
  /**
   * Only 0 is allowed for both times, and only "all" for `type`, so callers can't narrow the list
   * by them.
   */
  startTime: 0
  endTime: 0
}

const v1 = '/mngapi/app/mng/v1'
const v2 = '/mngapi/app/mng/v2'

/**
 * The kind is also the path segment, except that "wait" becomes "scan/wait".
 */
const pathOf = (kind: AuditKind) => (kind === 'wait' ? 'scan/wait' : kind)
/**
 * The id counts only together with a time. With an empty `lastTime` and the id 7 the first page is
 * requested with an empty id; with a `lastTime` of 5000 the 7 is sent.
 */
const idAfter = ({ lastTime, id }: KindListQuery) => (lastTime ? id : '')

/**
 * Takes the URL once and returns the method that posts the data. `T` only tells the compiler what
 * the entries are; the response isn't checked against it.
 */
const list =
  <T>(url: string) =>
  (data: AuditListParams) =>
    postRequest<AuditListPage<T>>({ url, data })
/**
 * Sends POST unless another function is given: comments and subtitles pass `putRequest`, which
 * their endpoints are called with.
 */
const approval =
  (url: string, send = postRequest) =>
  (data: ApproveRequest) =>
    send<TaskId>({ url, data })
/**
 * Sends POST, not DELETE. Rejections of images, videos and attachments use it too, as they take
 * the same data.
 */
const deletion = (url: string) => (data: AdminDeleteRequest) => postRequest<TaskId>({ url, data })

/**
 * Available under two names in `adminApi`, so a change here affects callers of both.
 */
const getThemeSection = (status: AuditStatus) =>
  getRequest<AuditSection[]>({ url: `${v1}/posts/audit/sections`, params: { status } })

/**
 * The shared moderation methods come first: a method of the same name further down would replace
 * them.
 */
export const adminApi = {
  ...auditTaskApi,
  ...auditDeleteApi,
  ...auditCheckApi,

  getThemeSection,
  getThemeSections: getThemeSection,
  getThemeManualList: list<PostAudit>(`${v2}/posts/manual/list`),
  getThemePrereviewList: list<PostAudit>(`${v2}/posts/prereview/list`),
  getThemeApprovedList: list<PostAudit>(`${v2}/posts/approved/list`),
  getThemeRejectedList: list<PostAudit>(`${v2}/posts/rejected/list`),
  getThemeScanList: list<PostAudit>(`${v2}/posts/scan/wait/list`),
  themeApproved: approval(`${v2}/posts/audit/approve`),
  getList: list<PostAudit>(`${v2}/posts/manual/list`),
  // Takes no status, in contrast to the section lists for the audit of posts, comments, subtitles
  // and images.
  getSections: () => getRequest<AuditSection[]>({ url: `${v1}/sections` }),

  getReplySections: ({ status }: { status: AuditStatus }) =>
    getRequest<AuditSection[]>({ url: `${v1}/posts/comments/audit/sections`, params: { status } }),
  // This endpoint expects the paging values next to the section id. For the kind "wait" the path
  // ends in "scan/wait/list".
  getReplyList(query: KindListQuery) {
    const { dataType, lastTime, pageSize, sectionId } = query
    return postRequest<AuditListPage<CommentAudit>>({
      url: `${v2}/comments/audit/${pathOf(dataType)}/list`,
      data: { lastTime, pageSize, sectionId, id: idAfter(query) },
    })
  },
  replyApprove: approval(`${v2}/posts/comments/audit/approve`, putRequest),

  getBulletSections: ({ status }: { status: AuditStatus }) =>
    postRequest<AuditSection[]>({
      url: path`/mngapi/app/mng/v1/subtitles/audit/sections/${status}`,
    }),
  // Takes the same query as `getReplyList`, but here the paging values belong in `pageParam`,
  // while the section id stays outside.
  getManualList(query: KindListQuery) {
    const { dataType, lastTime, pageSize, sectionId } = query
    return postRequest<AuditListPage<BulletAudit>>({
      url: `${v1}/subtitles/audit/${pathOf(dataType)}/list`,
      data: { sectionId, pageParam: { lastTime, pageSize, id: idAfter(query) } },
    })
  },
  bulletApprove: approval(`${v2}/videos/subtitles/audit/approve`, putRequest),

  getImageSections: ({ status }: { status: AuditStatus }) =>
    // "secions" is how the service spells it.
    getRequest<AuditSection[]>({ url: `${v1}/image/audit/secions`, params: { status } }),
  getImageList(query: ImageListQuery) {
    const { sectionId, status, pageSize, lastCreationDate, auditId } = query
    // These two are sent as empty text if the query lacks them. The other values are passed on as
    // they are, even if undefined.
    const { lastProcessedTime = '', lastAuditId = '' } = query
    const page = { pageSize, lastCreationDate, auditId, lastProcessedTime, lastAuditId }
    return postRequest<ImageAuditPage>({
      url: `${v2}/image/audit/list`,
      data: { sectionId, status, ...page },
    })
  },
  imageApproved: approval(`${v2}/image/audit/approve`),
  imageRejected: deletion(`${v2}/image/audit/reject`),

  getVideoSection: () => getRequest<AuditSection[]>({ url: `${v1}/videos/audit/sections` }),
  getReviewList: list<VideoAudit>(`${v1}/videos/manual/list`),
  getPreviewList: list<VideoAudit>(`${v1}/videos/prereview/list`),
  getApprovedList: list<VideoAudit>(`${v1}/videos/approved/list`),
  getRejectedList: list<VideoAudit>(`${v1}/videos/rejected/list`),
  approveAudit: approval(`${v2}/videos/audit/approve`),
  disapproveAudit: deletion(`${v2}/videos/audit/disapprove`),
  findAppVideoAuditDetail: (id: Id) =>
    getRequest<VideoAuditDetail>({ url: `${v1}/videos/audit`, params: { id } }),

  getAttachmentSections: (id: Id | 0) =>
    getRequest<AuditSection[]>({
      url: path`/mngapi/app/mng/v1/attachments/${id}/findUserSectionList`,
    }),
  // Differs from `getAttachmentSections` in the path: the id comes last here, not before the name
  // of the action.
  getAttachmentSectionList: (id: Id | 0) =>
    getRequest<AuditSection[]>({
      url: path`/mngapi/app/mng/v1/attachments/findUserSectionList/${id}`,
    }),
  getAttachManualList: list<AttachAudit>(`${v1}/attachments/manual/list`),
  getAttachPrereviewList: list<AttachAudit>(`${v1}/attachments/prereview/list`),
  getAttachApprovedList: list<AttachAudit>(`${v1}/attachments/approved/list`),
  getAttachRejectList: list<AttachAudit>(`${v1}/attachments/reject/list`),
  getAttachmentList({ dataType, sectionId, lastTime, pageSize, id }: KindListQuery) {
    return postRequest<AuditListPage<AttachAudit>>({
      url: `${v1}/attachments/${dataType}/list`,
      data: { sectionId, lastTime, pageSize, id },
    })
  },
  approvedAttachmentList: approval(`${v2}/posts/attachment/approve`),
  rejectedAttachmentList: deletion(`${v2}/posts/attachment/delete`),
  // The file is requested as a blob, because decoding binary content as text would damage it.
  attachDownload: (id: Id) =>
    getRequest({
      url: path`/mngapi/app/mng/v1/attachment/${id}/download`,
      config: { responseType: 'blob' },
    }),

  // The tab number becomes the last segment of the path, not a query parameter.
  getReportSections: (tab: number) =>
    getRequest<AuditSection[]>({
      url: path`/mngapi/app/mng/v1/posts/denunciations/sections/${tab}`,
    }),
  reportList: (data: ReportListParams) =>
    postRequest<AuditListPage<ReportAudit>>({ url: `${v1}/posts/denunciations`, data }),
  reportHandle: (data: ReportHandleRequest) =>
    putRequest<TaskId>({ url: `${v2}/posts/denunciations/handle`, data }),
  // This and `ingoreReport` call different endpoints, "neglect" and "neglectDenunciation", so they
  // can't replace each other. Callers depend on both spellings.
  reportIngore: (data: object) =>
    putRequest<unknown>({ url: `${v1}/posts/denunciations/neglect`, data }),
  ingoreReport: (data: object) =>
    putRequest<unknown>({ url: `${v1}/posts/denunciations/neglectDenunciation`, data }),
  getReasonsForHandle: () => getRequest<unknown>({ url: `${v1}/denounces/reasons/data` }),

  getCheckTodoList: () => getRequest<TodoEntry[]>({ url: '/qzapi/app/mng/v1/todo/list' }),
  getHeadList: listApi.getHeadList,
  // The data is posted as it stands, so the property name `newRecommentList` is part of the
  // request and must keep its spelling.
  sortHeadList: (data: { newRecommentList: HeadListSortEntry[] }) =>
    postRequest<unknown>({ url: '/qzrecommend/app/mng/v1/recommend/sort', data }),
}
