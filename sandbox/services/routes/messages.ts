/*
 * Provides an inbox with three kinds of messages, and the message boards of mask spaces. A
 * member's messages are composed from seeded random values, kept on a shelf of the world, and
 * afterwards change just by being marked as read. Boards are built in a similar way when first
 * needed, then hold what users write, answer and delete. Entries and replies on a board have the
 * same form, and `findEntry` finds either by id. Some interactive messages link to a board entry,
 * which connects the two halves.
 */
import type {
  Id,
  InteractingMessage,
  MessageBoardEntry,
  SubscribedMessage,
  SystemMessage,
  Time,
} from '../../../src/core/records'
import { type Call, forbidden, get, post, type Route } from '../call'
import { maskUrl, pictureUrl, postUrl } from '../data/addresses'
import { emojis } from '../data/emojis'
import { writeComment, writeReply } from '../data/writing'
import { isStart, page } from '../paging'
import { seeded } from '../random'
import { typedLines } from '../typedText'
import { personOf } from '../views'
import { masksOf, writerOf } from './comments'
import { listed } from './lists'

/**
 * Holds what the routes filter and sort by, so they need not look into messages of different
 * forms. `maskId` is the mask that received the message.
 */
interface Stored {
  id: Id
  time: number
  maskId: Id
  isRead: boolean
  message: InteractingMessage | SystemMessage | SubscribedMessage
}

/**
 * The order matters: `compose` picks by index and treats the last text, about following, as one
 * that concerns no post.
 */
const deeds = ['评论了你的帖子', '回复了你的评论', '赞了你的帖子', '在评论中提到了你', '关注了你']
/** A placeholder: the client replaces it by the value with this name in the message's `mapping`. */
const slot = (name: string) => `\${${name}}`
/**
 * The names in the slots must exist in the `mapping` that `compose` builds for system messages.
 */
const notices = [
  `您的帖子 ${slot('title')} 已通过审核。`,
  `您获得了 ${slot('privilege')}，请在 ${slot('endTime')} 前使用。`,
  '您的昵称已通过审核，快去看看吧。',
  `您参加的活动 ${slot('title')} 将于明天开始。`,
]

/** Messages are plain text without emojis. */
const plainText = (text: string) => text.replace(/\[emoji:\w+\]/g, '')

/**
 * `unread` is the number of newest messages that start out unread.
 */
const kinds = {
  interactive: { count: 46, unread: 7 },
  system: { count: 24, unread: 2 },
  subscription: { count: 33, unread: 4 },
}
type Kind = keyof typeof kinds

function compose(
  call: Call,
  kind: Kind,
  index: number,
  id: Id,
  time: number,
  maskId: Id,
): Stored['message'] {
  // Seeding with kind and index makes the draws repeatable for a message. Their order counts: an
  // extra draw before `person` would change the sender and the texts that follow.
  const random = seeded(`${kind}${index}`)
  const entries = listed(call.world, call.user, () => true)
  const { post, summary } = random.pick(entries)
  const person = random.pick(call.world.people)
  const jumpUrl = postUrl(post.uuid)
  if (kind === 'system') {
    const content = notices[index % notices.length]
    // One mapping serves the whole set of notices, so it may hold values that the chosen text does
    // not use. `endTime` is 30 days after the message, in milliseconds as text.
    const mapping = {
      title: { value: `《${post.title}》`, jumpUrl },
      privilege: { value: '昵称修改卡' },
      endTime: { value: String(time + 30 * 86400_000) },
    }
    // Messages with index 0, 3, 6 and so on get no address of their own.
    return {
      id,
      messageTime: time,
      maskId,
      body: { content, mapping },
      jumpUrl: index % 3 ? jumpUrl : '',
    }
  }
  if (kind === 'subscription') {
    // Index 3, 7, 11 and so on are about a comment, the others about a post.
    const isComment = index % 4 === 3
    // Here `maskId` is the author shown in the message, unlike the one in `Stored`, which is the
    // recipient's.
    return {
      id,
      time,
      avatar: person.avatarUrl,
      maskId: person.maskId,
      maskName: person.maskName,
      maskType: person.maskType,
      maskUrl: maskUrl(person.maskId),
      title: post.title,
      summary,
      titleHitWords: [{ indices: [{ startIndex: 0, endIndex: 1 }] }],
      summaryHitWords: [],
      comments: post.commentCount,
      view: post.viewCount,
      publishTime: Number(post.creationDate),
      contentUrl: jumpUrl,
      publishSection: post.sectionName,
      contentType: isComment ? 'COMMENT' : 'POST',
    }
  }
  const mainBody = {
    avatarUrl: person.avatarUrl,
    maskName: person.maskName,
    maskType: person.maskType,
    maskJumpUrl: maskUrl(person.maskId),
    content: deeds[index % deeds.length],
  }
  // Index 3, 10, 17 and so on tell of an entry on the recipient's board. `boardOf` creates the
  // board if needed, so that the link leads to an existing entry.
  if (index % 7 === 3) {
    const { maskName, avatarUrl, maskType } = personOf(call.world, maskId)
    const [entry] = boardOf(call, maskId).entries
    const address = `${maskUrl(maskId)}&resourceType=MESSAGE_BOARD&resourceId=${entry.commentId}`
    return {
      id,
      messageTime: time,
      maskId,
      mainBody: { ...mainBody, content: '给你留言了' },
      tail: { maskName, avatarUrl, maskType, jumpUrl: maskUrl(maskId) },
      extension: [{ style: 'message', content: plainText(entry.content), jumpUrl: address }],
    }
  }
  // Of the remaining messages, those about following (index 4, 9, 14 and so on) have no extension,
  // as there is no comment or post to quote.
  return {
    id,
    messageTime: time,
    maskId,
    mainBody,
    extension:
      index % deeds.length === 4
        ? []
        : [
            { style: 'comment', content: plainText(writeComment(random)), jumpUrl },
            { style: 'title', content: post.title, jumpUrl },
          ],
  }
}

