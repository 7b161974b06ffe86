/*
 * Turns stored posts, comments and replies into the records that pages receive, mostly as one
 * given user sees them. Ownership follows from the user's masks, likes and votes from
 * `world.deeds(user)`, and extra permissions from `moderates`. `showComment` builds on `showText`
 * and `showReplies`, which in turn hides what `canSee` rejects. Results are new objects, so
 * personal values such as `isLike` do not end up in the stored records that all users share.
 */
import type {
  CommentRecord,
  CommentReplyPage,
  EnrollmentActivity,
  MaskRecord,
  Post,
  PostCardItem,
  ReplyRecord,
  VoteValue,
} from '../../src/core/records'
import { hotDegree, type StoredComment, type StoredReply, type StoredText } from './comments'
import type { Community } from './community'
import type { Account } from './data/accounts'
import { oldPostUrl, postUrl } from './data/addresses'
import type { PostEntry } from './data/entry'
import type { Person } from './data/people'

const flag = (value: unknown): 0 | 1 => (value ? 1 : 0)

/**
 * An unknown mask gives the first person instead of undefined, so callers need no check, but the
 * list of people must not be empty.
 */
export const personOf = (world: Community, maskId: string): Person =>
  world.people.find((person) => person.maskId === maskId) ?? world.people[0]

/**
 * Keyed by `fieldType`; `showPost` leaves fields of other types as they are. The values are JSON
 * text, and parsing makes a fresh copy, so these functions may change the parsed object freely.
 */
const personalFields: Record<
  string,
  (value: string, world: Community, user: Account, entry: PostEntry) => string
> = {
  VOTE(value, world, user) {
    const { votes } = JSON.parse(value) as VoteValue
    const chosen = world.deeds(user).votes
    for (const vote of votes) {
      const sum = vote.options.reduce((total, option) => total + option.votesNumber, 0)
      for (const option of vote.options) {
        option.isChecked = flag(chosen.get(vote.id)?.includes(option.id))
        // Rounded to one decimal: 1 vote of 3 gives 333 / 10, shown as `33.3%`. The check of `sum`
        // avoids dividing by zero when nobody has voted.
        option.percentage = `${sum ? Math.round((option.votesNumber / sum) * 1000) / 10 : 0}%`
      }
    }
    return JSON.stringify({ votes })
  },
  ACTIVITY_ENROLLMENT(value, world, user, entry) {
    const activity = JSON.parse(value) as EnrollmentActivity
    // Undefined when the user has not enrolled; then `isEnrolled` is false and all properties keep
    // their stored values.
    const answers = world.deeds(user).enrolments.get(entry.post.uuid)
    activity.isEnrolled = Boolean(answers)
    for (const property of activity.properties ?? []) {
      const answer = answers?.find((item) => item.activityPropertiesId === property.id)
      if (!answer) continue
      // Answers to a property with options are option ids joined by commas. They become option
      // names, in the order of the options and not of the answer; ids that match no option
      // disappear.
      const ids = String(answer.propertiesValue).split(',')
      property.propertiesValue = property.options
        ? property.options
            .filter(({ id }) => ids.includes(id))
            .map((item) => item.optionName)
            .join()
        : String(answer.propertiesValue)
    }
    return JSON.stringify(activity)
  },
}

export function showPost(world: Community, user: Account, entry: PostEntry): Post {
  const { post } = entry
  // A user can have several masks, and a post under any of them is the user's own. Ownership opens
  // deletion requests, finishing and republishing, and turns off reporting.
  const isSelf = flag(user.maskIds.includes(post.author.maskId))
  return {
    ...post,
    fields: post.fields.map((field) => ({
      ...field,
      fieldValue:
        personalFields[field.fieldType]?.(field.fieldValue, world, user, entry) ?? field.fieldValue,
    })),
    isSelf,
    isAdmin: flag(user.moderates),
    isLike: flag(world.deeds(user).likes.has(post.uuid)),
    isReport: flag(!isSelf),
    isRequestDeletion: isSelf,
    isFinish: flag(isSelf && post.isFinish),
    isRepublish: flag(isSelf && post.isRepublish),
    permissions: user.moderates
      ? {
          allowRecommended: 1,
          guest: post.isHide,
          allowTransfer: 1,
          allowDelete: 1,
          top: post.top ?? 0,
          copyWithWatermarks: post.watermark,
          disableRanking: post.isDisableRanking ?? 0,
          allowTransferToReview: flag(post.status === 1),
          isSharable: post.isSharable,
        }
      : {},
  }
}

/**
 * Takes no user, so a card is the same for everyone. The entry's own `card` is spread last and
 * overrides any value computed here.
 */
