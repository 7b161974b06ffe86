/*
 * Serves the comments below a post: pages of a thread, replies, likes, the checks before writing,
 * and the writing itself. The list routes share showPage and differ in the part of the thread and
 * the place where the page starts. Routes that read or change an existing comment or reply first
 * go through openComment or openReply, which refuse what the user cannot see. New comments and
 * replies pass writerOf for the mask and countAnswer for the totals of the post.
 */
import type {
  AttachmentEntry,
  CommentPageRequest,
  CommentPageResult,
  CommentPrecheck,
  Flag,
  Id,
  Mask,
  PostImage,
  ReplyPageRequest,
} from '../../../src/core/records'
import type { Answers } from '../answers'
import { type Call, get, post, put, type Route, ServiceError } from '../call'
import { addComment, addReply, compareComments, hotDegree, type StoredComment } from '../comments'
import type { Account } from '../data/accounts'
import { emojis } from '../data/emojis'
import { isStart } from '../paging'
import { typedHtml } from '../typedText'
import { canSee, personOf, showComment, showReplies } from '../views'
import { openPost, toggleLike } from './posts'

/** Number of replies that are shown below a comment before the user opens all of them. */
const previewSize = 2

/**
 * Adds the computed heat to a copy, so that a comment has the same sort fields as the position
 * built from a cursor.
 */
const placeOf = (comment: StoredComment) => ({ ...comment, hotDegree: hotDegree(comment) })

type Part = 'normal' | 'folded'

/**
 * Where a page starts: at the client's position, at the beginning of the list, or at its end.
 */
type Jump = 'cursor' | 'first' | 'last'

function showPage(call: Call<CommentPageRequest>, part: Part, jump: Jump): CommentPageResult {
  const { world, user, body } = call
  const entry = openPost(call, body.postId)
  // Any value other than 3 falls back to sort order 1.
  const sort = Number(body.sortBy) === 3 ? 3 : 1
  const { maskIds, page: cursor, commentId } = body
  const size = Number(cursor?.pageSize) || 20
  const compare = compareComments(sort)

  // Visibility is settled first, so pages, totals and the folded count all describe what this user
  // can see.
  const visible = world.threadOf(entry).filter((comment) => canSee(user, comment))
  const folded = visible.filter(({ isSpam }) => isSpam)
  const pinned = visible.filter(({ isTop, isSpam }) => isTop > 0 && !isSpam)
  // A filter by masks takes precedence over the part and also finds pinned and folded comments.
  // That is why the answer then has no separate pinned list and a folded count of 0.
  const wanted = maskIds?.length
    ? visible.filter(({ maskId }) => maskIds.includes(maskId))
    : part === 'folded'
      ? folded
      : visible.filter((comment) => !comment.isSpam && !pinned.includes(comment))
  const list = wanted.map(placeOf).sort(compare)

  // Rebuilds the sort fields of the first or last comment that the client holds. Positions are
  // found by comparing with these values, so paging still works when that comment itself is no
  // longer in the list.
  const edge = (end: 'first' | 'last') => ({
    createTime: Number(cursor[`${end}CreationDate`]),
    commentId: cursor[`${end}CommentId`] ?? '',
    hotDegree: Number(cursor[`${end}CommentHotDegree`]) || 0,
    isSpam: Number(cursor[`${end}IsSpam`] ?? (part === 'folded' ? 1 : 0)),
  })
  let from = 0
  let to = size
  // Stays -1 when no comment is requested or the requested one is not in this list; the cursor
  // then decides.
  const target = isStart(commentId) ? -1 : list.findIndex((item) => item.commentId === commentId)
  if (jump === 'last') {
    from = Math.max(0, list.length - size)
    to = list.length
  } else if (jump === 'cursor') {
    // Opens the page that contains the target: at index 47 with size 20, the page starts at 40.
    if (target >= 0) from = target - (target % size)
    else if (Number(cursor?.isNext) === 1 && !isStart(cursor.firstCommentId)) {
      // Stepping back: the page ends just before the first comment the client holds. With 30
      // comments ahead of it and size 20, the page covers 10 to 29; with 5 ahead, it is a short
      // page from 0 to 4.
      to = list.filter((item) => compare(item, edge('first')) < 0).length
      from = Math.max(0, to - size)
    } else if (!isStart(cursor?.lastCommentId))
      from = list.filter((item) => compare(item, edge('last')) <= 0).length
    // After a step back the end is already fixed. Widening it to a full page would send comments
    // again that the client has.
    if (Number(cursor?.isNext) !== 1 || target >= 0) to = from + size
  }

  const show = (comment: StoredComment) =>
    showComment(world, user, comment, { size: previewSize, maskIds })
  // Leads from the sorted copies back to the stored comments, which are what showComment is given.
  const byId = new Map(wanted.map((comment) => [comment.commentId, comment]))
  // Pinned comments are missing from the normal list, so they are added on its first page only.
  // The total counts replies as well: 3 comments with 2 visible replies each give 9. The two flags
  // tell whether comments remain before and after this slice.
  return {
    top: from === 0 && part === 'normal' && !maskIds?.length ? pinned.map(show) : [],
    list: list.slice(from, to).flatMap((item) => {
      const comment = byId.get(item.commentId)
      return comment ? [show(comment)] : []
    }),
    page: {
      totalRows: visible.reduce(
        (sum, comment) => sum + 1 + comment.replies.filter((reply) => canSee(user, reply)).length,
        0,
      ),
    },
    spamCount: maskIds?.length ? 0 : folded.length,
    allowDown: from > 0,
    allowUp: to < list.length,
    emojiData: emojis,
  }
}

