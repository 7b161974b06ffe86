/*
 * Serves the moderation requests of the sandbox: approving, rejecting, deleting, transferring and
 * flagging posts, comments, replies and media. A change usually starts with a lookup that also
 * makes the moderator check, and then writes to the found object in place, so later reads of the
 * shared world see it. The tables for texts and media are built from small handler makers and
 * merged into the exported list. Throughout, status 0 stands for in review, 1 for approved and 2
 * for rejected or deleted.
 */
import type {
  DeleteReasons,
  Flag,
  Id,
  PatrolPage,
  PostAttachment,
  PostImage,
  PostVideo,
  ReviewStatus,
  TransferSection,
} from '../../../src/core/records'
import { type Call, forbidden, get, post, put, type Route } from '../call'
import type { StoredText } from '../comments'
import { emojis } from '../data/emojis'
import type { PostEntry } from '../data/entry'
import { compareIds } from '../paging'
import { canSee, showComment, showReply } from '../views'

/**
 * The moderator check comes before the lookup, and an unknown id is answered with the forbidden
 * error. The id comes from the path unless the caller passes one, as the transfer route does with
 * the id from its body.
 */
function postOf(call: Call, id = call.at.postId): PostEntry {
  call.moderator()
  const entry = call.world.posts.get(id)
  if (!entry) throw forbidden()
  return entry
}

/**
 * Serves comment and reply routes alike: a replyId in the path selects the reply lookup, otherwise
 * commentId is used. The stored object itself is returned, so callers change it directly.
 */
function commentOf(call: Call): StoredText {
  call.moderator()
  const { commentId, replyId } = call.at
  const text = replyId
    ? call.world.findReply(replyId)?.reply
    : call.world.findComment(commentId)?.comment
  if (!text) throw forbidden()
  return text
}

/**
 * Path values are strings, and '0' would count as true, so the value is converted first: '1'
 * becomes 1 and '0' becomes 0.
 */
const switched = (call: Call) => Number(call.at.value) as Flag

/**
 * Each pair holds the end of a route path and the post field it sets. The exported list turns
 * every pair into a PUT route that runs postOf first.
 */
const postSwitches: [path: string, change: (entry: PostEntry, value: Flag) => void][] = [
  ['copy/forbid/:value', ({ post }, value) => (post.watermark = value)],
  ['disableRanking/:value', ({ post }, value) => (post.isDisableRanking = value)],
  ['hide/:value', ({ post }, value) => (post.isHide = value)],
  ['isSharable/:value', ({ post }, value) => (post.isSharable = value)],
  ['isTop/:value', ({ post }, value) => (post.top = value)],
]

/**
 * Builds a handler from a lookup and a fixed status. The lookup throws when the target is missing,
 * so nothing is written in that case.
 */
const changeStatus =
  (find: (call: Call) => { status: ReviewStatus }, status: ReviewStatus) => (call: Call) => {
    find(call).status = status
    return null
  }

const mng = '/mngapi/app/mng/v1'

const textRoutes = (['comments/:commentId', 'commentReplys/:replyId'] as const).flatMap((path) => {
  // The parts are needed separately because disableRanking sits between them:
  // 'comments/:commentId' becomes 'comments/disableRanking/:commentId/:value'.
  const [kind, id] = path.split('/')
  return [
    put(`${mng}/${path}/audit/approve`, changeStatus(commentOf, 1)),
    post(`${mng}/${path}/turn/audit`, changeStatus(commentOf, 0)),
    post(`${mng}/${path}/delete`, (call) => {
      const text = commentOf(call)
      // A reply carries the commentId of its parent, so this finds the post for both kinds of
      // text.
      const entry = call.world.findComment(text.commentId)?.entry
      // The old status must be read before it is overwritten below. A text that already has status
      // 2 was counted off before, so deleting it again leaves commentCount alone.
      if (entry && text.status !== 2) entry.post.commentCount -= 1
      text.status = 2
      return null
    }),
    put(`${mng}/${path}/top/:value`, (call) => {
      // The flag and dataType must change together: 1 gives 'top', 0 clears it to an empty string.
      const isTop = switched(call)
      Object.assign(commentOf(call), { isTop, dataType: isTop ? 'top' : '' })
      return null
    }),
    put(`${mng}/${kind}/disableRanking/${id}/:value`, (call) => {
      commentOf(call).isDisableRanking = switched(call)
      return null
    }),
  ]
})

