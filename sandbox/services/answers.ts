/*
 * Maps the paths of the simulated services to the types of the data they answer with. `Answers` is
 * keyed by path alone, without the HTTP method, and a key must match the path given to `get`,
 * `post`, `put` or `del` exactly, including the names of its parameters. For a listed path, the
 * first overload of `Verb` applies, which takes `unknown`, so the compiler doesn't compare a
 * route's answer with the type named here. `Queue` and `Messages` generate families of similar
 * paths, and the remaining ones are written out.
 */
import type {
  AiConfig,
  AiSummaryData,
  AppConfig,
  AsyncTask,
  AttachAudit,
  AttachmentPreview,
  AuditListPage,
  AuditSection,
  BarrageReply,
  BlessingActivity,
  BoardMasks,
  BulletAudit,
  CirclePosting,
  City,
  CommentAudit,
  CommentPageResult,
  CommentPrecheck,
  CommentRecord,
  DeleteReasons,
  EmojiItem,
  EmojiPackage,
  EstopCheck,
  FavoriteItem,
  FollowedMask,
  FollowedTopic,
  FunctionPermission,
  Group,
  HeadListEntry,
  HotCommentItem,
  HotItem,
  HotRecommendation,
  ImageAuditPage,
  InteractingMessage,
  JoinedCircle,
  LinkCheckResult,
  LinkedPicture,
  LocationItem,
  Mask,
  MaskComment,
  MaskProperties,
  MaskRecord,
  MaskSearchItem,
  MaskSpaceUser,
  MessageBoardEntry,
  MessageBoardPage,
  MyCommentItem,
  MyMasks,
  NicknameSetting,
  PaperArticle,
  PatrolPage,
  PeriodicalDetail,
  PeriodicalEntry,
  PinnedPostList,
  Post,
  PostAudit,
  PostCardItem,
  PostCommon,
  PostingEntry,
  Privilege,
  RecommendVideoItem,
  RelatedVideo,
  ReportAudit,
  ReportReason,
  SearchPageConfig,
  SearchResult,
  Section,
  ShareData,
  StoreBox,
  Subject,
  SubjectRecommendItem,
  SubscribedMessage,
  SystemMessage,
  TodoEntry,
  Topic,
  TransferSection,
  UnreadCounts,
  UploadedImage,
  UserInfo,
  UserSuggestion,
  VideoAudit,
  VideoAuditDetail,
  VideoItem,
  ViewerImage,
} from '../../src/core/records'

/**
 * The part of a moderation queue's path that selects the tab, between the queue's own path and
 * `/list`. `scan/wait` contains a slash and so fills two path segments, as in
 * `/mngapi/app/mng/v1/videos/scan/wait/list`. `reject` and `rejected` are separate tabs with
 * separate paths. A value added here adds a path to all five queues that `Answers` extends, but it
 * only declares the type: the route itself still has to be defined.
 */
type AuditTab = 'manual' | 'prereview' | 'approved' | 'rejected' | 'reject' | 'scan/wait'
/**
 * The template literal is expanded for each `AuditTab`, so `Queue<'v1/videos', VideoAudit>` has
 * six keys, from `/mngapi/app/mng/v1/videos/manual/list` to
 * `/mngapi/app/mng/v1/videos/scan/wait/list`, and each answers `AuditListPage<VideoAudit>`. `Path`
 * must have no slash at its start or end, because the template adds both. It includes the version,
 * since the queues differ in it. Pass a literal, not the type `string`: that would produce a
 * pattern that matches many paths instead of a list of known keys.
 */
type Queue<Path extends string, Item> = Record<
  `/mngapi/app/mng/${Path}/${AuditTab}/list`,
  AuditListPage<Item>
>
/**
 * Gives each kind of message two paths with the same answer type. The `read/` variant brings its
 * own slash and so adds a whole segment: `Messages<'system', SystemMessage>` contains
 * `/qzperson/app/user/v1/messages/system/read/list/get`. Adding a slash to the template as well
 * would double it there. These routes answer a bare array, whereas a `Queue` answers an
 * `AuditListPage`. The unread count has a similar path but another shape, so it is listed
 * separately in `Answers`.
 */
type Messages<Kind extends string, Message> = Record<
  `/qzperson/app/user/v1/messages/${Kind}/${'' | 'read/'}list/get`,
  Message[]
>

/**
 * Response types by route. `withNulls` parses this file to find the optional fields: if they are
 * missing, it sets them to null, like the real services.
 */