/**
 * The shelf name contains the kind and the member's key, so members do not share messages. The
 * routes change `isRead` on these stored objects.
 */
const stored = (call: Call, kind: Kind): Stored[] => {
  const { key, maskIds } = call.member()
  return call.world.shelf(`messages${kind}${key}`, () =>
    Array.from({ length: kinds[kind].count }, (_, index) => {
      // The length of the kind's name keeps the ids apart: interactive ones start at 821000,
      // system ones at 816000 and subscription ones at 822000. With steps of 3 and these counts,
      // the ranges do not meet.
      const id = String(810_000 + index * 3 + kind.length * 1000)
      // The gaps grow with age. Of 46 messages the newest, index 45, is 9 minutes older than the
      // start of the world, index 44 is 36 minutes older and index 36 is 15 hours older.
      const time = call.world.startedAt - (kinds[kind].count - index) ** 2 * 9 * 60_000
      const maskId = maskIds[index % maskIds.length]
      // With 46 messages and 7 unread, index 0 to 38 are read and 39 to 45, the newest, are not.
      const isRead = index < kinds[kind].count - kinds[kind].unread
      return { id, time, maskId, isRead, message: compose(call, kind, index, id, time, maskId) }
    }),
  )
}

/**
 * Without a mask, the messages of all the member's masks pass.
 */
const forMask = (items: Stored[], maskId?: Id | null) =>
  items.filter((item) => !maskId || item.maskId === maskId)

/**
 * Builds the same four routes for the three kinds. The client gets the ids of unread messages from
 * one route and their content from another, while read messages come in pages.
 */
const messageRoutes = (Object.keys(kinds) as Kind[]).flatMap((kind): Route[] => {
  const path = `/qzperson/app/user/v1/messages/${kind}` as const
  // The time decides and the id settles ties. The cursor of the read list must have its values in
  // this same order.
  const keys = ({ time, id }: Stored) => [time, id]
  return [
    get(`${path}/unread/id`, (call) => {
      const fresh = forMask(stored(call, kind), call.query.maskId).filter(({ isRead }) => !isRead)
      return { messageIds: page(fresh, { keys, size: call.query.limit }).map(({ id }) => id) }
    }),
    post<{ messageIds: Id[] }>(`${path}/list/get`, (call) => {
      // Searches the member's own messages, so ids of others are ignored. `page` is used for its
      // sorting here: the size lets the whole selection through.
      const requested = stored(call, kind).filter(({ id }) => call.body.messageIds.includes(id))
      return page(requested, { keys, size: requested.length }).map(({ message }) => message)
    }),
    post<{
      exclusiveIds: Id[]
      maskId: Id | null
      lastMessageTime: Time | null
      lastMessageId: Id | null
      limit: number
    }>(`${path}/read/list/get`, (call) => {
      const { exclusiveIds, maskId, lastMessageTime, lastMessageId, limit } = call.body
      // `exclusiveIds` leaves out messages that the client names, such as those it loaded as
      // unread and has since marked as read.
      const read = forMask(stored(call, kind), maskId).filter(
        ({ id, isRead }) => isRead && !exclusiveIds?.includes(id),
      )
      const after = isStart(lastMessageId) ? null : [Number(lastMessageTime), String(lastMessageId)]
      return page(read, { keys, after, size: limit }).map(({ message }) => message)
    }),
    post<{ messageIds: Id[]; maskId: Id | null }>(`${path}/read`, (call) => {
      const { messageIds, maskId } = call.body
      // A missing or empty list of ids marks everything that `forMask` lets through.
      for (const item of forMask(stored(call, kind), maskId))
        if (!messageIds?.length || messageIds.includes(item.id)) item.isRead = true
      return null
    }),
  ]
})

