// Records of the community services, in their own field names and spellings.
// Any field of an answer may be absent: read that as empty, 0 or false. "?" marks fields that often are.
// Fields that only the client adds to a record are not listed.

// ---------------------------------------------------------------- basics

/** Digits, up to 19 of them. Never a number. */
export type Id = string
/** Read by truth, unless a comment names the value. */
export type Flag = 0 | 1
/** A number, or the same number as text. */
export type Numeric = number | string
/** Milliseconds since 1970. */
export type Millis = number
/** Seconds (10 digits), milliseconds (13) or microseconds (16), as number or text. */
export type Time = number | string
/** Text that holds T as JSON. Unreadable text counts as absent. */
export type JsonText<T> = T extends unknown ? string : never

// ---------------------------------------------------------------- envelope

export interface ResponseEnvelope<T = unknown> {
  /** "0" is success. Text, also in "55000" and the like. */
  status: string
  /** "success" on success: some callers test only this. Else a text for the user. */
  message: string
  data?: T | null
}

/** Envelope of every /activityapi answer. */
export interface ActivityReply<T = unknown> {
  /** A number. 0 success; 1000000, 1000001, 1000002 no permission; 1100000 not signed in; 429 busy. */
  status: number
  message: string
  data?: T | null
}

// ---------------------------------------------------------------- user and configuration

export interface AppConfig {
  /** Monitoring settings; appKeys maps an environment to its app key. */
  oxmConfig?: { env: string; appKeys: Record<string, string> }
  commonConfig: { sensorsUrl?: string; defaultLanguage?: 'zh_CN' | 'en_US' }
}

export interface UserInfo {
  /** Without userId and without currentMask.maskId the user is a guest. */
  userId: Id
  userNumber: string
  /** Present when the record itself describes the current mask. */
  maskId?: Id
  currentMask: CurrentMask
  maskList: Mask[]
  pubUserMaskList: Mask[]
  trueMaskInfo?: { truename: string }
  community: string
  logo: { iconImageInfo: { url: string }; webImageInfo: { url: string } }
  /** Banned from writing. */
  estop: Flag
  employeeType: string
  isAdmin: Flag
  isMng: Flag
  allowGallery: Flag
  isMngAdmin: boolean
  /** Address of the operations site. */
  mngUrl?: string
  sensorsDistinctId: string
  /** Seconds; must be a number. Above 120 the record is asked for again at this interval. */
  refreshLoginTime: number
  is_work_day: Flag
  /** 1: content stays hidden until the user has read the rules. */
  needAlertRegulation: Flag
  /** Its fields are laid over those of the record. */
  userInfo?: Partial<Omit<UserInfo, 'userInfo'>>
}

export interface CurrentMask {
  maskId: Id
  maskName: string
  maskType: CurrentMaskType
  avatarUrl?: string
  avatarId?: Id
  communityPoints?: number
  civilizationPoints?: number
  civilizationPointLevel?: number
}

// ---------------------------------------------------------------- masks

/** Kind of a mask in mask lists, list items, messages and search results. */
export type MaskKind = 'REALNAME' | 'ORGANIZATION' | 'NICKNAME'
/** Kind of a mask in a post's author and in comments: 0 nickname, 1 organisation, 2 real name. */
export type MaskTypeNumber = 0 | 1 | 2
/** Kind of the user's current mask: 1 public mask, 2 real name. */
export type CurrentMaskType = 1 | 2

/** A mask the user may write under. */
export interface Mask {
  maskId: Id
  maskName: string
  maskType: MaskKind
  /** The same; read where maskType is missing. */
  type?: MaskKind
  /** The picture, under both names: choosers read the first, pickers the second. */
  maskAvatarUrl: string
  avatarUrl: string
  communityPoints?: number
  civilizationPoints?: number
  /** "Points" here, "Point" in Nickname and MaskSpaceUser. */
  civilizationPointsLevel?: number
  /** Already used on the post in question. */
  isUsed?: Flag
  /** 1: preselected. */
  isDefault?: Flag
}

/** A mask the user may write under on message boards: the same under other names. */
export interface BoardMask {
  id: Id
  name: string
  type: MaskKind
  avatarUrl: string
  communityPoints: number
  civilizationPoints: number
  civilizationPointsLevel: number
}

export interface BoardMasks {
  recentlyUsedMaskId: Id
  masknames: BoardMask[]
}

export interface MaskRecord {
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
}

export interface MaskSearchItem {
  maskId: Id
  maskName: string
  avatarUrl: string
}

/** One of several nicknames that are shown as belonging to one writer. */
export interface MaskString {
  maskId: Id
  maskName: string
}

export interface Medal {
  id: Id
  image: string
}

export interface MaskProperties {
  maskId: Id
  maskName: string
  avatarUrl: string
  /** Empty for nicknames. */
  type: 'REALNAME' | 'ORGANIZATION' | ''
  isOwner: Flag
  isGuest: Flag
  medals: Medal[]
}

/** The owner of a mask's public page. */
export interface MaskSpaceUser {
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
  followed: boolean
  fans: number
  communityPoints: number
  civilizationPoints: number
  civilizationPointLevel: Numeric
  medals: Medal[]
  organizationDepartmentName?: string
  introduction?: string
}

export type PermissionFunction =
  'WRITE_MESSAGE' | 'REPORT' | 'FOLLOW' | 'DELETE_APPLY_MESSAGE' | 'CREATE_MASKNAME'