export function showCard(world: Community, { post, summary, card }: PostEntry): PostCardItem {
  const author = personOf(world, post.author.maskId)
  const [picture] = post.images
  const [film] = post.videos
  const cover = picture ?? film
  // The size is read from the picture's address: `_640x360` gives 640 and 360. Without such a part
  // both are undefined, `Number` makes them NaN, and the cover falls back to 240 by 180.
  const [, width, height] = /_(\d+)x(\d+)/.exec(picture?.url ?? film?.imgUrl ?? '') ?? []
  const votes = post.fields.find(({ fieldType }) => fieldType === 'VOTE')
  return {
    postId: post.uuid,
    url: oldPostUrl(post.uuid),
    pexUrl: postUrl(post.uuid),
    title: post.title,
    summary,
    author: {
      maskId: author.maskId,
      maskName: author.maskName,
      maskAvatarUrl: author.avatarUrl,
      maskType: author.maskType,
    },
    creationDate: Number(post.creationDate),
    lastCommentDate: Number(post.lastCommentDate),
    viewCount: post.viewCount,
    commentCount: post.commentCount,
    imageType: post.images.length > 2 ? 2 : picture ? 1 : 0,
    images: post.images.map(({ url, width, height, extension }) => ({
      url,
      width: Number(width),
      height: Number(height),
      extension,
    })),
    ...(cover && {
      width: Number(width) || 240,
      height: Number(height) || 180,
      extension: 'jpg',
      coverImage: {
        url: picture?.url ?? film.imgUrl,
        width: Number(width) || 240,
        height: Number(height) || 180,
      },
    }),
    ...(film && { video: { imgUrl: film.imgUrl, totalTime: film.totalTime } }),
    mobilePostListShowLargeImageStyle: flag(post.contentType === 'VIDEO'),
    templateType: post.templateId,
    ...(votes && {
      voteCount: (JSON.parse(votes.fieldValue) as VoteValue).votes[0].totalVotesNumber,
    }),
    expireStatus: post.expireStatus ?? 0,
    isSinking: post.isSinking ?? 0,
    isHide: post.isHide,
    sectionName: post.sectionName,
    publishSection: post.sectionName,
    subject: post.subject,
    flags: post.isHide ? [{ code: 'INVISIBLETOVISITORS' }] : [],
    ...card,
  }
}

/**
 * The id is a separate parameter because comments and replies keep theirs under different names.
 * It is looked up in the same set of likes as the ids of posts, so ids must not collide between
 * these kinds.
 */
const showText = <T extends StoredText>(
  world: Community,
  user: Account,
  id: string,
  text: T,
): T => ({
  ...text,
  isSelf: flag(user.maskIds.includes(text.maskId)),
  isLike: flag(world.deeds(user).likes.has(id)),
  isReport: flag(!user.maskIds.includes(text.maskId)),
  isRequestDeletion: flag(user.maskIds.includes(text.maskId)),
  ...(user.moderates && {
    adminPermissionVo: {
      allowDelete: 1,
      allowTransferToReview: flag(text.status === 1),
      top: text.isTop,
      hot: text.isDisableRanking ?? 0,
    },
  }),
})

/** Texts under review are visible to their author and to moderators, deleted ones to nobody. */
export const canSee = (user: Account, { status, maskId }: StoredText): boolean =>
  status === 1 || (status === 0 && (Boolean(user.moderates) || user.maskIds.includes(maskId)))

export const showReply = (world: Community, user: Account, reply: StoredReply): ReplyRecord =>
  showText(world, user, reply.commentReplyId, reply)

interface ReplyCut {
  /**
   * The `createTime` of the last reply that the page already has; 0 or nothing asks for the first
   * page.
   */
  after?: number
  /**
   * Must be at least 1: with 0, `rest[size - 1]` is undefined and all remaining replies are
   * returned.
   */
  size: number
  /**
   * Limits the list to replies by these masks; null or an empty array means no limit.
   */
  maskIds?: string[] | null
}

/** Oldest first. Replies of the same time come on one page, because the cursor is only a time. */
export function showReplies(
  world: Community,
  user: Account,
  comment: StoredComment,
  { after = 0, size, maskIds }: ReplyCut,
): CommentReplyPage {
  const visible = comment.replies.filter((reply) => canSee(user, reply))
  // Pinned replies are left out here because they are returned in `top`, and would otherwise
  // appear twice.
  const wanted = visible.filter(
    ({ maskId, isTop }) => !isTop && (!maskIds?.length || maskIds.includes(maskId)),
  )
  const rest = wanted.filter(({ createTime }) => createTime > after)
  // Relies on `comment.replies` being stored oldest first, as nothing sorts them here. With size 2
  // and the times 10, 20, 20, 30, `last` has time 20, so three replies are returned; the next
  // request, with `after` 20, gets the fourth.
  const last = rest[size - 1]
  const list = last ? rest.filter(({ createTime }) => createTime <= last.createTime) : rest
  const show = (reply: StoredReply) => showReply(world, user, reply)
  // Pinned replies come with the first page only, whatever `maskIds` says. `totalRows` likewise
  // counts all visible replies, including pinned ones and those by other masks.
  return {
    top: after ? [] : visible.filter(({ isTop }) => isTop).map(show),
    list: list.map(show),
    page: { totalRows: visible.length },
    allowUp: list.length < rest.length,
  }
}

export function showComment(
  world: Community,
  user: Account,
  comment: StoredComment,
  cut: ReplyCut,
): CommentRecord {
  // Takes the stored replies out of the record, which would otherwise carry even those that the
  // user may not see.
  const { replies: _, ...text } = comment
  return {
    ...showText(world, user, comment.commentId, text),
    hotDegree: hotDegree(comment),
    commentReplyList: showReplies(world, user, comment, cut),
  }
}

export const showMask = (person: Person): MaskRecord => ({
  maskId: person.maskId,
  maskName: person.maskName,
  maskAvatarUrl: person.avatarUrl,
  maskType: person.maskType,
})
