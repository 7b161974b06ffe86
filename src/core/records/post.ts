import type { EnrollmentActivity } from './activities'
import type { Flag, Id, JsonText, Numeric, Time } from './basics'
import type { Category } from './lists'
import type { MaskString, MaskTypeNumber } from './masks'
import type {
  AttachmentEntry,
  EmojiItem,
  MatchedWord,
  PostAttachment,
  PostImage,
  PostVideo,
} from './media'
import type { ReviewStatus } from './reviewStatus'

export interface Post {
  uuid: Id
  title: string
  /** The subtitle is in `subTitle` or `subtitle`: the first one that isn't empty counts. */
  subTitle?: string
  subtitle?: string
  byliner?: string
  /** Names of the #topics# in the title. */
  subject: string[]
  highlight?: { color: string } | null
  sectionId: Id
  sectionName: string
  categoryName: string
  groupInfo?: { groupType: string }
  templateId: PostTemplateNumber
  /** "VIDEO", "INTERVIEW" or another value. The client treats all others alike. */
  contentType: string
  fields: PostField[]
  images: PostImage[]
  videos: PostVideo[]
  attachments: PostAttachment[]
  emojiData: EmojiItem[]
  author: PostAuthor
  maskStrings?: MaskString[]
  shareUrl: string
  shareImgUrl?: string
  /** Address of a sound that users can play with a button in the title bar. */
  voiceUrl?: string
  postRelatedDings?: RelatedReading[]
  matchedWords?: string[]
  /** Sensitive words with categories. If set, the title highlights these, not `matchedWords`. */
  matchedWordsDetail?: MatchedWord[]

  status: ReviewStatus
  /** Above 0: the post is being deleted. If 1, moderators can't approve or reject it any more. */
  deleteType?: number
  /** 2, 3: the post is archived. */
  delSunsetStatus?: number
  /** 2: the offer, job or activity in the post has ended. */
  expireStatus?: number
  /** 1: the author may publish the ended post again. */
  isRepublish?: Flag
  /** 1: the author may end the post or move it to the top of its section. */
  isFinish?: Flag
  isLock?: Flag
  /** 1: hidden from guests. */
  isHide: Flag
  /** 1: the user has opened the post too often. `recordView` omits one of two analytics reports. */
  isOverViewLimit?: Flag
  creationDate: Time
  /** Time of the last comment, or when the author last moved the post to the top. */
  lastCommentDate: Time
  viewCount: number
  commentCount: number
  likeCount: number

  isSelf: Flag
  /** 1: the user may moderate this post. */
  isAdmin: Flag
  permissions?: PostPermissions
  isLike: Flag
  allowLike: Flag
  isDisableLike?: Flag
  isSharable: Flag
  allowFavorite: Flag
  allowReply: Flag
  isForbidComment?: Flag
  /** 0: users can't download the post's files. Missing means 1. */
  allowDownload?: Flag
  /** 0: copying is allowed; 1: it is forbidden; 2: it is forbidden, and no watermark is shown. */
  watermark: 0 | 1 | 2
  isReport: Flag
  isRequestDeletion: Flag
  userNamePolicy?: Flag
  /** 1: comments must be written under the real name. */
  isRealNameReply?: Flag

  // The fields below are used only for statistics.
  top?: Flag
  isElitePost?: Flag
  isModeratorReplied?: Flag
  isAttachmentPost?: Flag
  isImagePost?: Flag
  isVideoPost?: Flag
  isSinking?: Flag
  isDisableRanking?: Flag
  isDisableHot?: Flag
  isChannelRecommended?: Flag
  isHotRecommended?: Flag
}

/**
 * Type of a post. 1 second-hand offer, 2 to let, 3 match-making, 4 car-pool, 5 found, 6 wanted to
 * buy, 7 wanted to rent, 8 lost, 9 general, 10 vote, 11 video, 12 activity, 13 study, 14 link,
 * 15 job offer, 16 storage box (a named list of posts), 17 panel discussion, 18 article,
 * 19 encyclopaedia, 20 interview, 21 picture, 22 gift campaign (id in the field ACTIVITY_ID).
 */
export type PostTemplateNumber = number

export interface PostAuthor {
  maskId: Id
  maskName: string
  maskType: MaskTypeNumber
  maskFaceUrl: string
  sensorsEncodedMaskId?: string
  sensorsEncodedMaskName?: string
}

export interface RelatedReading {
  id: Id
  title: string
  url: string
  viewCount: number
  commentCount: number
}

/**
 * Entries of the post's menu for moderators. `allow…` 1: the menu offers the action. All other
 * fields are switches, which the menu offers if the field exists. 1 is on, 0 is off.
 */
export interface PostPermissions {
  allowRecommended?: Flag
  /** 1: hidden from guests. */
  guest?: Flag
  allowTransfer?: Flag
  allowDelete?: Flag
  top?: Flag
  /** Any number means that the menu offers the switch. Its state is in `Post.watermark`. */
  copyWithWatermarks?: number
  disableRanking?: Flag
  allowTransferToReview?: Flag
  isSharable?: Flag
}