export interface FunctionPermission {
  func: PermissionFunction
  allow: boolean
}

export interface Nickname {
  maskId: Id
  maskName: string
  avatarUrl: string
  type?: string
  /** "TO_BE_REVIEWED" while the name waits for review. */
  status?: string
  /** "TO_BE_REVIEWED" while the picture waits for review. */
  avatarStatus?: string
  communityPoints: number
  civilizationPoints: number
  civilizationPointLevel: number
}

export interface MyMasks {
  realname: Nickname
  nicknames: Nickname[]
  organizations: Nickname[]
  nicknameMaxCount: number
}

export interface NicknameSetting {
  maxNicknameCount: number
  /** How many may still be added. */
  actualNicknameCount: number
  /** Characters. */
  maskMaxLength: number
}

/** A right that can be spent once. */
export interface Privilege {
  /** Sent back as userPrivilegeId. */
  id: Id
  privilegeId?: Id
  type: 'EDIT_NICKNAME' | 'DELETE_NICKNAME' | (string & {})
  name: string
  /** 0: usable. */
  status: Numeric
  endTime: Millis
}

// ---------------------------------------------------------------- text and media of posts and comments

// Markers inside the HTML of posts and comments, ids in digits:
//   [img::::ID:::| style="width:800px;height:600px;"::]      a picture of the post or comment
//   [::::video::ID::::]                                      a video of it
//   [emoji:CODE]                                             an emoji
//   [at::::maskName=NAME::::maskId=ID::::]                   a mention, with one blank after it

/** Of posts, comments, replies and media: 0 waiting for review, 1 published, 2 deleted or rejected. */
export type ReviewStatus = 0 | 1 | 2

export interface EmojiItem {
  id: Id
  /** Equal to id: the editor writes the id into the marker, the reader looks up the code. */
  code: string
  name: string
  /** A large one carries its size in the file name: ..._120x80.png */
  url: string
  /** "1": small, drawn at text size. */
  type: string
}

export interface EmojiPackage {
  packageId: Id
  /** "1": the one the editor offers. */
  type: string
}

/** A sensitive word found in a text waiting for review. */
export interface MatchedWord {
  word: string
  /** Its category; "politics" is marked more strongly. */
  label: string
}

export interface PostImage {
  id: Id
  url: string
  width: Numeric
  height: Numeric
  status: ReviewStatus
  /** Bytes. */
  size?: number
  extension?: string
}

export interface PostVideo {
  id: Id
  status: ReviewStatus
  /** 1: ready to play. */
  publishStatus: number
  /** A name with ".mp3" marks sound only, played from audioUrl. */
  fileName?: string
  audioUrl?: string
  imgUrl: string
  lowUrl?: string
  mediumUrl?: string
  highUrl?: string
  extremeUrl?: string
  /** As shown: "3:05" or "1:03:05". */
  totalTime: string
  /** 1: bullet comments are on. */
  openSubtitles?: Flag
  /** 1: viewers may send them. */
  allowSendSubtitles?: Flag
}

export interface PostAttachment {
  id: Id
  fileName: string
  status: ReviewStatus
  enablePreview?: Flag
  /** Seconds; above 0 marks sound. */
  mp3Duration?: number
  /** Cover of a sound file. */
  src?: string
  isHide?: Flag
  /** Bytes. */
  fileSize?: Numeric
}

/** Names an attachment (FILE) or a picture (IMAGE) of the post or comment. */
export interface AttachmentEntry {
  id: Id
  type: 'FILE' | 'IMAGE'
}

/** A picture of the rules text or of a linked page. */
export interface LinkedPicture {
  id: Id
  url: string
  width?: Numeric
  height?: Numeric
  extension?: string
}

/** A picture of the full-screen viewer. */
export interface ViewerImage {
  id: Id
  url: string
  originalUrl?: string
  downloadUrl?: string
  fileName?: string
  width: number
  height: number
  realWidth?: number
  realHeight?: number
}

export interface UploadedImage {
  id: Id
  url: string
  width: number
  height: number
}

export interface AttachmentPreview {
  /** Address of the document in the viewer. */
  wpsUrl: JsonText<{ url: string }>
  cloudToken: string
}

// ---------------------------------------------------------------- post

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

// ---------------------------------------------------------------- comments

/** 1 newest first, 3 by hotDegree. Also sent as text. */
export type CommentSort = 1 | 3

/** What comments and replies share. */
export interface CommentText {
  /** Of a reply: the comment it belongs to. */
  commentId: Id
  maskId: Id
  maskName: string
  maskType: MaskTypeNumber
  /** Wrote the post. */
  isOwner: Flag
  isGuest: Flag
  maskStrings?: MaskString[]
  /** HTML with markers. */
  content: string
  /** Order of the files and pictures. Null on replies. */
  attachments?: JsonText<AttachmentEntry[]> | null
  /** The files, under two spellings: send both, read either. */
  attachmentList?: PostAttachment[]
  attachmetList?: PostAttachment[]
  images?: PostImage[]
  videos?: PostVideo[]
  emojiList: EmojiItem[]
  matchedWordsDetail?: MatchedWord[]
  /** Also the paging cursor: it comes back unchanged. */
  createTime: Time
  /** Above 0: pinned. */
  isTop: number
  /** "top" also means pinned. */
  dataType?: string
  status: ReviewStatus
  deleteType?: number
  isLike: Flag
  likeCount: number
  isSelf: Flag
  isReport: Flag
  isRequestDeletion: Flag
  isDisableRanking?: Flag
  adminPermissionVo?: CommentAdminPermissions
}