const lists: [path: keyof Answers, part: Part, jump: Jump][] = [
  ['/qzapi/app/user/v1/post/comment/list/get', 'normal', 'cursor'],
  ['/qzapi/app/user/v1/post/comment/list/pin', 'normal', 'first'],
  ['/qzapi/app/user/v1/post/comment/list/unpin', 'normal', 'last'],
  ['/qzapi/app/user/v1/post/spam/comment/list/get', 'folded', 'cursor'],
  ['/qzapi/app/user/v1/post/spam/comment/list/unpin', 'folded', 'last'],
]

/**
 * The post is opened before the comment is judged, so an error about the post comes first. A
 * hidden comment gets the same answer as a missing one.
 */
export function openComment(call: Call, commentId: Id) {
  const found = call.world.findComment(commentId)
  if (found) openPost(call, found.entry.post.uuid)
  if (!found || !canSee(call.user, found.comment)) throw new ServiceError('69006', '该评论已被删除')
  return found
}

export function openReply(call: Call, replyId: Id) {
  const found = call.world.findReply(replyId)
  if (!found || !canSee(call.user, found.reply)) throw new ServiceError('69006', '该回复已被删除')
  return found
}

export const estop = (user: Account) =>
  user.nearBan ? { estopFlag: 1, estopDate: Date.now() + 7 * 86400_000 } : { estopFlag: 0 }

const precheck = (call: Call): CommentPrecheck => ({
  ...estop(call.member()),
  // 1: the client warns that readers will see which nicknames belong to the same person.
  maskStringsFlag: call.query.maskId === call.member().maskIds[2] ? 1 : 0,
})

/**
 * The first mask is the default, and the points fall with the position: 1280, 880, 480 community
 * points at levels 5, 4, 3.
 */
export const masksOf = (call: Call): Mask[] =>
  call.member().maskIds.map((id, index) => {
    const { maskId, maskName, maskType, avatarUrl } = personOf(call.world, id)
    return {
      maskId,
      maskName,
      maskType,
      type: maskType,
      maskAvatarUrl: avatarUrl,
      avatarUrl,
      communityPoints: 1280 - index * 400,
      civilizationPoints: 100 - index * 5,
      civilizationPointsLevel: 5 - index,
      isDefault: index ? 0 : 1,
    }
  })