export type FieldType =
  | 'CONTENT'
  | 'TEXTAREA'
  | 'INTRODUCTION'
  | 'TEXT'
  | 'RADIO_BUTTON'
  | 'SINGLE_SELECT'
  | 'ITEM_DESCRIPTION'
  | 'CITY'
  | 'CITY_ADDRESS'
  | 'VOTE'
  | 'ACTIVITY_ENROLLMENT'
  | 'ACTIVITY_ID'
  | 'ATTACHMENT'
  | 'INTERVIEW'
  | 'ARTICLE'
  | 'PICTURE'
  | 'PICTURE_DETAIL'
  | 'POSITION_CODE'
  | 'VIDEO'
  | 'VIDEO_COVER'
  | 'PROMISE'
  | 'SECTION_TITLE'
  | 'VALIDITY_PERIOD'
  | 'VALIDITY_PERIOD_CUSTOMIZED'
  | 'SPECIAL_URL'
  | 'STORE_BOX'
  | 'TITLE'
  | 'TITLE_HASHTAG'
  | 'MASK'

export interface PostField {
  fieldId: Id
  fieldType: FieldType
  /** Label of the field. In a SECTION_TITLE, the name of the post's type. */
  fieldName: string
  /**
   * - CONTENT: HTML with markers like [emoji:5] in place of emojis, pictures, videos and mentions.
   * - PICTURE: only markers of pictures. ACTIVITY_ID: the id of a gift campaign.
   * - VALIDITY_PERIOD, VALIDITY_PERIOD_CUSTOMIZED: "2026-03-31" or "2026-03-31 18:00".
   * - The types in FieldJson: JSON, but CITY and CITY_ADDRESS can also be plain text.
   * - All others: plain text.
   */
  fieldValue: string
}

/** The JSON content of `fieldValue` for each field type that uses JSON. */
export interface FieldJson {
  VOTE: VoteValue
  ACTIVITY_ENROLLMENT: EnrollmentActivity
  ATTACHMENT: AttachmentEntry[]
  INTERVIEW: InterviewValue
  ARTICLE: { summary: string }
  CITY: CityValue
  CITY_ADDRESS: CityValue
  /** Only the first entry is used. */
  PICTURE_DETAIL: { imgIds: Id[]; description: string }[]
  POSITION_CODE: RecruitmentJob[]
  /** The entry with the same id in the post's `videos` overwrites these values. */
  VIDEO: { id: Id } & Partial<PostVideo>
}

export interface VoteValue {
  votes: VoteItem[]
}

export interface VoteItem {
  id: Id
  type: 'TEXT' | 'IMAGE' | 'AUDIO'
  subject: string
  /** Maximum number of options that a user may choose; 1: single choice. */
  optionNum: number
  totalVotesNumber: number
  options: VoteOption[]
}

export interface VoteOption {
  id: Id
  text: string
  /** Id of one of the post's pictures. */
  imageId?: Id
  /** Id of one of the post's attachments. */
  audioId?: Id
  /** 1: the user has chosen this option, and so can't vote again. */
  isChecked: Flag
  votesNumber: number
  /** Displayed unchanged: "12.5%". */
  percentage: string
}

export interface VoteAnswer {
  voteId: Id
  optionIdList: Id[] | null
}

export interface CityValue {
  cityName: string
  cityDetailAddress?: string
}

export interface InterviewValue {
  articleTitle: string
  /** Id of the cover, one of the post's pictures. */
  appBackgroundId?: Id
  forewordTitle?: string
  forewordContent?: string
  componentList: { id: Id; componentName: 'H1' | 'H2' | 'P'; componentContent: string }[]
}

export interface RecruitmentJob {
  jobId: Id
  jobName: string
  jobCode: string
  peoplesCount: number
  department: string
  address: string
  jobLevel: Numeric
}

/** The circle (`group`) and the special subjects (`topics`) in which the post appears. */
export interface PostCommon {
  group?: { groupId: Id; groupName: string } | null
  topics?: { generalSubjectId: Id; generalSubjectName: string }[]
  /** Address of the original article, if the post comes from the 7KR community. */
  k7?: string
}

export interface ShareData {
  title: string
  digest: string
  imgUrl: string
  /** Missing for posts, which have `Post.shareUrl`. */
  shareUrl?: string
  /** Same value as `shareUrl`. */
  sourceUrl?: string
}

export interface RelatedVideo {
  postId: Id
  imgUrl: string
  totalTime: string
  title: string
}

export interface TransferSection {
  id: Id
  sectionName: string
  /** 0: posts don't need a category. */
  isPostTagRequired: Flag
  categoryList: Category[]
}

/** A comment that flies over a video. */
export interface Bullet {
  id: Id
  content: string
  /** "1": written by the user. Text, not a number: "0" is truthy, too. */
  isSelf: '0' | '1'
  publishMaskId: Id
  videoSec: number
}

export interface BarrageReply {
  /** Path on `appInfo.baseUrl` of the WebSocket that sends new bullets. Empty: there is none. */
  socketUrl: string
  barrageTotal: Numeric
  /** Bullets by second: those of second 12 are under the key "t12". */
  barrages: { [second: `t${number}`]: Bullet[] }
  config: JsonText<unknown>
}