type Medium = PostImage | PostVideo | PostAttachment

/**
 * Makes a lookup for one kind of medium. It gathers the media of all posts, then those of one
 * comment thread, and returns the first with the wanted id. The result is the stored object, so
 * changeStatus alters the medium where it lives.
 */
const mediumOf =
  (list: 'images' | 'videos' | 'attachments', name: string) =>
  (call: Call): Medium => {
    const { posts, threadOf } = call.moderator() && call.world
    // The disapprove routes for images and videos have no id in their path, so it is taken from
    // the body under the same name.
    const id = call.at[name] ?? (call.body as Record<string, Id>)[name]
    // Comments keep their attachments under another property name than posts do.
    const inComments = list === 'attachments' ? 'attachmentList' : list
    // Of the sample comments, only those of this post contain media.
    const lively = posts.get('1004')
    const media: Medium[] = [
      ...[...posts.values()].flatMap(({ post }): Medium[] => post[list]),
      ...(lively ? threadOf(lively) : []).flatMap((item): Medium[] => item[inComments] ?? []),
    ]
    const found = media.find((medium) => medium.id === id)
    if (!found) throw forbidden()
    return found
  }

const image = mediumOf('images', 'imageId')
const video = mediumOf('videos', 'videoId')
const file = mediumOf('attachments', 'attachmentId')

const mediaRoutes: Route[] = [
  post(`${mng}/images/approve/:imageId/audit/approve`, changeStatus(image, 1)),
  put(`${mng}/images/disapprove`, changeStatus(image, 2)),
  post(`${mng}/images/:imageId/delete`, changeStatus(image, 2)),
  post(`${mng}/images/:imageId/transfer/review`, changeStatus(image, 0)),
  put(`${mng}/videos/approve/:videoId/audit/approve`, changeStatus(video, 1)),
  put(`${mng}/videos/approve/:videoId/transfer/review`, changeStatus(video, 0)),
  put(`${mng}/videos/disapprove`, changeStatus(video, 2)),
  post(`${mng}/videos/:videoId/delete`, changeStatus(video, 2)),
  put(`${mng}/attachments/:attachmentId/audit/approve`, changeStatus(file, 1)),
  put(`${mng}/attachments/:attachmentId/transfer/review`, changeStatus(file, 0)),
  put(`${mng}/attachments/:attachmentId/disapprove`, changeStatus(file, 2)),
  post(`${mng}/attachments/:attachmentId/delete`, changeStatus(file, 2)),
]

/**
 * Rows hold the text, the two scores and the estop time, in that order. Because a row mixes
 * strings and numbers, each value is converted back to its own type. Ids follow the position, so
 * the first row gets '1' and the fourth '4'.
 */
const deleteReasons = (): DeleteReasons => ({
  deleteReasonList: [
    ['广告或垃圾信息', 5, 2, 0],
    ['人身攻击', 10, 5, 3],
    ['泄露公司或个人信息', 20, 10, 7],
    ['与版块无关', 0, 0, 0],
  ].map(([content, negativeScore, friendlyScore, estopTime], index) => ({
    id: String(index + 1),
    content: String(content),
    message: `您发布的内容因“${content}”被删除，请遵守社区公约。`,
    negativeScore: Number(negativeScore),
    friendlyScore: Number(friendlyScore),
    estopTime: Number(estopTime),
  })),
  isOpenAutoEstop: 1,
})