/**
 * Checks that the mask belongs to the user and that the user is not banned. The call also has an
 * effect, so it must run once for each text written, after the checks that can still refuse it.
 */
export function writerOf(call: Call, maskId: Id) {
  const user = call.member()
  if (!user.maskIds.includes(maskId)) throw new ServiceError('47000', '不能使用该马甲')
  if (call.world.shelf('banned', () => new Set<string>()).has(user.key))
    throw new ServiceError('55013', '您已被禁言，暂时不能发布内容')
  // A user close to a ban gets this one text through and is banned from the next: the first call
  // returns the mask, the second throws 55013.
  if (user.nearBan) call.world.shelf('banned', () => new Set<string>()).add(user.key)
  return personOf(call.world, maskId)
}

/**
 * Replies count like comments in the total of the post, so both writing routes call this once the
 * text is stored.
 */
const countAnswer = (call: Call, postId: Id) => {
  const { post } = openPost(call, postId)
  post.commentCount += 1
  post.lastCommentDate = Date.now()
}

export const commentRoutes: Route[] = [
  ...lists.map(([path, part, jump]) =>
    post<CommentPageRequest>(path, (call) => showPage(call, part, jump)),
  ),
  post<ReplyPageRequest>('/qzapi/app/user/v1/post/comment/reply/list/get', (call) => {
    const { comment } = openComment(call, call.body.commentId)
    const { page, maskIds } = call.body
    // Without a usable date the replies start from the beginning, 20 at a time.
    const cut = { after: Number(page.lastCreationDate) || 0, size: page.pageSize || 20, maskIds }
    return {
      ...showComment(call.world, call.user, comment, cut),
      commentReplyList: showReplies(call.world, call.user, comment, cut),
      emojiList: emojis,
    }
  }),
  put<{ id: Id; status: Flag }>('/qzapi/app/user/v1/comment/like', (call) =>
    toggleLike(call, call.body.id, call.body.status, openComment(call, call.body.id).comment),
  ),
  put<{ id: Id; status: Flag }>('/qzapi/app/user/v1/reply/like', (call) =>
    toggleLike(call, call.body.id, call.body.status, openReply(call, call.body.id).reply),
  ),
  get('/qzapi/app/user/v1/posts/comments/precheck/:postId/:maskId', precheck),
  get('/qzapi/app/user/v1/posts/comments/:commentId/reply/estop/precheck', precheck),
  get('/qzperson/app/user/v1/posts/:postId/comments/masks', masksOf),
  post<{ maskId: Id; content: string; attachments: string }>(
    '/qzapi/app/user/v1/posts/:postId/comment',
    (call) => {
      const entry = openPost(call, call.at.postId)
      if (!entry.post.allowReply) throw new ServiceError('55004', '该帖子已关闭评论')
      const entries = JSON.parse(call.body.attachments || '[]') as AttachmentEntry[]
      const uploaded = call.world.shelf('images', () => new Map<Id, PostImage>())
      // Attachments are looked up among the uploaded images by id; ids that are not found drop out
      // without an error.
      const images = entries.flatMap(({ id }) => uploaded.get(id) ?? [])
      // Comes after the check for closed comments and the parsing of attachments, so a refused
      // request does not use up the last text of a user close to a ban.
      const by = writerOf(call, call.body.maskId)
      const thread = call.world.threadOf(entry)
      const content = typedHtml(call.body.content)
      const { commentId } = addComment(thread, entry, by, content, Date.now(), images)
      countAnswer(call, call.at.postId)
      return { commentId }
    },
  ),
  post<{ maskId: Id; content: string }>(
    '/qzapi/app/user/v1/posts/comments/:commentId/reply',
    (call) => {
      const { entry, comment } = openComment(call, call.at.commentId)
      const by = writerOf(call, call.body.maskId)
      const reply = addReply(entry, comment, by, typedHtml(call.body.content), Date.now())
      countAnswer(call, entry.post.uuid)
      return { replyId: reply.commentReplyId }
    },
  ),
]
