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
import AttachmentCard from './cards/AttachmentCard.vue'
import BulletCard from './cards/BulletCard.vue'
import CommentCard from './cards/CommentCard.vue'
import ImageDays from './cards/ImageDays.vue'
import PostCard from './cards/PostCard.vue'
import ReportCards from './cards/ReportCards.vue'
import VideoCard from './cards/VideoCard.vue'
import { imagePage, kindPage, numberedPage, pageAfterItem, reportPage } from './places'
import type { Action, Envelope, Place, Queue, QueueTab } from './types'

interface State {
  kind: AuditKind
  status: AuditStatus
  viewStatus?: ViewStatus
  label: TextKey
}

const states: State[] = [
  { kind: 'manual', status: 0, viewStatus: '0', label: 'admin.manual' },
  { kind: 'prereview', status: 4, viewStatus: '4', label: 'admin.prereview' },
  { kind: 'approved', status: 1, viewStatus: '1', label: 'admin.approved' },
  { kind: 'rejected', status: 2, viewStatus: '2', label: 'admin.rejected' },
  // Nobody decides here before the machine has looked at it.
  { kind: 'wait', status: 5, label: 'admin.wait' },
]

type Load<T> = (place: Place<T>, state: State) => Envelope<AuditListPage<T>>

/** The tabs that content goes through; what was approved can only be deleted, and the reverse. */
const reviewTabs = <T>(
  page: string,
  load: Load<T>,
  approve: Action['run'],
  remove: Action['run'],
  passing: TextKey = 'admin.passing',
): QueueTab<T>[] =>
  states.map((state) => {
    const { kind, viewStatus, label } = state
    return {
      label,
      id: `autotest-admin-${page}-nav-${kind}`,
      viewStatus,
      load: (place) => load(place, state),
      primary: viewStatus && viewStatus !== '1' ? { label: passing, run: approve } : undefined,
      minor: viewStatus && viewStatus !== '2' ? { label: 'admin.delete', run: remove } : undefined,
    }
  })

type ListMethod<T> = (params: AuditListParams) => Envelope<AuditListPage<T>>

/** For queues with a method for each of their tabs, in the order of the states. */
const byTab =
  <T>(methods: ListMethod<T>[], pageOf: (place: Place<T>) => AuditListParams): Load<T> =>
  (place, state) =>
    methods[states.indexOf(state)](pageOf(place))

const isHiddenFromGuests = ({ flags }: Pick<PostAudit, 'flags'>): boolean =>
  Boolean(flags?.some(({ code }) => code === 'INVISIBLETOVISITORS'))

const posts: Queue<PostAudit> = {
  title: 'admin.themeReviewmng',
  autotest: 'autotest-admin-thememng',
  tabs: reviewTabs<PostAudit>(
    'thememng',
    byTab(
      [
        api.getThemeManualList,
        api.getThemePrereviewList,
        api.getThemeApprovedList,
        api.getThemeRejectedList,
        api.getThemeScanList,
      ],
      pageAfterItem,
    ),
    approving(api.themeApproved, '通过主题数', api.themeStatusCheck),
    deletingWithReason('themeRejected', '删除主题数', api.themeStatusCheck),
    'admin.passmng',
  ).map((tab, i) => ({
    ...tab,
    label: (
      [
        'admin.manualReviewmng',
        'admin.preReviewmng',
        'admin.approvedmng',
        'admin.rejectedmng',
        'admin.scannedmng',
      ] as const
    )[i],
    id: tab.id.replace('-wait', '-scanned'),
    hidesSections: !tab.viewStatus,
  })),
  loadSections: () => api.getThemeSection(0),
  idOf: ({ id }) => id,
  card: PostCard,
  isPublic: (post) => !isHiddenFromGuests(post),
}