export const moderationRoutes: Route[] = [
  get(`${mng}/comm/deletereason`, deleteReasons),
  get(`${mng}/common/delete/reason`, deleteReasons),
  ...postSwitches.map(([path, change]) =>
    put(`${mng}/posts/:postId/${path}`, (call) => {
      change(postOf(call), switched(call))
      return null
    }),
  ),
  put(
    `${mng}/posts/:postId/audit/approve`,
    changeStatus((call) => postOf(call).post, 1),
  ),
  post(
    `${mng}/posts/:postId/transfer/review`,
    changeStatus((call) => postOf(call).post, 0),
  ),
  post(`${mng}/posts/:postId/delete`, (call) => {
    // Authors may delete their own posts without being moderators.
    const entry = call.world.posts.get(call.at.postId)
    // When the post does not exist this is undefined, and postOf below then makes the moderator
    // check and throws.
    const isOwn = entry && call.member().maskIds.includes(entry.post.author.maskId)
    const target = isOwn ? entry : postOf(call)
    target.post.status = 2
    return null
  }),
  get(`${mng}/posts/transfer/sections/:postId`, (call): TransferSection[] => {
    call.moderator()
    // Every third section, starting with the first, requires a tag: indexes 0, 3 and 6 give 1, the
    // others 0.
    return call.world.sections.map(({ id, sectionName, categories }, index) => ({
      id,
      sectionName,
      isPostTagRequired: index % 3 ? 0 : 1,
      categoryList: categories,
    }))
  }),
  post<{ postId: Id; sectionId: Id; categoryId: Id }>(`${mng}/posts/transfer`, (call) => {
    const { postId, sectionId, categoryId } = call.body
    const entry = postOf(call, postId)
    // The section is looked up before anything is written, so an unknown one leaves the post as it
    // was. An unknown category is no error and results in an empty category name.
    const section = call.world.sections.find(({ id }) => id === sectionId)
    if (!section) throw forbidden()
    entry.categoryId = categoryId
    entry.post.sectionId = sectionId
    entry.post.sectionName = section.sectionName
    entry.post.categoryName =
      section.categories.find(({ id }) => id === categoryId)?.categoryName ?? ''
    return null
  }),
  ...textRoutes,
  ...mediaRoutes,
  post<{ pageParam: { curPage: number; pageSize: number } }>(
    `${mng}/post/:postId/patrol`,
    (call): PatrolPage => {
      const { world, user, body } = call
      const { curPage = 1, pageSize = 20 } = body.pageParam ?? {}
      // Flattens the thread into one row per visible comment and reply, newest first, with ids
      // settling equal times. Replies under a hidden comment drop out with it. Each row carries a
      // show function, so only the rows of the requested page are rendered.
      const texts = world
        .threadOf(postOf(call))
        .filter((comment) => canSee(user, comment))
        .flatMap((comment) => [
          {
            id: comment.commentId,
            time: comment.createTime,
            show: () => showComment(world, user, comment, { size: 0 }),
          },
          ...comment.replies
            .filter((reply) => canSee(user, reply))
            .map((reply) => ({
              id: reply.commentReplyId,
              time: reply.createTime,
              // Reply fields are spread last and override those of the parent comment, which is
              // shown with an empty reply list.
              show: () => ({
                ...showComment(world, user, { ...comment, replies: [] }, { size: 0 }),
                ...showReply(world, user, reply),
                replyId: reply.commentReplyId,
                isCommentReply: 1 as const,
              }),
            })),
        ])
        .sort((a, b) => b.time - a.time || compareIds(b.id, a.id))
      // Pages count from 1: page 2 with size 20 starts at row 20. With 45 rows totalPages is 3,
      // and a later page gets an empty list.
      const from = (curPage - 1) * pageSize
      return {
        top: [],
        list: texts.slice(from, from + pageSize).map(({ show }) => show()),
        page: { totalPages: Math.ceil(texts.length / pageSize), totalRows: texts.length },
        emojiData: emojis,
      }
    },
  ),
]