export interface CommentRecord extends CommentText {
  /** Running number in the post. */
  floor: number
  hotDegree: number
  /** 1: belongs to the folded list. */
  isSpam: Flag
  commentReplyList: CommentReplyPage
  /** Only in the moderators' list, where replies stand between comments. */
  replyId?: Id
  isCommentReply?: Flag
}

export interface ReplyRecord extends CommentText {
  commentReplyId: Id
}

export interface CommentReplyPage {
  top: ReplyRecord[]
  list: ReplyRecord[]
  page: { totalRows: number }
  /** More replies after the last one. */
  allowUp: boolean
}

/** top and hot only have to be present to offer the switch. */
export interface CommentAdminPermissions {
  allowDelete?: Flag
  allowTransferToReview?: Flag
  top?: number
  hot?: number
}

export interface CommentPageResult {
  /** Pinned. */
  top: CommentRecord[]
  list: CommentRecord[]
  /** Comments and replies of the post together. */
  page: { totalRows: number }
  /** Size of the folded list. */
  spamCount?: number
  /** More above the first item. */
  allowDown: boolean
  /** More below the last item. */
  allowUp: boolean
  emojiData: EmojiItem[]
}

export interface CommentPageRequest {
  postId: Id
  /** Set: answer with the page that holds this comment. */
  commentId?: Id | null
  page: CommentPageCursor
  sortBy?: CommentSort | `${CommentSort}`
  /** Only comments by these masks; empty or null: all. */
  maskIds?: Id[] | null
}

/** Empty texts on a first page. */
export interface CommentPageCursor {
  /** 0: the page below the last item. 1: the page above the first one. */
  isNext: Flag
  pageSize: number
  firstCreationDate?: Time
  firstCommentId?: Id
  firstCommentHotDegree?: Numeric
  firstIsSpam?: Flag
  lastCreationDate?: Time
  lastCommentId?: Id
  lastCommentHotDegree?: Numeric
  lastIsSpam?: Flag
  curPage?: number
}

export interface ReplyPageRequest {
  commentId: Id
  page: { isNext: 0; pageSize: number; lastCreationDate?: Time }
  maskIds?: Id[] | null
}

/** List of all comments and replies for moderators. */
export interface PatrolPage {
  top: CommentRecord[]
  list: CommentRecord[]
  page: { totalPages: number; totalRows: number }
  emojiData: EmojiItem[]
}

/** Asked before something is written. */
export interface EstopCheck {
  /** 1: writing now bans the user from writing until estopDate. */
  estopFlag: Numeric
  estopDate?: Millis
}

export interface CommentPrecheck extends EstopCheck {
  /** 1: this mask will be shown as linked with the user's other nicknames here. */
  maskStringsFlag: Flag
}

export interface AiConfig {
  /** 1: the summary starts open. */
  aiPostSummaryDefaultStyle: Flag
  aiCommentSummaryDefaultStyle: Flag
}

export interface AiSummaryData {
  /** Markdown. */
  summary: string
  /** The user's vote: 1 liked, 2 disliked. */
  status: 0 | 1 | 2
  /** 1: show it. */
  summaryStatus: Flag
  likeCount: number
  dislikeCount: number
}

// ---------------------------------------------------------------- lists of posts

export interface Category {
  id: Id
  categoryName: string
}

export interface ListAuthor {
  maskId?: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
}

export interface CardImage {
  url: string
  width?: number
  height?: number
  extension?: string
}

export interface CardVideo {
  imgUrl: string
  totalTime: string
  /** Cannot be shown. */
  publicError?: boolean
}

/** Post in a list. */
export interface PostCardItem {
  /** The post's uuid. */
  postId: Id
  /** "special": a special subject, no post behind it. */
  topicType?: string
  url: string
  /** Opened first, then h5url, then url. */
  pexUrl?: string
  h5url?: string
  title: string
  summary?: string
  author: ListAuthor
  /** Cursor of most lists, with postId. */
  creationDate: Millis
  /** Read where creationDate is missing. */
  createTime?: Millis
  /** Read first in newspaper lists. */
  creationTime?: Millis
  lastCommentDate?: Millis
  viewCount: number
  commentCount: number
  /** The comments again, as search results give them. */
  replyCount?: number
  /** 0 none, 1 one, 2 several pictures. */
  imageType: 0 | 1 | 2
  images?: CardImage[]
  /** Of the single picture or the video's poster. */
  width?: number
  height?: number
  extension?: string
  /** Cover in the two-column layout. */
  coverImage?: CardImage
  video?: CardVideo
  /** 1: picture or poster across the whole card. */
  mobilePostListShowLargeImageStyle?: Flag
  mobileImageWidth?: Numeric
  /** Template number under either name: 10 vote, 12 activity. */
  templateType?: Numeric
  templateId?: Numeric
  /** fullEntry 0: no limit. endTime: milliseconds, or a text shown as it is. */
  activity?: { endTime: Numeric; numEntry: number; fullEntry: number }
  voteCount?: number
  /** 2: ended. */
  expireStatus?: number
  isSinking?: number
  /** Hidden from guests. */
  isHide?: Flag
  sectionName?: string
  publishSection?: string
  /** Names of the #topics# in the title. */
  subject?: string[]
  flags?: FlagMark[]
  /** Cursor of special subjects. */
  heat?: number
}