export interface Answers
  extends Queue<'v2/posts', PostAudit>,
    Queue<'v2/comments/audit', CommentAudit>,
    Queue<'v1/subtitles/audit', BulletAudit>,
    Queue<'v1/attachments', AttachAudit>,
    Queue<'v1/videos', VideoAudit>,
    Messages<'interactive', InteractingMessage>,
    Messages<'system', SystemMessage>,
    Messages<'subscription', SubscribedMessage> {
  '/qzapi/app/user/v1/posts/:postId': Post
  '/qzapi/app/user/v1/posts/preview/qrcode/:code': Post
  '/qzapi/app/user/v1/posts/list': Post[]
  '/qzapi/user/post/common/:postId/get': PostCommon
  '/qzapi/app/user/v1/posts/:postId/videos': { relatedVideoList: RelatedVideo[] }
  '/qzapi/app/user/v1/posts/images/get': { images: ViewerImage[] }
  '/qzapi/app/user/v1/share/post/info': ShareData
  '/qzapi/app/user/v1/share/group/info': ShareData
  '/qzapi/app/user/v1/share/topic/info': ShareData
  '/qzapi/app/user/v1/share/subject/info': ShareData
  '/qzapi/app/user/v1/post/comment/list/get': CommentPageResult
  '/qzapi/app/user/v1/post/comment/list/pin': CommentPageResult
  '/qzapi/app/user/v1/post/comment/list/unpin': CommentPageResult
  '/qzapi/app/user/v1/post/spam/comment/list/get': CommentPageResult
  '/qzapi/app/user/v1/post/spam/comment/list/unpin': CommentPageResult
  '/qzapi/app/user/v1/post/comment/reply/list/get': CommentRecord
  '/qzapi/app/user/v1/posts/comments/precheck/:postId/:maskId': CommentPrecheck
  '/qzapi/app/user/v1/posts/comments/:commentId/reply/estop/precheck': CommentPrecheck
  '/qzperson/app/user/v1/posts/:postId/comments/masks': Mask[]
  '/qzperson/app/user/v1/maskname/list': Mask[]
  '/qzperson/app/user/v1/posts/:sectionId/masks': Mask[]
  '/qzapi/app/user/v1/sections/info': Section[]
  '/qzapi/app/user/v1/sections/:sectionId/city/list': { hot: City[] }
  '/qzgw/app/user/v1/sections/posts/list/get': PostCardItem[]
  '/qzgw/app/user/v1/groups/posts/list/get': PostCardItem[]
  '/qzapi/app/user/v1/subjects/general/posts/list': PostCardItem[]
  '/qzapi/app/user/v1/post/mask/space/list': PostCardItem[]
  '/qzgw/app/user/v1/post/individual/list/get': PostCardItem[]
  '/qzapi/app/user/v1/groups': Group
  '/qzapi/app/user/v1/topic/:topicId/info': Topic
  '/qzapi/app/user/v1/topic/info/get': Topic
  '/qzapi/app/user/v1/topic/posts/list': PinnedPostList
  '/qzgw/app/user/v1/topic/posts/list': PinnedPostList
  '/qzapi/app/user/v1/storebox/posts': PinnedPostList
  '/qzapi/app/user/v1/subject/general/info': Subject
  '/qzrecommend/app/user/v1/subject/recommend/list': SubjectRecommendItem[]
  '/qzapi/app/user/v1/storebox/:boxId': StoreBox
  // Not a union type: in one, `withNulls` would only find the fields that both types have.
  '/qzapi/app/user/v1/hotlist/rankings': { list: (HotItem & Partial<HotCommentItem>)[] }
  '/qzrecommend/app/user/v1/recommend/hotlist': HotRecommendation
  '/qzgw/app/user/v1/home/recommends': HeadListEntry[]
  '/qzgw/app/user/v1/videos': VideoItem[]
  '/qzgw/app/user/v1/recommend/videos': RecommendVideoItem[]
  '/qzapi/app/user/v1/qelvorer/article/list': PaperArticle[]
  '/qzapi/app/user/v1/kq/article/list': PaperArticle[]
  '/qzapi/app/user/v1/paper/xqp/article/list': PaperArticle[]
  '/paper/services/mobile/periodical/list/page/:pageSize/:curPage': {
    /**
     * The array is wrapped in an object here, unlike in the article lists above, which are bare
     * arrays. The field isn't optional, so it isn't among those that get null when missing, and
     * the route has to send it even if there are no entries. In the path, the page size comes
     * before the page number: `/page/20/3` gives a `pageSize` of "20" and a `curPage` of "3", both
     * as strings.
     */
    periodicalList: PeriodicalEntry[]
  }
  '/paper/services/userPeriodical/detailList/:periodicalId': PeriodicalDetail
  '/qzperson/app/user/v1/users/info': UserInfo
  '/qzperson/app/user/v1/individual/maskname/list/for/messageboard': BoardMasks
  '/qzperson/app/user/v1/mask/list/get': MaskRecord[]
  '/qzperson/app/user/v1/mask/public/properties/list/get': MaskProperties[]
  '/qzperson/app/user/v1/fuzzy/query/masks/list': MaskSearchItem[]
  '/qzperson/app/user/v1/base/function/permission/get': FunctionPermission[]
  '/qzperson/app/user/v1/individual/mask/space': MaskSpaceUser
  '/qzapi/app/user/v1/mask/space/comments/list': MaskComment[]
  '/qzapi/app/user/v1/comment/individual/list/get': MyCommentItem[]
  '/qzperson/app/user/v1/myfavorites/list': FavoriteItem[]
  '/qzperson/app/user/v1/individual/myfollow/mask/list': FollowedMask[]
  '/qzperson/app/user/v1/individual/myfollow/topic/list': FollowedTopic[]
  '/qzapi/app/user/v1/groups/individual/list': JoinedCircle[]
  '/qzperson/app/user/v1/mask/list': MyMasks
  '/qzperson/app/user/v1/nickname/setting': NicknameSetting
  '/qzperson/app/user/v1/individual/privilege/unused/list': Privilege[]
  '/qzperson/app/user/v1/individual/privilege/used/list': Privilege[]
  '/qzperson/app/user/v1/individual/privilege/expired/list': Privilege[]
  '/qzperson/app/user/v1/default/emoji/recent/list': EmojiItem[]
  '/qzapi/app/user/v1/emoji/list': EmojiItem[]
  '/qzmedia/app/user/v1/attachments/preview': AttachmentPreview
  '/qzapi/app/user/v1/base/image/upload': UploadedImage
  '/qzapi/app/user/v1/images/:sectionId/upload': UploadedImage
  '/qzperson/app/user/v1/base/avatar/upload': UploadedImage
  '/qzrecommend/app/user/v1/recommend/image/upload': UploadedImage
  '/qzai/app/v1/user/post/summary/:postId': AiSummaryData
  '/qzai/app/v1/user/comment/summary/:postId': AiSummaryData
  '/qzai/app/user/v1/ai/configs': AiConfig
  '/qzapi/app/user/v1/configuration': AppConfig
  '/qzapi/app/user/v1/emoji/packages': EmojiPackage[]
  '/qzapi/app/user/v1/regulation': { imageList: LinkedPicture[] }
  '/qzapi/app/user/v1/denounces/options': ReportReason[]
  '/qzapi/app/user/v1/video/barrage': BarrageReply
  '/qzrecommend/app/user/v1/recommend/link/check': LinkCheckResult
  '/mngapi/app/mng/v1/comm/deletereason': DeleteReasons
  '/mngapi/app/mng/v1/common/delete/reason': DeleteReasons
  '/mngapi/app/mng/v1/posts/transfer/sections/:postId': TransferSection[]
  '/mngapi/app/mng/v1/post/:postId/patrol': PatrolPage
  '/mngapi/app/mng/v2/image/audit/list': ImageAuditPage
  '/mngapi/app/mng/v1/posts/denunciations': AuditListPage<ReportAudit>
  '/mngapi/app/mng/v1/videos/audit': VideoAuditDetail
  '/mngapi/app/mng/v1/posts/audit/sections': AuditSection[]
  '/mngapi/app/mng/v1/posts/comments/audit/sections': AuditSection[]
  '/mngapi/app/mng/v1/image/audit/secions': AuditSection[]
  '/mngapi/app/mng/v1/subtitles/audit/sections/:status': AuditSection[]
  '/mngapi/app/mng/v1/videos/audit/sections': AuditSection[]
  '/mngapi/app/mng/v1/attachments/:id/findUserSectionList': AuditSection[]
  '/mngapi/app/mng/v1/posts/denunciations/sections/:tab': AuditSection[]
  '/mngapi/app/mng/v1/async/task/query': AsyncTask
  '/qzapi/app/mng/v1/todo/list': TodoEntry[]
  '/qzapi/app/user/v2/posts/page': PostingEntry[]
  '/qzapi/app/user/v1/groups/posts/page': CirclePosting
  '/qzapi/app/user/v1/posts/estop/precheck/:sectionId': EstopCheck
  '/qzapi/app/user/v1/groups/:groupId/posts/estop/precheck': EstopCheck
  '/qzapi/app/user/v1/message/board/estop/precheck': EstopCheck
  '/qzapi/app/user/v2/search/get': SearchResult
  '/qzapi/app/user/v2/search/page': SearchPageConfig
  '/qzapi/app/user/v1/mask/space/messageboard/list': MessageBoardPage
  '/qzapi/app/user/v1/mask/space/messageboard/reply/list': MessageBoardEntry
  '/qzperson/app/user/v1/messages/unread/count': UnreadCounts
  '/activityapi/services/api/v1/activity': BlessingActivity
  '/activityapi/services/mng/v1/activity/preview': BlessingActivity
  '/activityapi/services/api/v1/location': LocationItem[]
  '/activityapi/services/api/v2/user/suggest': UserSuggestion[]
}
