/*
 * Serves the requests about single posts: reading, liking, voting, enrolling, bumping, reposting,
 * sharing and marking as favorite. Most access goes through one function that decides whether the
 * current user may open a post, and a second one built on it adds the check for authors and
 * moderators. Counts are stored on the post, or inside its fields as JSON text, while each user's
 * own choices are kept in world.deeds. Handlers compare the two so that a repeated request does
 * not count twice.
 */
import type {
  EnrollAnswer,
  EnrollmentActivity,
  Flag,
  Id,
  Post,
  PostCommon,
  PostField,
  PostImage,
  RelatedVideo,
  ViewerImage,
  VoteAnswer,
  VoteValue,
} from '../../../src/core/records'
import { type Call, forbidden, get, gone, post, put, type Route, ServiceError } from '../call'
import { postUrl } from '../data/addresses'
import { createEntry, type PostEntry } from '../data/entry'
import { showPost } from '../views'

/**
 * Returns the stored entry or throws the error that explains why it cannot be opened. The order
 * decides which error wins: a prepared refusal comes first, then deletion, which also applies to
 * authors and moderators. A post in review opens only for its author and moderators, and a hidden
 * one only for users with a userId.
 */
export function openPost({ world, user }: Call, id: Id): PostEntry {
  const entry = world.posts.get(id)
  if (!entry) throw forbidden()
  if (entry.refusal) throw new ServiceError(...entry.refusal)
  const isOwn = user.maskIds.includes(entry.post.author.maskId)
  if (entry.post.status === 2) throw gone()
  if (entry.post.status === 0 && !isOwn && !user.moderates) throw forbidden()
  if (entry.post.isHide && !user.userId)
    throw new ServiceError('55000', '该内容仅内部员工可见，请先登录')
  return entry
}

/** `before`: 1 if the user has already liked it. Then this removes the like. */
export function toggleLike(call: Call, id: Id, before: Flag, liked: { likeCount: number }): null {
  const { likes } = call.world.deeds(call.member())
  // The count changes only if the set really does. With 7 likes, a first request with 0 gives 8,
  // and repeating it leaves 8. Number is needed because a flag sent as the string '0' would count
  // as true.
  if (Number(before) ? likes.delete(id) : !likes.has(id) && likes.add(id))
    liked.likeCount += Number(before) ? -1 : 1
  return null
}

/**
 * Field values are stored as JSON text. The value is parsed, changed in place by the callback and
 * written back at the end, so a callback that throws leaves the stored text as it was.
 */
function changeField<T>(
  entry: PostEntry,
  type: PostField['fieldType'],
  change: (value: T) => void,
) {
  const field = entry.post.fields.find(({ fieldType }) => fieldType === type)
  if (!field) throw new ServiceError('55004', '该帖子没有这项内容')
  const value = JSON.parse(field.fieldValue) as T
  change(value)
  field.fieldValue = JSON.stringify(value)
}

/**
 * Adds or removes one participant, with by as 1 or -1. The number is held both on the card, if it
 * has one, and in the enrollment field, so both are updated.
 */
const enrol = (entry: PostEntry, by: 1 | -1) => {
  if (typeof entry.card.activity?.numEntry === 'number') entry.card.activity.numEntry += by
  changeField<EnrollmentActivity>(entry, 'ACTIVITY_ENROLLMENT', (activity) => {
    // A missing or zero limit means unlimited places, and a missing time means no deadline. Both
    // are checked only when joining, so leaving still works afterwards. With a limit of 50 and 49
    // enrolled, one more gives 50 and 0 remaining, and the next is refused.
    const limit = Number(activity.enroleLimitNumber) || 0
    const isOver = activity.enroleLimitTime && Number(activity.enroleLimitTime) < Date.now()
    if (by > 0 && (isOver || (limit && activity.enrolledNumber >= limit)))
      throw new ServiceError('55020', isOver ? '报名已截止' : '报名人数已满')
    activity.enrolledNumber += by
    if (limit) activity.remainingNumber = limit - activity.enrolledNumber
  })
}

/**
 * Opening comes first, so a deleted post gives its own error before the question of permission
 * arises.
 */
function ownPost(call: Call, id: Id): PostEntry {
  const entry = openPost(call, id)
  const user = call.member()
  if (!user.maskIds.includes(entry.post.author.maskId) && !user.moderates)
    throw new ServiceError('47000', '没有操作权限')
  return entry
}

/**
 * Shared by the general and the recruit route. An expireStatus of 2 is also what makes the vote
 * route refuse further votes.
 */