/** code names an icon; "STORAGE" (in a storage box) and "INVISIBLETOVISITORS" have a meaning. */
export interface FlagMark {
  code: string
}

/** Lists with pinned posts. */
export interface PinnedPostList {
  /** On the first page only. */
  topList: PostCardItem[]
  list: PostCardItem[]
}

export interface Section {
  id: Id
  sectionName: string
  categories: Category[]
  /** Only where posts are filtered by region. */
  city?: { hot: City[] }
  defaultSort?: 'LAST_REPLY' | 'LAST_POST'
  /** 1: two columns. */
  mobileSectionPostListStyle?: Flag
}

export interface City {
  code: string
  name: string
}

/** Circle. */
export interface Group {
  groupId: Id
  name: string
  logoUrl: string
  /** "PRIVATE": private. Empty: nobody can join. */
  groupType: string
  isJoined: Flag
  isSharable: Flag
  postCount: number
  memberCount: number
  introduction: string
  /** Must be there, if only empty: without it the answer counts as failed. */
  categories: Category[]
  allowWritePost: Flag
}

/** Special subject. */
export interface Subject {
  title: string
  logoUrl: string
  introduction: string
  totalPostCount: number
  totalViewCount: number
  totalCommentCount: number
  isSharable: Flag
  /** Must be there, as in Group. */
  generalSubjectCategoryList: Category[]
}

export interface SubjectRecommendItem {
  id: Id
  link: string
  images: CardImage[]
}

/** Hashtag topic. */
export interface Topic {
  id: Id
  /** Without the # signs. */
  name: string
  introduction: string
  totalReadCount: number
  totalPostCount: number
  allowFollow: Flag
  followed: Flag
  isSharable: Flag
  /** Both present: posts can be written from the topic. */
  resourceId?: Id
  resourceType?: string
}

export interface StoreBox {
  boxTitle: string
  sectionName: string
  sectionId: Id
}

/** Entry of the home page's head list. */
export interface HeadListEntry {
  /** Of the recommendation, not of the post. Cursor. */
  id: Id
  postId: Id
  topicType?: string
  /** "1" entries stand first. */
  isTop: '0' | '1'
  /** Sent back unchanged with a new order. */
  lastUpdateDate: Time
  isHide: Numeric
  /** Shown as the section. */
  moduleName: string
  /** "video" or other. */
  type: string
  /** 0 and 5 picture only, 1 none, 2 at the right, 3 wide, 4 three. */
  imageType: 0 | 1 | 2 | 3 | 4 | 5
  imgUrl: string[]
  /** As shown. */
  videoLength?: string
  /** "activity" and "poll" show no pictures. */
  postType?: string
  /** 3: ended. */
  activity?: { status: number }
  title: string
  url: string
  pexUrl?: string
  viewCount: number
  commentCount: number
}

export type HotTab = 'click' | 'comment' | 'reply' | 'technical'

export interface HotItem {
  postId: Id
  title: string
  /** "special": opened by specialUrl. */
  topicType?: string
  specialUrl?: string
  pexUrl?: string
  h5url?: string
  url?: string
  templateType?: Numeric
  templateId?: Numeric
}

export interface HotRecommendation extends HotItem {
  /** Present: pinned above the list. */
  id?: Id
}

export interface HotCommentItem {
  postId: Id
  commentId: Id
  /** Title of the post. */
  title: string
  content: string
  commentUrl?: string
  /** Picture, or poster of a video. */
  imageCover?: string
  width?: number
  height?: number
  extension?: string
  /** Only has to be present. */
  video?: unknown
  videoTime?: string
  /** duration: seconds. */
  attachment?: {
    extension: string
    name: string
    duration: number
    coverUrlDay?: string
    coverUrlNight?: string
  }
}

export interface HotRankingsResult {
  /** HotCommentItem for "comment", HotItem for the other tabs. */
  list: (HotItem | HotCommentItem)[]
  page: { curPage: number; pageSize: number; totalPages: number }
  emojiData: EmojiItem[]
}

export interface VideoItem {
  postId: Id
  id?: Id
  title: string
  url: string
  pexUrl?: string
  viewCount: number
  commentCount: number
  coverUrl: string
  totalTime: string
  /** 0, 2: cannot be shown. */
  publishStatus: number
  /** Cursor, with postId. */
  creationDate: Millis
  author: ListAuthor
}

export interface RecommendVideoItem extends Omit<VideoItem, 'creationDate' | 'author'> {
  /** Cursor. */
  sortNum: number
  createTime: Millis
  avatarUrl: string
  maskName: string
  maskType: MaskKind
  maskId: Id
}

/** Newspaper article. */
export interface PaperArticle {
  postId: Id
  topicType?: string
  title: string
  url: string
  pexUrl?: string
  viewCount: number
  commentCount: number
  imageType: 0 | 1 | 2
  imageUrls: string[]
  /** Cursor, with postId and listIndex. */
  creationTime: Millis
  listIndex: number
}

export interface PeriodicalEntry {
  periodicalId: Id
  issueNo: string
  /** Begins with the day: "2026-03-31". */
  publishDate: string
  /** Entries without it are dropped. */
  year: Numeric
  coverUrl?: string
}

