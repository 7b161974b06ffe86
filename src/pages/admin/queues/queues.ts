/*
 * Declares the review queues: their tabs, list requests, actions, sections and cards. Six queues
 * derive their tabs from the shared `states`, while reports define two of their own. A tab's
 * `load` turns a place into request parameters and calls the service, and its actions run on the
 * selected items with the tab's `viewStatus`. The order of `states` matters, because lists of
 * methods are matched to it by index.
 */
import type {
  AttachAudit,
  AuditListPage,
  AuditListParams,
  AuditStatus,
  BulletAudit,
  CommentAudit,
  ImageAudit,
  PostAudit,
  ReportAudit,
  VideoAudit,
  ViewStatus,
} from '../../../core/records'
import type { TextKey } from '../../../locales'
import { type AuditKind, adminApi as api } from '../api'
import {
  approving,
  deleting,
  deletingWithReason,
  handlingReports,
  openingImage,
  openingVideo,
} from './actions'
import AdminCommentCard from './cards/AdminCommentCard.vue'
import AdminPostCard from './cards/AdminPostCard.vue'
import AdminVideoCard from './cards/AdminVideoCard.vue'
import AttachmentCard from './cards/AttachmentCard.vue'
import BulletCard from './cards/BulletCard.vue'
import ImageDays from './cards/ImageDays.vue'
import ReportCards from './cards/ReportCards.vue'
import { imagePage, kindPage, numberedPage, pageAfterItem, reportPage } from './places'
import type { Action, Envelope, Place, Queue, QueueTab } from './types'

/**
 * The same state in the forms that services expect: some lists take `kind`, others `status`, and
 * actions send `viewStatus`. Without a `viewStatus` a tab offers no actions.
 */
interface ReviewState {
  kind: AuditKind
  status: AuditStatus
  viewStatus?: ViewStatus
  label: TextKey
}

/**
 * `byTab` finds a method by the position in this array, and `scannedTabs` keeps the first four
 * entries. A new or moved state therefore affects both.
 */
const states: ReviewState[] = [
  { kind: 'manual', status: 0, viewStatus: '0', label: 'admin.manual' },
  { kind: 'prereview', status: 4, viewStatus: '4', label: 'admin.prereview' },
  { kind: 'approved', status: 1, viewStatus: '1', label: 'admin.approved' },
  { kind: 'rejected', status: 2, viewStatus: '2', label: 'admin.rejected' },
  // Moderators can't decide about these items before the automatic scan has finished.
  { kind: 'wait', status: 5, label: 'admin.wait' },
]

/**
 * What differs between the queues that share the tabs in `states`.
 */
interface Review<T> {
  load: (place: Place<T>, state: ReviewState) => Envelope<AuditListPage<T>>
  approve: Action['run']
  remove: Action['run']
  passing?: TextKey
  /**
   * Affects only tabs without a `viewStatus`, which is the one for waiting items.
   */
  hidesSections?: boolean
  /**
   * Replaces the label, the last part of the element id, or both. What is left out falls back to
   * the state.
   */
  names?: Partial<Record<AuditKind, { label?: TextKey; id?: string }>>
}

/**
 * Builds one tab for each state. "0" and "4" offer both actions, "1" only deletion and "2" only
 * approval, since items can't get the decision they already have.
 */
const reviewTabs = <T>(page: string, review: Review<T>): QueueTab<T>[] =>
  states.map((state) => {
    const { kind, viewStatus } = state
    // For waiting posts this gives the label "admin.scannedmng" and the id
    // "autotest-admin-thememng-nav-scanned".
    const { label = state.label, id = kind } = review.names?.[kind] ?? {}
    const approve: Action = { label: review.passing ?? 'admin.passing', run: review.approve }
    const remove: Action = { label: 'admin.delete', run: review.remove }
    return {
      label,
      id: `autotest-admin-${page}-nav-${id}`,
      viewStatus,
      hidesSections: !viewStatus && review.hidesSections,
      // Binds the state, so that the caller needs to know only the place.
      load: (place) => review.load(place, state),
      primary: viewStatus && viewStatus !== '1' ? approve : undefined,
      minor: viewStatus && viewStatus !== '2' ? remove : undefined,
    }
  })

