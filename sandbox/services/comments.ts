/*
 * Generates the comment threads of the sample posts and adds further comments and replies to them.
 * `createThread` draws everything from a generator seeded with the post's id, then overwrites some
 * comments with fixed content. Ids are nested, so a parent's id is found by cutting digits off the
 * end. Threads are stored in the order of their floors, and `compareComments` defines the order
 * for display.
 */
import type {
  CommentSort,
  CommentText,
  Id,
  MaskTypeNumber,
  PostImage,
} from '../../src/core/records'
import { emoji, emojisIn } from './data/emojis'
import type { PostEntry } from './data/entry'
import { attachment, image, markImage, markVideo, mention, video } from './data/media'
import { type Person, people, writers } from './data/people'
import { writeComment, writeReply } from './data/writing'
import { compareIds } from './paging'
import { type Random, seeded } from './random'

export interface StoredText extends CommentText {
  createTime: number
}
export interface StoredReply extends StoredText {
  commentReplyId: Id
}
export interface StoredComment extends StoredText {
  floor: number
  isSpam: 0 | 1
  replies: StoredReply[]
}

const maskNumbers: Record<Person['maskType'], MaskTypeNumber> = {
  NICKNAME: 0,
  ORGANIZATION: 1,
  REALNAME: 2,
}

/**
 * Floor 7 of post 1004 becomes `10040007`. `postIdOf` cuts off exactly four digits, so floors must
 * stay below 10000.
 */
export const commentIdOf = (postId: Id, floor: number): Id =>
  postId + String(floor).padStart(4, '0')
export const postIdOf = (commentId: Id): Id => commentId.slice(0, -4)
/**
 * The second reply to `10040007` becomes `10040007002`. The three digits allow 999 replies per
 * comment.
 */
const replyIdOf = (commentId: Id, number: number): Id => commentId + String(number).padStart(3, '0')
export const commentIdOfReply = (replyId: Id): Id => replyId.slice(0, -3)

/**
 * `emojiList` is derived from the content, so code that replaces the content later must update the
 * list too.
 */
function createText(
  entry: PostEntry,
  commentId: Id,
  by: Person,
  content: string,
  createTime: number,
): StoredText {
  return {
    commentId,
    maskId: by.maskId,
    maskName: by.maskName,
    maskType: maskNumbers[by.maskType],
    isOwner: by.maskId === entry.post.author.maskId ? 1 : 0,
    isGuest: 0,
    content,
    emojiList: emojisIn(content),
    createTime,
    isTop: 0,
    status: 1,
    isLike: 0,
    likeCount: 0,
    isSelf: 0,
    isReport: 1,
    isRequestDeletion: 0,
  }
}

export function addReply(
  entry: PostEntry,
  comment: StoredComment,
  by: Person,
  content: string,
  createTime: number,
): StoredReply {
  // The id contains the reply's number. Deleted replies stay in the list, so no id is used twice.
  const commentReplyId = replyIdOf(comment.commentId, comment.replies.length + 1)
  const reply = {
    ...createText(entry, comment.commentId, by, content, createTime),
    attachments: null,
    commentReplyId,
  }
  comment.replies.push(reply)
  // This is the stored object, not a copy, so `createThread` can still set its likes.
  return reply
}

export function addComment(
  thread: StoredComment[],
  entry: PostEntry,
  by: Person,
  content: string,
  createTime: number,
  images: PostImage[] = [],
): StoredComment {
  // Floors start at 1 and follow the length, so removing a comment from the array would make ids
  // repeat.
  const floor = thread.length + 1
  const comment: StoredComment = {
    ...createText(entry, commentIdOf(entry.post.uuid, floor), by, content, createTime),
    attachments: JSON.stringify(images.map(({ id }) => ({ id, type: 'IMAGE' }))),
    attachmentList: [],
    attachmetList: [],
    images,
    videos: [],
    floor,
    isSpam: 0,
    replies: [],
  }
  thread.push(comment)
  return comment
}

/** Special cases for the newest comments of post 1004: media, long texts, unsafe HTML, … */
const specials: ((comment: StoredComment) => void)[] = [
  (comment) => {
    const picture = image('88900001', 'food-12')
    comment.content = `<p>今天中午的面，没有香菜，幸福${emoji('喜欢')}</p>`
    comment.images = [picture]
    comment.attachments = JSON.stringify([{ id: picture.id, type: 'IMAGE' }])
  },
  (comment) => {
    const file = attachment('78900001', '香菜问题调查报告.pdf')
    comment.content = `<p>${mention('食堂管理处', '3002')}我做了一份调查，请看附件。</p>`
    // `addComment` sets both spellings as well, so keep them equal.
    comment.attachmentList = comment.attachmetList = [file]
    comment.attachments = JSON.stringify([{ id: file.id, type: 'FILE' }])
  },
  (comment) => {
    comment.videos = [video('98900001', 'dish')]
    comment.content = `<p>用视频说话：</p>${markVideo('98900001')}`
  },
  (comment) => {
    comment.content = emoji('抱抱')
  },
  (comment) => {
    comment.content = `<p>认真写几句。</p>${Array.from({ length: 9 }, (_, i) => `<p>${i + 1}. 有人闻到的是清香，有人闻到的是肥皂，这是天生的，不是挑食。所以最公平的办法不是投票，而是让每个人自己决定加还是不加。</p>`).join('')}`
  },
  (comment) => {
    comment.content =
      '<img src=x onerror="window.hacked=1"><a href="javascript:window.hacked=1">点这里领香菜</a>'
  },
  (comment) => {
    comment.maskStrings = [{ maskId: '4011', maskName: '旧书店老板' }]
  },
  (comment) => {
    comment.isGuest = 1
    comment.content = '<p>作为受邀的营养师说一句：适量就好。</p>'
  },
  (comment) => {
    comment.status = 0
    comment.content = '<p>加微信，低价出香菜种子。</p>'
    comment.matchedWordsDetail = [{ word: '微信', label: 'contact' }]
  },
  (comment) => {
    const pictures = ['food-3', 'cat-6'].map((scene, index) =>
      image(`8890001${index}`, scene, 800, 800),
    )
    comment.images = pictures
    comment.content = `<p>左手面，右手猫。</p>${pictures.map(markImage).join('')}`
  },
]