export interface PeriodicalDetail {
  /** lastUpdateDate: "2026-03-31 18:00:00". */
  periodical: { issueNo: string; lastUpdateDate: string; thumbnailUrl: string }
  layoutList: { periodicalId: Id; name: string; articleDisplayList: PeriodicalArticle[] }[]
}

export interface PeriodicalArticle {
  postUuid: Id
  listTitle: string
  url: string
  listImgUrl?: string
  pageView?: number
  commentNumber?: number
}

// ---------------------------------------------------------------- search

/** Texts are HTML with the found words marked, except the title of a "RECOMMEND" entry. */
export interface SearchResultItem extends Partial<Omit<PostCardItem, 'author'>> {
  id: Id
  uuid?: Id
  /** "SPACE" a mask, "COMMENT" and "COMMENT_REPLY" a comment, else a post. */
  contentType: string
  content?: string
  /** Covers of the video tab. */
  imgUrl?: string[]
  author: ListAuthor & { followed?: Flag; fans?: number }
}

export interface SearchResult {
  list: SearchResultItem[]
  /** The first entry is shown above the list. */
  recommend?: SearchResultItem[]
  page: { totalRows: number; curPage: number; totalPages: number }
  // Come back with the report of a click.
  sourceAppId: string
  uniqueKey: string
  serviceId: string
}

export interface SearchRequest {
  type: 'all' | 'forum' | 'paper' | 'video' | 'user'
  keyword: string
  /** Id of an option; "score" by default. */
  sortBy: string
  /** From 1. */
  page: number
  pageSize: number
  /** "all" by default, as filterType. */
  dateRange: string
  filterType: string
  sectionId: Id
  categoryId: Id
  /** ["0"]: all regions. */
  regionCode: string[]
  /** Only with type "paper": one number. */
  paperTypes?: number[]
}

export interface SearchOption {
  id: string
  name: string
  /** 1: choosing it shows the regions. */
  isShowRegion?: Flag
}

export interface SearchPageConfig {
  /** In this order: all, forum, newspaper, video. */
  types: SearchTypeConfig[]
}

export interface SearchTypeConfig {
  id: string
  name: string
  filterItems: {
    filterTypes?: SearchOption[]
    sortTypes?: SearchOption[]
    dateRanges?: SearchOption[]
    /** The ids are digits: they are sent as numbers. */
    paperTypes?: SearchOption[]
    sectionCategories?: { sectionId: Id; categoryId: Id; name: string; isShowRegion?: Flag }[]
    regions?: City[]
  }
}

// ---------------------------------------------------------------- writing posts

export interface FieldOption {
  optionId: string
  optionName: string
  /** Of an end time: "7_DAY", "1_MONTH"; of one the user sets: milliseconds as text. */
  optionValue: string
}

export interface TemplateField {
  fieldId: Id
  fieldType: FieldType
  fieldName: string
  required: Flag
  maxLength?: number
  fieldPlaceholder: string
  options: FieldOption[]
  templateId: string
}

export interface PostTemplate {
  /** "1" to "8" service posts, "9" general, "10" vote, "11" video. */
  templateId: string
  typeName: string
  fields: TemplateField[]
}

/** 1: the switch of that name is offered. */
export interface PostingSwitches {
  guestVisible: Flag
  allowForbidComment: Flag
  allowSetInvisible: Flag
}

export interface PostingSection extends PostingSwitches {
  id: Id
  sectionName: string
  tags: { id: Id; name: string; associatedCategoryId: Id }[]
  /** 1: a tag must be chosen. */
  postTagRequired: Flag
}

/** A template and the sections that take it. */
export interface PostingEntry {
  postType: PostTemplate
  sectionList: PostingSection[]
}

export interface CirclePosting {
  groupInfo: Pick<Group, 'groupId' | 'name' | 'categories'>
  sectionInfo: PostingSwitches & { id: Id; postTypeList: PostTemplate[] }
}

/** Not the form in which the field is read later: see README, "What is written is not what is read". */
export interface PublishField {
  fieldId: Id
  fieldType: FieldType
  fieldValue: string
  /** The chosen end time of a vote. */
  options?: FieldOption[]
}

export interface PublishPost {
  templateId: string
  sectionId: Id
  maskId: Id
  /** 1: hidden from guests. */
  isHide: Flag
  isForbidComment: Flag
  isInvisible: Flag
  /** Minutes, UTC minus local time: -480 for UTC+8. */
  timeZone: number
  fields: PublishField[]
  clientType: ClientType
}

export interface PublishSectionPost extends PublishPost {
  /** The chosen tag, or empty. */
  resourceId: Id
  resourceType: 'TAG'
}

export interface PublishCirclePost extends PublishPost {
  groupId: Id
  groupCategoryId: Id
}

/** Of posts and comments: 1 messenger, 4 Android, 5 iOS, 7 Corvel; 0 unknown (older build). */
export type ClientType = 0 | 1 | 4 | 5 | 7
/** Of message boards: 1 Android, 2 iOS, 3 Corvel. */
export type BoardClientType = 1 | 2 | 3

// ---------------------------------------------------------------- user space

export interface UnreadCounts {
  interactiveMessageCount: Numeric
  systemMessageCount: Numeric
  subscriptionMessageCount: Numeric
}