/** Attachments and videos are listed only after the automatic scan: no tab for waiting items. */
const scannedTabs = <T>(page: string, review: Review<T>) => reviewTabs(page, review).slice(0, 4)

type ListMethod<T> = (params: AuditListParams) => Envelope<AuditListPage<T>>

/** For services with a separate URL for each tab. `methods` has the same order as `states`. */
const byTab =
  <T>(methods: ListMethod<T>[], pageOf: (place: Place<T>) => AuditListParams): Review<T>['load'] =>
  (place, state) =>
    methods[states.indexOf(state)](pageOf(place))

/**
 * Posts without flags count as visible.
 */
const isHiddenFromGuests = ({ flags }: Pick<PostAudit, 'flags'>): boolean =>
  Boolean(flags?.some(({ code }) => code === 'INVISIBLETOVISITORS'))

/**
 * Posts have a separate list method for each of the five states, in the order of `states`.
 * Deletions go through the form for the reason.
 */
const posts: Queue<PostAudit> = {
  title: 'admin.themeReviewmng',
  autotest: 'autotest-admin-thememng',
  tabs: reviewTabs<PostAudit>('thememng', {
    load: byTab(
      [
        api.getThemeManualList,
        api.getThemePrereviewList,
        api.getThemeApprovedList,
        api.getThemeRejectedList,
        api.getThemeScanList,
      ],
      pageAfterItem,
    ),
    approve: approving(api.themeApproved, '通过主题数', api.themeStatusCheck),
    remove: deletingWithReason('themeRejected', '删除主题数', api.themeStatusCheck),
    passing: 'admin.passmng',
    hidesSections: true,
    names: {
      manual: { label: 'admin.manualReviewmng' },
      prereview: { label: 'admin.preReviewmng' },
      rejected: { label: 'admin.rejectedmng' },
      wait: { label: 'admin.scannedmng', id: 'scanned' },
    },
  }),
  loadSections: () => api.getThemeSection(0),
  idOf: ({ id }) => id,
  card: AdminPostCard,
  // Looks at the flags only, whereas comments also depend on their section.
  isPublic: (post) => !isHiddenFromGuests(post),
}

const comments: Queue<CommentAudit> = {
  title: 'admin.replymngTitle',
  autotest: 'autotest-admin-replymng',
  tabs: reviewTabs<CommentAudit>('replymng', {
    // One service method covers all tabs, and `kind` tells it which one is meant.
    load: (place, { kind }) => api.getReplyList(kindPage(kind, place)),
    approve: approving(api.replyApprove, '通过评论数', api.commentStatusCheck),
    remove: deletingWithReason('commentsAuditReject', '删除评论数', api.commentStatusCheck),
  }),
  loadSections: () => api.getReplySections({ status: 0 }),
  idOf: ({ id }) => id,
  card: AdminCommentCard,
  // Comments from message boards count as hidden from guests, whatever their flags say.
  isPublic: (comment) =>
    !/^(留言板|message board)$/i.test(comment.sectionName) && !isHiddenFromGuests(comment),
}

/**
 * Has no status check: approvals ask a plain question and send the whole selection, even if
 * somebody else has handled a part of it.
 */
const bullets: Queue<BulletAudit> = {
  title: 'admin.bulletScreenReview',
  autotest: 'autotest-admin-bulletmng',
  tabs: reviewTabs<BulletAudit>('bulletmng', {
    load: (place, { kind }) => api.getManualList(kindPage(kind, place)),
    approve: approving(api.bulletApprove, '通过弹幕数'),
    remove: deletingWithReason('bulletFail', '删除弹幕数'),
    hidesSections: true,
  }),
  loadSections: () => api.getBulletSections({ status: 0 }),
  idOf: ({ id }) => id,
  card: BulletCard,
}