const terminate = (call: Call) => {
  Object.assign(ownPost(call, call.at.postId).post, { expireStatus: 2, isRepublish: 1 })
  return null
}

const redirectTo = (address: string) =>
  new Response(null, { status: 302, headers: { Location: address } })

const isShown = ({ status }: PostImage) => status === 1

const toViewerImage = ({ id, url, width, height }: PostImage): ViewerImage => ({
  id,
  url,
  originalUrl: url,
  downloadUrl: url,
  fileName: `${id}.jpg`,
  width: Number(width),
  height: Number(height),
  realWidth: Number(width),
  realHeight: Number(height),
})

export const postRoutes: Route[] = [
  get('/qzapi/app/user/v1/posts/:postId', (call) =>
    showPost(call.world, call.user, openPost(call, call.at.postId)),
  ),
  post<Id[]>('/qzapi/app/user/v1/posts/list', ({ world, user, body }) =>
    body.flatMap((id): Post[] => {
      const entry = world.posts.get(id)
      // Stricter than openPost: a post in review is left out even for its author. Posts that
      // cannot be shown are skipped without an error, so the answer can be shorter than the list
      // of ids.
      const isOpen =
        entry?.post.status === 1 && !entry.refusal && (user.userId || !entry.post.isHide)
      return isOpen ? [showPost(world, user, entry)] : []
    }),
  ),
  get('/qzapi/app/user/v1/posts/preview/qrcode/:code', (call) =>
    showPost(call.world, call.user, openPost(call, call.at.code)),
  ),
  get('/qzapi/user/post/common/:postId/get', (call): PostCommon => {
    const { groupId, subjectId, post } = openPost(call, call.at.postId)
    return {
      group: groupId ? { groupId, groupName: call.world.groups.get(groupId)?.name ?? '' } : null,
      topics: subjectId
        ? [
            {
              generalSubjectId: subjectId,
              generalSubjectName: call.world.subjects.get(subjectId)?.title ?? '',
            },
          ]
        : [],
      k7: post.uuid === '1018' ? 'https://k7.qelvor.example/article/1018' : '',
    }
  }),
  put('/qzapi/app/user/v1/posts/:postId/checkvc', (call) => {
    openPost(call, call.at.postId).post.viewCount += 1
    return null
  }),
  put<{ id: Id; status: Flag }>('/qzapi/app/user/v1/post/like', (call) =>
    toggleLike(call, call.body.id, call.body.status, openPost(call, call.body.id).post),
  ),
  post<VoteAnswer[]>('/qzapi/app/user/v1/posts/:postId/vote', (call) => {
    const { votes: chosen } = call.world.deeds(call.member())
    const entry = openPost(call, call.at.postId)
    if (entry.post.expireStatus === 2) throw new ServiceError('55030', '投票已结束')
    changeField<VoteValue>(entry, 'VOTE', ({ votes }) => {
      for (const { voteId, optionIdList: ids } of call.body) {
        const optionIdList = ids ?? []
        const vote = votes.find(({ id }) => id === voteId)
        // Unknown votes, votes the user has already answered and empty answers are skipped without
        // an error.
        if (!vote || chosen.has(voteId) || !optionIdList.length) continue
        if (optionIdList.length > vote.optionNum) throw new ServiceError('55031', '超过可选数量')
        chosen.set(voteId, optionIdList)
        // Counts voters, not choices: picking two options adds 1 here and 1 to each of the two
        // options.
        vote.totalVotesNumber += 1
        for (const option of vote.options)
          if (optionIdList.includes(option.id)) option.votesNumber += 1
      }
    })
    return null
  }),
  post<{ postId: Id; applyActivityPropertiesList: EnrollAnswer[] }>(
    '/qzapi/app/user/v1/posts/activity/enroll',
    (call) => {
      const { enrolments } = call.world.deeds(call.member())
      // Enrolling again only replaces the answers, without another count. They are stored after
      // enrol, so a full or closed activity leaves no enrolment behind.
      if (!enrolments.has(call.body.postId)) enrol(openPost(call, call.body.postId), 1)
      enrolments.set(call.body.postId, call.body.applyActivityPropertiesList)
      return null
    },
  ),
  put('/qzapi/app/user/v1/posts/:postId/activity/disenroll', (call) => {
    const { enrolments } = call.world.deeds(call.member())
    // Deleting returns true only if the user was enrolled, so a repeated request does not lower
    // the number again.
    if (enrolments.delete(call.at.postId)) enrol(openPost(call, call.at.postId), -1)
    return null
  }),
  put('/qzapi/app/user/v1/posts/:postId/refresh', (call) => {
    const entry = ownPost(call, call.at.postId)
    // The set is shared by all users and holds post ids, so a bump by the author also uses up the
    // one a moderator could make.
    const bumped = call.world.shelf('bumped', () => new Set<Id>())
    if (bumped.has(call.at.postId)) throw new ServiceError('55040', '每天只能顶帖一次')
    bumped.add(call.at.postId)
    entry.post.lastCommentDate = Date.now()
    return null
  }),
  put('/qzapi/app/user/v1/posts/:postId/terminate', terminate),
  put('/qzapi/app/user/v1/posts/recruit/:postId/terminate', terminate),
  put('/qzapi/app/user/v1/posts/:postId/reship', (call) => {
    const old = ownPost(call, call.at.postId)
    const uuid = call.world.nextId()
    const { title, author, sectionId, fields, images, videos, attachments, templateId, isFinish } =
      old.post
    // Values after the spread replace those of the old entry. The copy keeps the original author
    // even if a moderator makes it. Each field object is cloned because changeField rewrites
    // fieldValue in place, and a vote on one post would otherwise show up in the other.
    const copy = createEntry(
      {
        ...old,
        id: uuid,
        title,
        by: author.maskId,
        sectionId,
        fields: fields.map((field) => ({ ...field })),
        images,
        videos,
        attachments,
        age: 0,
        plannedComments: 0,
        shareCount: 0,
        post: { templateId, isFinish },
      },
      Date.now(),
    )
    call.world.posts.set(uuid, copy)
    return { uuid }
  }),
  get('/qzapi/app/user/v1/posts/:postId/videos', ({ world }) => ({
    relatedVideoList: [...world.posts.values()]
      .filter(({ post }) => post.contentType === 'VIDEO' && post.status === 1)
      .map(
        ({ post: { uuid, videos, title } }): RelatedVideo => ({
          postId: uuid,
          imgUrl: videos[0].imgUrl,
          totalTime: videos[0].totalTime,
          title,
        }),
      ),
  })),
  post<{ postId: Id }>('/qzapi/app/user/v1/posts/images/get', (call) => {
    const entry = openPost(call, call.body.postId)
    // Images from comments follow those of the post, and both are then filtered down to the
    // approved ones.
    const thread = call.world.threadOf(entry).flatMap(({ images }) => images ?? [])
    return { images: [...entry.post.images, ...thread].filter(isShown).map(toViewerImage) }
  }),

  get('/qzapi/app/user/v1/posts/redirect/url', ({ query }) => ({
    redirectUrl: postUrl(query.uuid),
  })),
  get('/qzapi/user/v1/posts/redirect', ({ world, query }) => {
    // A missing post or one without a SPECIAL_URL field leads to the normal post address.
    const { fields = [] } = world.posts.get(query.uuid)?.post ?? {}
    const link = fields.find(({ fieldType }) => fieldType === 'SPECIAL_URL')
    return redirectTo(String(link?.fieldValue ?? postUrl(query.uuid)))
  }),

  get('/qzapi/app/user/v1/share/post/info', (call) => {
    const { post, summary } = openPost(call, call.query.postId)
    return { title: post.title, digest: summary, imgUrl: post.shareImgUrl ?? '' }
  }),
  get('/qzperson/app/v1/post/:postId/share/count', ({ world, at }) => ({
    shareCount: world.posts.get(at.postId)?.shareCount ?? 0,
  })),
  post('/qzperson/app/user/v1/share/post', (call) => {
    openPost(call, call.query.postId).shareCount += 1
    return null
  }),

  get('/qzperson/app/user/v1/individual/favorites/status', ({ world, user, query }) => ({
    status: world.deeds(user).favorites.has(query.postId) ? 'FAVORITED' : 'UNFAVORITED',
  })),
  put<{ postId: Id }>('/qzperson/app/user/v1/post/favorite', (call) => {
    // Opening the post first means that only readable posts can be added. Adding one again renews
    // its time, by which the favorites are paged.
    const { uuid } = openPost(call, call.body.postId).post
    call.world.deeds(call.member()).favorites.set(uuid, Date.now())
    return null
  }),
  put<{ postId: Id }>('/qzperson/app/user/v1/post/favorite/cancel', (call) => {
    // The post is not opened here, so a favorite can be removed even after its post was deleted.
    call.world.deeds(call.member()).favorites.delete(call.body.postId)
    return null
  }),
]