const comments: Queue<CommentAudit> = {
  title: 'admin.replymngTitle',
  autotest: 'autotest-admin-replymng',
  tabs: reviewTabs<CommentAudit>(
    'replymng',
    (place, { kind }) => api.getReplyList(kindPage(kind, place)),
    approving(api.replyApprove, '通过评论数', api.commentStatusCheck),
    deletingWithReason('commentsAuditReject', '删除评论数', api.commentStatusCheck),
  ),
  loadSections: () => api.getReplySections({ status: 0 }),
  idOf: ({ id }) => id,
  card: CommentCard,
  // Only staff get to the message boards.
  isPublic: (comment) =>
    !/^(留言板|message board)$/i.test(comment.sectionName) && !isHiddenFromGuests(comment),
}

const bullets: Queue<BulletAudit> = {
  title: 'admin.bulletScreenReview',
  autotest: 'autotest-admin-bulletmng',
  tabs: reviewTabs<BulletAudit>(
    'bulletmng',
    (place, { kind }) => api.getManualList(kindPage(kind, place)),
    approving(api.bulletApprove, '通过弹幕数'),
    deletingWithReason('bulletFail', '删除弹幕数'),
  ),
  loadSections: () => api.getBulletSections({ status: 0 }),
  idOf: ({ id }) => id,
  card: BulletCard,
}

const images: Queue<ImageAudit> = {
  title: 'admin.pictureReview',
  autotest: 'autotest-admin-imagemng',
  tabs: reviewTabs<ImageAudit>(
    'imagemng',
    (place, { status }) => api.getImageList(imagePage(status, place)),
    approving(api.imageApproved, '通过图片数', api.messageStatusCheck),
    deleting(api.imageRejected, 'admin.sureRejectImage', '删除图片数', api.messageStatusCheck),
  ),
  loadSections: () => api.getImageSections({ status: 0 }),
  idOf: ({ auditId }) => auditId,
  list: ImageDays,
  open: (image) => openingImage(image, api.messageStatusCheck),
}

const attachments: Queue<AttachAudit> = {
  title: 'admin.attachmentReview',
  autotest: 'autotest-admin-attachmng',
  tabs: reviewTabs<AttachAudit>(
    'attachmng',
    byTab(
      [
        api.getAttachManualList,
        api.getAttachPrereviewList,
        api.getAttachApprovedList,
        api.getAttachRejectList,
      ],
      numberedPage,
    ),
    approving(api.approvedAttachmentList, '通过附件数'),
    deleting(api.rejectedAttachmentList, 'admin.sureRejectAttach', '删除附件数'),
  )
    .slice(0, 4)
    .map((tab) => ({ ...tab, id: tab.id.replace('-rejected', '-reject') })),
  loadSections: () => api.getAttachmentSections(0),
  idOf: ({ id }) => id,
  card: AttachmentCard,
}

const videos: Queue<VideoAudit> = {
  title: 'admin.VideoReview',
  autotest: 'autotest-admin-videomng',
  tabs: reviewTabs<VideoAudit>(
    'videomng',
    byTab(
      [api.getReviewList, api.getPreviewList, api.getApprovedList, api.getRejectedList],
      numberedPage,
    ),
    approving(api.approveAudit, '通过视频数'),
    deleting(api.disapproveAudit, 'admin.sureRejectVideo', '删除视频数'),
  ).slice(0, 4),
  loadSections: api.getVideoSection,
  idOf: ({ id }) => id,
  card: VideoCard,
  open: openingVideo,
}

const reports: Queue<ReportAudit> = {
  title: 'admin.reportManagement',
  autotest: 'autotest-admin-reportmng',
  hasWideTabs: true,
  tabs: [
    {
      label: 'admin.pending',
      id: 'autotest-admin-reportmng-nav-pending',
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
  idOf: ({ denounceId }) => denounceId,
  list: ReportCards,
}

export const queues = { posts, comments, bullets, images, attachments, videos, reports }
export type QueueName = keyof typeof queues