/**
 * `entries` is kept newest first. Deleting replaces the array, so hold on to the board rather than
 * to its `entries`.
 */
interface Board {
  maskId: Id
  entries: MessageBoardEntry[]
}

const boards = (call: Call) => call.world.shelf('boards', () => new Map<Id, Board>())

/**
 * Also makes the base of a reply. A new id is drawn just when the caller passes none.
 */
const boardEntry = (
  call: Call,
  maskId: Id,
  content: string,
  createTime: number,
  commentId = call.world.nextId(),
): MessageBoardEntry => {
  const { maskName, avatarUrl, maskType } = personOf(call.world, maskId)
  return {
    commentId,
    maskId,
    maskName,
    maskAvatarUrl: avatarUrl,
    maskType,
    content,
    images: [],
    createTime,
    commentReplyList: [],
  }
}

const addAnswer = (
  call: Call,
  entry: MessageBoardEntry,
  maskId: Id,
  content: string,
  time: number,
) => {
  const commentReplyId = call.world.nextId()
  // The spread has to come first: it brings an id of its own, which the parent's `commentId` then
  // replaces. The reply itself is known by `commentReplyId`.
  const reply = {
    ...boardEntry(call, maskId, content, time),
    commentId: entry.commentId,
    commentReplyId,
  }
  // Appending keeps the replies oldest first, as the reply list expects.
  entry.commentReplyList?.push(reply)
}

function boardOf(call: Call, maskId: Id): Board {
  const all = boards(call)
  const known = all.get(maskId)
  if (known) return known
  // Seeded with the mask, so that different boards get different content.
  const random = seeded(`board${maskId}`)
  const entries = Array.from({ length: random.between(3, 45) }, (_, index) => {
    // Index 0 is one hour older than the start of the world and index 3 about 9.2 hours (4 to the
    // power of 1.6). The result is rarely whole, hence the rounding below.
    const time = call.world.startedAt - (index + 1) ** 1.6 * 3600_000
    // The id is 77, the mask of the board's owner and three digits: index 5 on the board of mask
    // 42 gives 7742105. `findEntry` reads the owner back from it, so the form must stay the same
    // in both places.
    const entry = boardEntry(
      call,
      random.pick(call.world.people).maskId,
      writeComment(random),
      Math.floor(time),
      `77${maskId}${100 + index}`,
    )
    // The second entry has more replies than fit on one page.
    const answers = index === 1 ? 23 : random.between(-3, 4)
    // A draw of zero or less leaves the entry without replies. Otherwise the owner says thanks
    // first, then the author and the owner take turns, one minute apart.
    for (let i = 0; i < answers; i++) {
      const by = i % 2 ? entry.maskId : maskId
      const said = i ? writeReply(random) : '谢谢你的留言！'
      addAnswer(call, entry, by, said, Math.floor(time) + (i + 1) * 60_000)
    }
    if (index === 2) entry.images = [pictureUrl('lake-4', 600, 400)]
    return entry
  })
  const board = { maskId, entries }
  all.set(maskId, board)
  return board
}

function findEntry(call: Call, id: Id): { board: Board; entry: MessageBoardEntry } {
  // Creates the message board if a link leads to its entry before anybody has opened the board.
  const [, owner] = /^77(\d+)\d{3}$/.exec(id) ?? []
  // `\d+` leaves the last three digits to the index, so 7742105 gives owner 42. An id of another
  // form is just searched for among the boards that exist.
  if (owner) boardOf(call, owner)
  // For the id of a reply, the result is the entry that contains it. Callers compare ids when they
  // need to tell the two cases apart.
  for (const board of boards(call).values()) {
    const entry = board.entries.find(
      ({ commentId, commentReplyList }) =>
        commentId === id || commentReplyList?.some((reply) => reply.commentReplyId === id),
    )
    if (entry) return { board, entry }
  }
  throw forbidden()
}