/** Addresses name their target in the query: maskId, or resourceType "MESSAGE_BOARD" and resourceId. */
export interface InteractingMessage {
  id: Id
  messageTime: Time
  /** The user's mask it was sent to. */
  maskId?: Id
  /** Who acted. content: what they did. */
  mainBody: {
    avatarUrl: string
    maskName: string
    maskType: MaskKind
    maskJumpUrl: string
    content: string
  }
  /** Whose message board it concerns. */
  tail?: { avatarUrl: string; maskName: string; maskType: MaskKind; jumpUrl: string }
  extension: MessageExtension[]
}

/** The text is the first "message", "comment" or "subtitle"; its source the first "message" or "title". */
export interface MessageExtension {
  style: 'message' | 'comment' | 'subtitle' | 'title'
  content: string
  jumpUrl: string
}

export interface SystemMessage {
  id: Id
  messageTime: Time
  /** The user's mask it was sent to. */
  maskId?: Id
  /** ${name} in content stands for mapping[name]. "endTime" holds milliseconds. */
  body: { content: string; mapping?: Record<string, { value: string; jumpUrl?: string }> }
  jumpUrl?: string
}

export interface SubscribedMessage {
  id: Id
  time: Time
  avatar: string
  maskId: Id
  maskName: string
  maskType: MaskKind
  maskUrl: string
  title: string
  summary: string
  titleHitWords: HitWord[]
  summaryHitWords: HitWord[]
  comments: number
  view: number
  publishTime: Millis
  contentUrl: string
  publishSection: string
  /** With "COMMENT" in it: a comment. */
  contentType: string
}

/** Positions in the text, both ends included. */
export interface HitWord {
  indices: { startIndex: number; endIndex: number }[]
}

export interface FavoriteItem {
  postId: Id
  title: string
  sectionName?: string
  viewCount: number
  commentCount: number
  pexUrl?: string
  url: string
  /** The older build reads this address. */
  postUrl?: string
  topics?: string[]
  lastFavoriteTime: Time
}

export interface FollowedMask {
  maskId: Id
  maskName: string
  avatarUrl: string
  maskType: MaskKind
  lastFollowTime: Time
}

export interface FollowedTopic {
  topicId: Id
  topicName: string
  lastFollowTime: Time
}

export interface JoinedCircle {
  groupId: Id
  name: string
  logoUrl: string
  maskType?: MaskKind
  lastJoinedTime: Time
}

export interface MyCommentItem {
  commentId: Id
  createDate: Millis
  authorMaskId: Id
  content: string
  /** Title of the post. */
  title: string
  postUrl: string
}

/** Comment on a mask's public page. */
export interface MaskComment {
  commentId: Id
  createDate: Millis
  content: string
  sectionName: string
  title: string
  /** Carries "&commentId=". */
  postUrl: string
}

export interface MessageBoardPage {
  list: MessageBoardEntry[]
  emojiData: EmojiItem[]
  totalCount: number
}

/** Entry of a message board, or with commentReplyId a reply to one. */
export interface MessageBoardEntry {
  commentId: Id
  commentReplyId?: Id
  maskId: Id
  maskName: string
  maskAvatarUrl: string
  maskType: MaskKind
  content: string
  /** Addresses. */
  images?: string[]
  createTime: Time
  replyCount?: number
  /** The first ones on a board, a page of them when asked for. */
  commentReplyList?: MessageBoardEntry[]
  /** Only with a page of replies. */
  emojiData?: EmojiItem[]
}

export interface FeedbackRequest {
  content: string
  imageIds: Id[]
  attachmentIds: Id[]
  anonymity: boolean
  appVersion: string
  systemVersion: string
  deviceModel: string
  systemType: 'CORVEL' | 'IOS' | 'ANDROID'
}

// ---------------------------------------------------------------- reports and deletion

export interface ReportReason {
  optionId: Id
  name: string
}

export interface DeleteReason {
  id: Id
  content: string
  /** Notice to the author; empty: none. */
  message: string
  negativeScore: number
  friendlyScore: number
  /** Length of the ban from writing; 0: none. */
  estopTime: number
}

export interface DeleteReasons {
  deleteReasonList: DeleteReason[]
  /** 1: a negative score can be given. */
  isOpenAutoEstop: Flag
}

/** Deletion from within a post. */
export interface DeleteRequest {
  /** One id; empty when memo holds a reason in own words; [null] when nobody was asked for a reason. */
  reasonIdList: (Id | null)[]
  memo: string
  deleteMessage: string
  /** 1: friendlyScore is above 0. */
  subFriendlyScore: Flag
  isSendMessage: Flag
  negativeScore: number
  friendlyScore: number
  isDeleteDoEstop: Flag
  estopTime: 0
}

/** Deletion from a review queue. Pictures, files and videos send no reason, memo or scores. */
export interface AdminDeleteRequest {
  userViewStatus: ViewStatus
  idList: Id[]
  reasonIdList?: Id[]
  memo?: string
  negativeScore?: number
  friendlyScore?: number
  deleteMessage: string
  isSendMessage: Flag
  isDeleteDoEstop: Flag
  subFriendlyScore: Flag
}

export interface ReportHandleRequest {
  /** denounceId of the reports. */
  idList: Id[]
  /** Notice to who reported. */
  messageContent: string
  /** 0: the content stays. */
  isDelContent: Flag
  isSendMessage: Flag
  /** Notice to the author. */
  deleteMessage: string
  friendlyScore: number
  negativeScore: number
  reasonIdList: Id[]
  subFriendlyScore: Flag
  memo: string
  isDeleteDoEstop: 0
}