const pinnedTexts = [
  '置顶说明：每条留言都会看，广告和重复内容会被折叠，请大家放心讨论。',
  '整理了目前的高频问题，答案在楼中楼里，先看再问会更快。',
]

/** Fixed texts of a post's newest comment and its replies, because tests look for them. */
const knownReplies: Record<Id, { question: string; answers: string[] }> = {
  1001: {
    question: '第一次坐五号线去湖边，要准备什么？',
    answers: ['提前两分钟到站就行。', '周三可能下雨，站台没有顶棚。', '别忘了带雨衣'],
  },
}

/**
 * The post's author writes about 6% of the texts, if found in `people`. Each call advances
 * `random`, so adding or reordering calls changes everything generated afterwards.
 */
const chooseWriter = (random: Random, entry: PostEntry): Person =>
  (random.chance(0.06) && people.find(({ maskId }) => maskId === entry.post.author.maskId)) ||
  random.pick(random.chance(0.04) ? people : writers)

export function createThread(entry: PostEntry): StoredComment[] {
  const { uuid, creationDate, lastCommentDate } = entry.post
  const random = seeded(`thread${uuid}`)
  const total = entry.plannedComments
  const isChallenge = uuid === '1003'
  const isLively = uuid === '1004'
  const known = knownReplies[uuid]
  // `plannedComments` includes replies: of 12, nine become comments and three become replies. A
  // post with known replies reserves room for exactly those.
  const count = isChallenge ? 1000 : known ? total - known.answers.length : Math.ceil(total * 0.7)
  const from = Number(creationDate)
  const span = Number(lastCommentDate) - from
  const thread: StoredComment[] = []
  for (let floor = 1; floor <= count; floor++) {
    // Some comments have the same time as the previous one, to test paging.
    const step = floor % 9 === 0 ? floor - 1 : floor
    const text = `<p>${writeComment(random)}</p>`
    // Spreads the times evenly between the post's creation and its last comment. Floor 9 gets the
    // time of floor 8.
    const comment = addComment(
      thread,
      entry,
      chooseWriter(random, entry),
      text,
      from + Math.floor((span * step) / count),
    )
    comment.likeCount = random.chance(0.3) ? random.between(1, 60) : random.between(0, 2)
    if (isLively && floor % 12 === 5) comment.isSpam = 1
  }
  if (known) {
    const newest = thread[thread.length - 1]
    newest.content = `<p>${known.question}</p>`
    newest.emojiList = []
    for (const [index, answer] of known.answers.entries())
      addReply(entry, newest, writers[index + 5], answer, newest.createTime + (index + 1) * 1000)
  }
  for (let remaining = known ? 0 : total - count; remaining > 0; remaining--) {
    // A few comments get most of the replies, as in real discussions.
    const place = Math.floor(random.next() ** 3 * thread.length)
    const comment = thread[thread.length - 1 - place]
    const by = chooseWriter(random, entry)
    const before = comment.replies[comment.replies.length - 1]
    const prefix = before && random.chance(0.3) ? `@${before.maskName} ` : ''
    // Continues from the previous reply, so times rise in the order of the list.
    const time = (before?.createTime ?? comment.createTime) + random.between(1, 40) * 1000
    addReply(entry, comment, by, prefix + writeReply(random), time).likeCount = random.between(0, 9)
  }
  if (isLively) {
    // Index 0 changes the newest comment, so the thread needs at least as many comments as there
    // are special cases.
    for (const [index, change] of specials.entries()) {
      const comment = thread[thread.length - 1 - index]
      // Collapsed comments sort last, which would move a special case away from the top.
      comment.isSpam = 0
      change(comment)
      comment.emojiList = emojisIn(comment.content)
    }
  }
  // Pins floors 2 and 3. They are among the oldest, so in a thread this long they don't collide
  // with the newest comments changed above.
  if (total > 60)
    for (const [index, comment] of thread.slice(1, 3).entries()) {
      comment.content = `<p>${pinnedTexts[index]}</p>`
      comment.emojiList = []
      comment.isTop = 1
      comment.dataType = 'top'
      comment.isSpam = 0
      comment.likeCount += 80
    }
  return thread
}

/**
 * Three likes and two replies give 8.
 */
export const hotDegree = ({ likeCount, replies }: StoredComment): number =>
  likeCount * 2 + replies.length

/**
 * `StoredComment` has no `hotDegree` field, so callers must compute it before they sort.
 */
interface Place {
  isSpam: number
  createTime: number
  commentId: Id
  hotDegree: number
}

/** Newest first, or hottest first. Comments that the spam filter has collapsed come last. */
export const compareComments =
  (sort: CommentSort) =>
  (a: Place, b: Place): number => {
    // Oldest first. The id decides between equal times, which keeps the order stable across pages.
    const byTime = a.createTime - b.createTime || compareIds(a.commentId, b.commentId)
    // Sort 3 puts the hottest first and, among equally hot comments, the older one. Other values
    // reverse `byTime`.
    return a.isSpam - b.isSpam || (sort === 3 ? b.hotDegree - a.hotDegree || byTime : -byTime)
  }
