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
  /** The subtitle under either name; the first that is not empty counts. */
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
  /** "VIDEO", "INTERVIEW" or other. */
  contentType: string
  /** In display order of the server. */
  fields: PostField[]
  images: PostImage[]
  videos: PostVideo[]
  attachments: PostAttachment[]
  emojiData: EmojiItem[]
  author: PostAuthor
  maskStrings?: MaskString[]
  shareUrl: string
  shareImgUrl?: string
  /** Background sound. */
  voiceUrl?: string
  postRelatedDings?: RelatedReading[]
  matchedWords?: string[]
  /** Wins over matchedWords. */
  matchedWordsDetail?: MatchedWord[]

  status: ReviewStatus
  /** Above 0 the post is being deleted; 1 offers no approving. */
  deleteType?: number
  /** 2, 3: archived. */
  delSunsetStatus?: number
  /** 2: ended. */
  expireStatus?: number
  /** 1: an ended post may be sent again. */
  isRepublish?: Flag
  /** 1: the author may end or bump it. */
  isFinish?: Flag
  isLock?: Flag
  /** Hidden from guests. */
  isHide: Flag
  /** 1: views are not reported. */
  isOverViewLimit?: Flag
  creationDate: Time
  /** Last comment or bump. */
  lastCommentDate: Time
  viewCount: number
  commentCount: number
  likeCount: number

  // For the signed-in user.
  isSelf: Flag
  /** May moderate this post. */
  isAdmin: Flag
  permissions?: PostPermissions
  isLike: Flag
  allowLike: Flag
  isDisableLike?: Flag
  isSharable: Flag
  allowFavorite: Flag
  allowReply: Flag
  isForbidComment?: Flag
  /** Only 0 forbids. */
  allowDownload?: Flag
  /** 0 free, 1 no copying and a watermark, 2 no copying. */
  watermark: 0 | 1 | 2
  isReport: Flag
  isRequestDeletion: Flag
  userNamePolicy?: Flag
  /** 1: comments need a real name. */
  isRealNameReply?: Flag

  // Read for statistics only.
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
 * 1 transfer, 2 to let, 3 match-making, 4 car-pool, 5 found, 6 wanted to buy, 7 wanted to rent, 8 lost,
 * 9 general, 10 vote, 11 video, 12 activity, 13 study, 14 link, 15 recruitment, 16 storage box, 17 panel,
 * 18 article, 19 encyclopaedia, 20 interview, 21 picture, 22 hosts an activity (ACTIVITY_ID).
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

/** A number field that is present offers the switch; its value is the present state. */
export interface PostPermissions {
  allowRecommended?: Flag
  /** 1: hidden from guests. */
  guest?: Flag
  allowTransfer?: Flag
  allowDelete?: Flag
  top?: Flag
  /** The state is the post's watermark. */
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
  /** Label. Of SECTION_TITLE the name of the template. */
  fieldName: string
  /**
   * Always text. CONTENT: HTML with markers. PICTURE: image markers. ACTIVITY_ID: the id.
   * VALIDITY_PERIOD and _CUSTOMIZED: "2026-03-31" or "2026-03-31 18:00". JSON by type: FieldJson. Else plain text.
   */
  fieldValue: string
}

/** What fieldValue holds as JSON, by field type. */
export interface FieldJson {
  VOTE: VoteValue
  ACTIVITY_ENROLLMENT: EnrollmentActivity
  ATTACHMENT: AttachmentEntry[]
  INTERVIEW: InterviewValue
  ARTICLE: { summary: string }
  CITY: CityValue
  CITY_ADDRESS: CityValue
  /** The first entry counts. */
  PICTURE_DETAIL: { imgIds: Id[]; description: string }[]
  POSITION_CODE: RecruitmentJob[]
  /** Laid over the entry of videos with the same id. */
  VIDEO: { id: Id } & Partial<PostVideo>
}

export interface VoteValue {
  votes: VoteItem[]
}

export interface VoteItem {
  id: Id
  type: 'TEXT' | 'IMAGE' | 'AUDIO'
  subject: string
  /** 1: single choice; above 1: at most that many. */
  optionNum: number
  totalVotesNumber: number
  options: VoteOption[]
}

export interface VoteOption {
  id: Id
  text: string
  /** A picture of the post. */
  imageId?: Id
  /** An attachment of the post. */
  audioId?: Id
  /** The user chose it: the vote is then closed for them. */
  isChecked: Flag
  votesNumber: number
  /** As shown: "12.5%". */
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
  /** Cover: a picture of the post. */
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

/** Where else a post stands. */
export interface PostCommon {
  group?: { groupId: Id; groupName: string } | null
  topics?: { generalSubjectId: Id; generalSubjectName: string }[]
  /** Address of the source article. */
  k7?: string
}

export interface ShareData {
  title: string
  digest: string
  imgUrl: string
  /** Not sent for posts: theirs is Post.shareUrl. */
  shareUrl?: string
  /** The same address again. */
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
  /** 0: a post may stay without a category. */
  isPostTagRequired: Flag
  categoryList: Category[]
}

/** Bullet comment. */
export interface Bullet {
  id: Id
  content: string
  /** Text: "0" is someone else's. */
  isSelf: '0' | '1'
  publishMaskId: Id
  /** Second of the video. */
  videoSec: number
}

export interface BarrageReply {
  /** Path of the web socket on the same origin; empty: no live bullets. */
  socketUrl: string
  barrageTotal: Numeric
  /** By second: "t12" holds those of second 12. */
  barrages: { [second: `t${number}`]: Bullet[] }
  /** Display settings of the server, kept as they come. */
  config: JsonText<unknown>
}