// ---------------------------------------------------------------- moderation

/** 0 for manual review, 4 published and reviewed after, 1 approved, 2 rejected, 5 waiting for the scan. */
export type AuditStatus = 0 | 1 | 2 | 4 | 5
/** The same as text, where ids are approved, deleted or checked. */
export type ViewStatus = '0' | '1' | '2' | '4'

export interface AuditSection {
  id: Id
  sectionName: string
  /** Items waiting. */
  totalRows: Numeric
}

/** Body of the lists that page by number and cursor together. */
export interface AuditListParams {
  /** From 1. */
  currentPage: number
  pageSize: number
  /** Absent or empty: all sections. */
  sectionId?: Id
  /** Cursor: those of the last answer. The post list sends the last post's id. */
  lastTime?: Time
  id?: Id | null
  /** The cursor again. */
  pageParam?: { lastTime: Time; id: Id }
}

export interface AuditListPage<T> {
  list: T[]
  lastTime: Time
  id: Id
  /** No further page. */
  isEndPage: boolean
}

export interface ImageAuditPage extends AuditListPage<ImageAudit> {
  lastProcessedTime: Time
}

export interface ApproveRequest {
  userViewStatus: ViewStatus
  auditIds: Id[]
}

export interface AuditCheckRequest {
  ids: Id[]
  /** Absent from the queue that waits for the scan. */
  status?: ViewStatus
}

/** Of an action on several items: the task to follow. On one item: null, the action is done. */
export type TaskId = Id | null

export interface AsyncTask {
  taskMattersTotalCount: number
  taskMattersFinishedCount: number
  /** 0 new, 1 at work, 2 failed, 10 done. */
  status: 0 | 1 | 2 | 10
  /** "55604": shown as a warning. */
  errorCode?: string
  errorMessage?: string
}

/** What the items of several queues share. */
export interface AuditItem {
  id: Id
  title: string
  sectionName: string
  flags: FlagMark[]
  matchedWords?: string[]
  matchedWordsDetail?: MatchedWord[]
}

export interface PostAudit extends AuditItem {
  href: string
  /** The title again, where words matched. */
  titleKey?: string
  /** Passages around matched words. */
  contentKey?: { word: string }[]
  /** Why the machine decided so. */
  decisionDetail?: string
  authorName: string
  publishTime: Time
}

export interface CommentAudit extends AuditItem {
  url: string
  maskName: string
  creationDate: Millis
  content: string
  contentKey?: { word: string }[]
  isBlackUser: boolean
}

export interface BulletAudit extends AuditItem {
  href: string
  authorName: string
  publishTime: Millis
  content: string
  contentKey?: { word: string }[]
  decisionDetail?: string
}

export interface AttachAudit extends AuditItem {
  attachmentId: Id
  fileName: string
  /** Seconds. */
  mp3Duration?: number
  href: string
  authorName: string
  publishTime: Time
}

export interface VideoAudit extends AuditItem {
  href: string
  author: string
  creationDate: Millis
  /** 0 at work, 2 failed, else ready. */
  transCodingStatus: number
  videoImgUrl: string
  totalTime: string
}

export interface VideoAuditDetail {
  title: string
  creationDate: Millis
  href: string
  decisionDetail: string
  videoImgUrl: string
  lowUrl?: string
  mediumUrl?: string
  highUrl?: string
  extremeUrl?: string
}

export interface ImageAudit {
  auditId: Id
  sectionId: Id
  checkStatus: AuditStatus
  thumbUrl: string
  urlThumbWidth: number
  urlThumbHeight: number
  /** Seconds. */
  time: number
  processedTime?: Millis

  // Read when one image is asked for.
  flags: FlagMark[]
  title?: string
  creationDate?: Millis
  /** Finding of the machine. */
  checkDataContent?: string
  detail?: { category: string; confidence: number }[]
  textMatchedDetails?: { label: string; words: string[] }[]
  /** The post, or the circle when imageType is "GROUP". */
  parentResourceId: Id
  imageType: string
  url: string
}

export interface ReportEntry {
  /** Who reported. */
  denounceFrom: string
  denounceOptions: string
  denounceReason: string
  denounceTime: Millis
  /** 1: the content was deleted. */
  disposalResult?: number
  /** 3: no result is shown. */
  processType?: number
}

/** Reported content with its first report. */
export interface ReportAudit extends ReportEntry {
  denounceId: Id
  authorName: string
  creationDate: Millis
  floorName?: string
  sectionName: string
  title: string
  href: string
  flags: FlagMark[]
  denounceContent: string
  denounceFromOthers?: ReportEntry[]
  matchedWords?: string[]
}

export interface TodoEntry {
  name: string
  subName?: string
  count: number
  /** After "#" stands the page of the queue: /thememng, /replymng, /bulletmng, /imagemng, /attachmng, /videomng, /reportmng. */
  url: string
  showPoint?: boolean
}

export interface HeadListSortEntry {
  id: Id
  sortNum: null
  lastUpdateDate: Time
}

export interface RecommendRequest {
  title: string
  link: string
  resourceType: 'POST'
  /** At most one. */
  imageIds: Id[]
  category: string
  isHide: Flag
  channel: 'MOBILE_HOME'
  cardId: '1'
  isTop: 0
  /** The post. */
  resourceId: Id
  subtitle: ''
  summary: ''
  isLandscape: 1
  /** 2 picture at the right, 0 none. */
  imageMode: 0 | 2
}

