/*
 * Turns a post into the flat properties that are sent with the `viewDetail` event. One builder
 * describes the content and state of the post, the other its identity, author and template;
 * `trackViewDetail` merges both results into one object. Neither changes the post.
 */
import type { Post } from '../records'
import { formatDate } from '../text/dates'

export type TrackedPost = Post & { openFrom?: string }

/**
 * The position is the template id, so the order must not change and new names belong at the end: 1
 * is `转让帖`, 9 is `普通帖`, 21 is `图片帖`.
 */
const templateNames = [
  '',
  '转让帖',
  '招租帖',
  '征婚帖',
  '拼车帖',
  '认领帖',
  '求购帖',
  '求租帖',
  '寻物帖',
  '普通帖',
  '投票帖',
  '视频贴',
  '活动帖',
  '学习帖',
  '链接贴',
  '招聘帖',
  '收纳贴',
  '圆桌贴',
  '文章贴',
  '知识百科',
  '高端访谈帖',
  '图片帖',
]

/**
 * Ids may arrive as text: `'9'` becomes 9 and gives `普通帖`. An id outside the list, such as 22, or
 * one that is not a number gives an empty name.
 */
const getPostTemplateName = (templateId: number | string): string =>
  templateNames[Number(templateId)] ?? ''

/** The analytics service knows this section by another name. */
const sectionNames: Record<string, string> = { 行政之窗: '行政服务之窗' }

/**
 * `Boolean` turns missing flags into false, so the event carries a definite value for them.
 * `isrecom` works differently: it is true just for a `watermark` of exactly 0, and a missing one
 * counts as false.
 */
export const buildViewDetailProps = (post: TrackedPost, address: string) => ({
  title: post.title,
  cate: post.categoryName,
  openFrom: post.openFrom,
  class: sectionNames[post.sectionName] ?? post.sectionName,
  top: Boolean(post.top),
  dist: Boolean(post.isElitePost),
  banzhu: Boolean(post.isModeratorReplied),
  lock: Boolean(post.isLock),
  hide: Boolean(post.isHide),
  isrecom: post.watermark === 0,
  attach: Boolean(post.isAttachmentPost),
  hasImage: Boolean(post.isImagePost),
  hasVideo: Boolean(post.isVideoPost),
  displayorder: Boolean(post.isSinking),
  realNameReply: Boolean(post.isRealNameReply),
  translate: false,
  ishot: false,
  disableTop: Boolean(post.isDisableRanking),
  share: Boolean(post.isSharable),
  noHotDiscuss: Boolean(post.isDisableHot),
  $url: address,
  isCountHot: false,
  hasSubject: false,
  highlight: Boolean(post.highlight),
})

/**
 * The encoded forms of the author's id and name take precedence over the plain ones. A post
 * without an author leaves both undefined, and one without a creation date gets an empty time.
 */
export const buildPostTrackProps = (post: Post) => ({
  post_create_time: post.creationDate ? formatDate(post.creationDate, 'y-m-d h:i:s') : '',
  post_ID: post.uuid,
  is_channel_recommend: Boolean(post.isChannelRecommended),
  hot_recommend: Boolean(post.isHotRecommended),
  is_prop_lock: false,
  sync_type: '论坛',
  writer_maskID: post.author?.sensorsEncodedMaskId || post.author?.maskId,
  writer_maskName: post.author?.sensorsEncodedMaskName || post.author?.maskName,
  $utm_campaign: '',
  $utm_source: '',
  $utm_medium: '',
  $utm_term: '',
  $utm_content: '',
  group_name: '',
  pageType: getPostTemplateName(post.templateId),
})