/**
 * Images are listed in day groups instead of single cards, and deleting them needs only a
 * confirmation. The same status check is used for approving, deleting and opening.
 */
const images: Queue<ImageAudit> = {
  title: 'admin.pictureReview',
  autotest: 'autotest-admin-imagemng',
  tabs: reviewTabs<ImageAudit>('imagemng', {
    // This service takes the numeric status, for example 5 for waiting items, not the kind.
    load: (place, { status }) => api.getImageList(imagePage(status, place)),
    approve: approving(api.imageApproved, '通过图片数', api.messageStatusCheck),
    remove: deleting(
      api.imageRejected,
      'admin.sureRejectImage',
      '删除图片数',
      api.messageStatusCheck,
    ),
  }),
  loadSections: () => api.getImageSections({ status: 0 }),
  // The status check and the requests receive these ids, and paging continues from `auditId` too.
  idOf: ({ auditId }) => auditId,
  list: ImageDays,
  // Checks the image before opening it, because it may have been handled since the list was
  // loaded.
  open: (image) => openingImage(image, api.messageStatusCheck),
}

/**
 * Four methods are enough here, since `scannedTabs` drops the fifth state. With `reviewTabs`, the
 * tab for waiting items would find no method at index 4.
 */
const attachments: Queue<AttachAudit> = {
  title: 'admin.attachmentReview',
  autotest: 'autotest-admin-attachmng',
  tabs: scannedTabs<AttachAudit>('attachmng', {
    load: byTab(
      [
        api.getAttachManualList,
        api.getAttachPrereviewList,
        api.getAttachApprovedList,
        api.getAttachRejectList,
      ],
      numberedPage,
    ),
    approve: approving(api.approvedAttachmentList, '通过附件数'),
    remove: deleting(api.rejectedAttachmentList, 'admin.sureRejectAttach', '删除附件数'),
    names: { rejected: { id: 'reject' } },
  }),
  loadSections: () => api.getAttachmentSections(0),
  idOf: ({ id }) => id,
  card: AttachmentCard,
}

/**
 * Opening a video does no status check, unlike opening an image. The detail page is told which tab
 * the video came from.
 */
const videos: Queue<VideoAudit> = {
  title: 'admin.VideoReview',
  autotest: 'autotest-admin-videomng',
  tabs: scannedTabs<VideoAudit>('videomng', {
    load: byTab(
      [api.getReviewList, api.getPreviewList, api.getApprovedList, api.getRejectedList],
      numberedPage,
    ),
    approve: approving(api.approveAudit, '通过视频数'),
    remove: deleting(api.disapproveAudit, 'admin.sureRejectVideo', '删除视频数'),
  }),
  loadSections: api.getVideoSection,
  idOf: ({ id }) => id,
  card: AdminVideoCard,
  open: openingVideo,
}

/**
 * Reports have only pending and handled ones, so their tabs don't come from `states`. They have no
 * `viewStatus` either: `approving` or `deleting` would return without sending anything, while
 * `handlingReports` works without it.
 */
const reports: Queue<ReportAudit> = {
  title: 'admin.reportManagement',
  autotest: 'autotest-admin-reportmng',
  hasWideTabs: true,
  keepsPlace: true,
  tabs: [
    {
      label: 'admin.pending',
      id: 'autotest-admin-reportmng-nav-pending',
      // 0 requests pending reports and 1 handled ones. Only the pending tab has an action.
      load: (place) => api.reportList(reportPage(0, place)),
      primary: { label: 'admin.processed', run: handlingReports },
    },
    {
      label: 'admin.handled',
      id: 'autotest-admin-reportmng-nav-handled',
      load: (place) => api.reportList(reportPage(1, place)),
    },
  ],
  loadSections: () => api.getReportSections(0),
  // These ids are what the report page receives as its selection.
  idOf: ({ denounceId }) => denounceId,
  list: ReportCards,
}

/**
 * The keys form `QueueName`, so renaming one affects the code that refers to a queue by name.
 */
export const queues = { posts, comments, bullets, images, attachments, videos, reports }
export type QueueName = keyof typeof queues