/** Pictures found behind a link. */
export interface LinkCheckResult {
  contentImages: LinkedPicture[]
  coverImages: LinkedPicture[]
}

// ---------------------------------------------------------------- activities

/** Enrolment form of a post. The odd spelling is part of the names. */
export interface EnrollmentActivity {
  properties: EnrollmentProperty[]
  /** Milliseconds; 0 or empty: none. */
  enroleLimitTime?: Numeric
  /** 0 or empty: none. */
  enroleLimitNumber?: number | ''
  enrolledNumber: number
  isEnrolled: boolean
  remainingNumber?: number
}

export interface EnrollmentProperty {
  id: Id
  propertiesType:
    | 'TEXT'
    | 'NAME'
    | 'EMPLOYEE_NUMBER'
    | 'NUMBER'
    | 'DATE'
    | 'RADIO_BUTTON'
    | 'CHECKBOX'
    | 'JOIN_NUMBER'
  propertiesName: string
  propertiesDesc: string
  /** The answer given. Of options their names, joined by ",". */
  propertiesValue?: string
  options?: { id: Id; optionName: string }[]
}

export interface EnrollAnswer {
  activityPropertiesId: Id
  /** Of options their ids, joined by ",". */
  propertiesValue: Numeric
}

/** Activity in which gifts can be applied for. */
export interface BlessingActivity {
  /** status: 1 not started, 2 open, 3 ended. Times: milliseconds. */
  activity: { id: Id; name: string; status: 1 | 2 | 3; startTime: Numeric; endTime: Numeric }
  cards: BlessingCard[]
  images: BlessingImage[]
  /** The user's applications. */
  giftFeedbacks: GiftFeedback[]
  userName: string
  employeeNumber: string
  uuid: Id
  mobile: string
  suggestion: string
  showConnectUser: boolean
  formCard?: { backgroundColor?: string }
}

export interface BlessingCard {
  /** 0 picture and text, 1 form. */
  type: 0 | 1
  fields: CardField[]
  gifts?: BlessingGift[]
}

/**
 * Keys with underscores or in camel case. Picture card: app_background_id, content (HTML with image markers),
 * background_color, color, display_name. Form card: app_background_id, background_color, address_type ("0", "1" or "0,1"),
 * max_gift_applied_number, fixed_send_info ("1"), send_name, send_mobile, predict_time (milliseconds),
 * pre_bless_content (JSON text of string[]), form_card ({ backgroundColor }).
 */
export interface CardField {
  key: string
  value: string | number | { backgroundColor?: string }
}

export interface BlessingImage {
  id: Id
  url: string
  width: number
  height: number
}

export interface BlessingGift {
  id: Id
  cardId: Id
  imageId: Id
  name: string
  content: string
}

/** 0 picked up inside the company, 1 by mail. */
export type GiftAddressType = 0 | 1

/** Places, recipient and sender of an application. Level 3, address and sender only by mail. */
export interface GiftAddress {
  l1LocationId: Id
  l1LocationName: string
  l2LocationId: Id
  l2LocationName: string
  l3LocationId?: Id
  l3LocationName?: string
  recipientAddress?: string
  recipientName: string
  /** Only when picked up. */
  recipientUuid?: Id
  recipientMobile: string
  sendName?: string
  sendMobile?: string
}

export interface GiftFeedback extends GiftAddress {
  id: Id
  giftId: Id
  addressType: GiftAddressType
  blessContent?: string
  /** Parcel number. */
  express?: string
  expressCompany?: string
  mailContacts?: { name?: string; k7account?: string }[]
}

/** Texts come HTML-escaped: unescape them on storing. */
export interface GiftSubmitCard extends GiftAddress {
  activityId: Id
  cardId: Id
  giftId: Id
  addressType: GiftAddressType
  blessContent?: string
}

export interface UserSuggestion {
  employeeNumber: string
  nameCn: string
  nameEn: string
  uuid: Id
}

export interface LocationItem {
  id: Id
  name: string
}

// ---------------------------------------------------------------- monitoring

/** Remote settings of the monitoring kit: the whole answer, without envelope. Any key is taken over into its settings. */
export interface TrackerloadReply {
  appId: string
  /** Without "https://". */
  collectorUrl: string
  // These four may also come as JSON text.
  collectorElementGroup?: Record<string, string[]> | JsonText<Record<string, string[]>>
  /** Should name the collector itself. */
  collectorFilters?: string[] | JsonText<string[]>
  fmpConfig?: unknown[] | JsonText<unknown[]>
  trackerProperties?:
    | { switchName: string; switchValue: Numeric }[]
    | JsonText<{ switchName: string; switchValue: Numeric }[]>
  /** false drops every event. */
  enable?: boolean
  /** Milliseconds between reports. */
  intervalUpload?: number
  enableAPM?: number
  isFmp?: unknown
  subAppkeys?: unknown
  ABVersion?: string
  freezeThreshold?: number
  whiteScreenPointThreshold?: number
  whiteScreenMaxDetectTime?: number
  whiteScreenPoints?: string
  whiteScreenDomSelectors?: string[]
  // Copied into every event.
  markuv?: string
  loginUid?: string
  enterpriseId?: string
  userEnterpriseId?: string
  enableTourist?: unknown
  netEnv?: unknown
  isDebug?: unknown
  [setting: string]: unknown
}