/**
 * Makes a copy with two replies at most, while `replyCount` gives their full number. The stored
 * entry keeps its whole list.
 */
const shown = (entry: MessageBoardEntry): MessageBoardEntry => ({
  ...entry,
  replyCount: entry.commentReplyList?.length ?? 0,
  commentReplyList: entry.commentReplyList?.slice(0, 2),
})

const base = '/qzapi/app/user/v1/mask/space/messageboard'

const boardRoutes: Route[] = [
  get(`${base}/list`, (call) => {
    const { maskId, limit, lastMessageBoardId, lastCreatedTime } = call.query
    const { entries } = boardOf(call, maskId)
    const after = isStart(lastMessageBoardId) ? null : [Number(lastCreatedTime), lastMessageBoardId]
    // Must have its values in the same order as `after`: the time, then the id.
    const keys = (entry: MessageBoardEntry) => [Number(entry.createTime), entry.commentId]
    return {
      list: page(entries, { keys, after, size: limit }).map(shown),
      emojiData: emojis,
      totalCount: entries.length,
    }
  }),
  post<{ content: string; maskSpaceId: Id; maskId: Id }>(base, (call) => {
    const { content, maskSpaceId, maskId } = call.body
    // Comes before the board is changed, so nothing is written if the mask is refused with an
    // error.
    const by = writerOf(call, maskId)
    // A new entry goes to the front, which keeps the board newest first.
    boardOf(call, maskSpaceId).entries.unshift(
      boardEntry(call, by.maskId, typedLines(content), Date.now()),
    )
    return null
  }),
  post<{ content: string; commentId: Id; maskId: Id }>(`${base}/reply`, (call) => {
    // `commentId` may also belong to a reply. The answer then joins the same flat list of the
    // surrounding entry.
    const { entry } = findEntry(call, call.body.commentId)
    const by = writerOf(call, call.body.maskId)
    addAnswer(call, entry, by.maskId, typedLines(call.body.content), Date.now())
    return null
  }),
  get(`${base}/reply/list`, (call) => {
    const { parentCommentId, limit, lastCommentReplyId } = call.query
    const { entry } = findEntry(call, parentCommentId)
    // Replies are sent oldest first. `page` would sort them newest first.
    const replies = entry.commentReplyList ?? []
    // Without a known last reply this is -1, and the slice starts at 0. After the reply at index
    // 19, with no limit given, it covers 20 to 39.
    const last = replies.findIndex(({ commentReplyId }) => commentReplyId === lastCommentReplyId)
    return {
      ...shown(entry),
      commentReplyList: replies.slice(last + 1, last + 1 + (Number(limit) || 20)),
      emojiData: emojis,
    }
  }),
  get('/qzapi/app/user/v1/messageboard/jump/data', (call) => {
    // A link to a reply leads to the entry that contains it, since `jumpId` is the id of the
    // entry.
    const { board, entry } = findEntry(call, call.query.resourceId)
    return { maskId: board.maskId, jumpId: entry.commentId }
  }),
  post<{ messageBoardId: Id }>('/mngapi/app/mng/v2/messageboard/delete', (call) => {
    const { board, entry } = findEntry(call, call.body.messageBoardId)
    const isOwnBoard = call.member().maskIds.includes(board.maskId)
    // The board's owner and the author of the entry may go on; for others `call.moderator()`
    // decides. The check has to come before the deletion.
    if (!isOwnBoard && !call.member().maskIds.includes(entry.maskId)) call.moderator()
    // The id of the entry removes it with its replies. Otherwise the id belongs to a reply, and
    // the entry stays.
    if (entry.commentId === call.body.messageBoardId)
      board.entries = board.entries.filter((item) => item !== entry)
    else
      entry.commentReplyList = entry.commentReplyList?.filter(
        ({ commentReplyId }) => commentReplyId !== call.body.messageBoardId,
      )
    return null
  }),
]

export const inboxRoutes: Route[] = [
  ...messageRoutes,
  ...boardRoutes,
  get('/qzperson/app/user/v1/messages/unread/count', (call) => {
    // Counting goes through `stored`, so asking for the count already creates the member's
    // messages.
    const count = (kind: Kind) => stored(call, kind).filter(({ isRead }) => !isRead).length
    const isOrganization = masksOf(call).some(({ maskType }) => maskType === 'ORGANIZATION')
    return {
      interactiveMessageCount: count('interactive'),
      systemMessageCount: count('system'),
      // The client only shows a tab for these messages to organisations.
      subscriptionMessageCount: isOrganization ? count('subscription') : 0,
    }
  }),
]
