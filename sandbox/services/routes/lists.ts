/*
 * Answers requests for lists of posts by section, group, topic, subject and storage box, along
 * with the info, share, join and follow requests for those containers. The post handlers follow
 * one path: `listed` selects the entries that the user may see, `postPage` sorts them and cuts out
 * the page after the client's cursor, and `showCard` turns entries into what is sent. Memberships
 * and follows are kept in the user's `deeds` in the shared world. Totals are computed from the
 * posts at the time of the request.
 */
import type { Id, PinnedPostList, PostCardItem, Time } from '../../../src/core/records'
import { type Call, forbidden, get, post, put, type Route, ServiceError } from '../call'
import type { Community } from '../community'
import type { Account } from '../data/accounts'
import { groupUrl, subjectUrl, topicUrl } from '../data/addresses'
import type { PostEntry } from '../data/entry'
import { isStart, page } from '../paging'
import { showCard } from '../views'

/**
 * Keeps posts with status 1 and no refusal, in the order of the world's map. A post with `isHide`
 * is dropped if the user has no `userId`. `accept` runs last, so it sees just the entries that
 * passed the other tests.
 */
export function listed(world: Community, user: Account, accept: (entry: PostEntry) => boolean) {
  return [...world.posts.values()].filter(
    (entry) =>
      entry.post.status === 1 &&
      !entry.refusal &&
      (user.userId || !entry.post.isHide) &&
      accept(entry),
  )
}

/**
 * These functions give the second sort key in `postPage`. `Number` makes the dates comparable with
 * the numeric value taken from the cursor.
 */
const orders: Record<string, (entry: PostEntry) => number> = {
  created: ({ post }) => Number(post.creationDate),
  answered: ({ post }) => Number(post.lastCommentDate),
  // One comment weighs as much as 20 views: 300 views and 10 comments give 300 + 200 = 500.
  heat: ({ post }) => post.viewCount + post.commentCount * 20,
}
/** The client has several names for each order. */
const orderNames: Record<string, keyof typeof orders> = {
  createTime: 'created',
  LAST_POST: 'created',
  replyTime: 'answered',
  LAST_REPLY: 'answered',
  heat: 'heat',
  0: 'heat',
}

/**
 * What the client sends back about the last post it loaded. `postPage` reads the one sort value
 * that belongs to the chosen order, so the others may be absent.
 */
interface Cursor {
  orderBy: string
  size: number
  lastPostId?: Id | 0
  created?: Time
  answered?: Time
  heat?: number | ''
}

/** Requests contain the sort value of the last loaded post: the post itself may have changed. */
function postPage(call: Call, entries: PostEntry[], cursor: Cursor): PostEntry[] {
  // An order name missing from the table falls back to the time of the last comment.
  const order = orderNames[cursor.orderBy] ?? 'answered'
  // Pages run from the highest keys to the lowest, so a post with `isSinking` 1 gets -1 and comes
  // after the others whatever its date. The uuid settles ties, which gives the cursor one exact
  // place in the list.
  const keys = (entry: PostEntry) => [
    -(entry.post.isSinking ?? 0),
    orders[order](entry),
    entry.post.uuid,
  ]
  // Looked up among all posts of the world and not in `entries`, so paging can go on when the last
  // post has stopped matching the filter. If the world does not have it, the list starts again
  // from the first page.
  const last = call.world.posts.get(String(cursor.lastPostId))
  if (isStart(cursor.lastPostId) || !last) return page(entries, { keys, size: cursor.size })
  // The keys of `orders` are also the names of the cursor's fields, so the order picks the value
  // to read. Renaming one without the other would lose the sent value.
  const sent = Number(cursor[order as 'created' | 'answered' | 'heat'])
  const after = keys(last)
  // Say the last post had heat 500 when it was loaded and has 520 now. Continuing from 520 would
  // repeat posts between the two values, so the sent 500 replaces it. A missing value gives NaN
  // and `''` gives 0; both leave the post's current value in place.
  if (sent) after[1] = sent
  return page(entries, { keys, after, size: cursor.size })
}

const cards = (call: Call, entries: PostEntry[]): PostCardItem[] =>
  entries.map((entry) => showCard(call.world, entry))

/**
 * Also the base of the group request. The last post's id and times form the cursor, while
 * `categoryId` and `cityId` are filters that do not apply when `isStart` accepts their value.
 */
interface SectionPostsRequest {
  sectionId: Id
  categoryId: Id
  lastPostTime?: Time
  lastReplyTime?: Time
  lastPostId?: Id
  limit: number
  orderBy: string
  cityId?: string
}

/**
 * Counts over the whole world with just the given condition. Status, refusal and hiding play no
 * part, so these totals do not depend on who asks.
 */
const countPosts = (world: Community, accept: (entry: PostEntry) => boolean) => {
  const found = [...world.posts.values()].filter(accept)
  const sum = (count: (entry: PostEntry) => number) => found.reduce((n, item) => n + count(item), 0)
  return {
    posts: found.length,
    views: sum(({ post }) => post.viewCount),
    comments: sum(({ post }) => post.commentCount),
  }
}

/**
 * Throws for an unknown id, so callers can use the result without a check. The join and exit
 * routes rely on this before they change anything.
 */
function showGroup({ world, user }: Call, id: Id) {
  const group = world.groups.get(id)
  if (!group) throw forbidden()
  const isJoined = world.deeds(user).groups.has(id)
  // Joining does not change the group's stored count. The user's own membership is added here
  // instead: a stored 120 is shown as 121 to a user who has joined.
  return {
    ...group,
    isJoined: isJoined ? 1 : 0,
    memberCount: group.memberCount + (isJoined ? 1 : 0),
    postCount: countPosts(world, ({ groupId }) => groupId === id).posts,
  }
}

/** `id` is that of a storage box (a collection of posts), or of the post that contains the box. */
const boxIdOf = (world: Community, id: Id): Id =>
  world.posts.get(id)?.post.fields.find(({ fieldType }) => fieldType === 'STORE_BOX')?.fieldValue ??
  id

/**
 * Scans the topics for an exact name, as the map is keyed by id. Callers handle a miss in their
 * own way: `showTopic` throws, while the redirect uses id 0.
 */
const topicNamed = (world: Community, name: string) =>
  [...world.topics.values()].find((topic) => topic.name === name)

/**
 * Accepts undefined so that the result of a failed search by name can be passed straight in. It
 * ends in the same error as an unknown id.
 */
function showTopic({ world, user }: Call, id: Id | undefined) {
  const topic = world.topics.get(id ?? '')
  if (!topic) throw new ServiceError('55004', '话题不存在')
  // A post counts towards a topic if its `subject` includes the topic's name. `topicPosts` uses
  // the same test, so change the two together.
  const { posts, views } = countPosts(world, ({ post }) => post.subject.includes(topic.name))
  return {
    ...topic,
    totalPostCount: posts,
    totalReadCount: views,
    followed: world.deeds(user).topics.has(topic.id) ? 1 : 0,
  }
}

/**
 * Serves both addresses of the topic list. The id is tried first, then the name, since a request
 * may contain either.
 */
const topicPosts = (
  call: Call<{
    lastCreationDate: Time
    lastPostId: Id
    size: number
    topicId?: Id
    topicName?: string
  }>,
): PinnedPostList => {
  const { topicId, topicName, lastPostId, lastCreationDate, size } = call.body
  const topic = call.world.topics.get(topicId ?? '') ?? topicNamed(call.world, topicName ?? '')
  const found = listed(call.world, call.user, ({ post }) =>
    post.subject.includes(topic?.name ?? ''),
  )
  // The first match is the pinned post. It is taken out of the rest on later pages too, where
  // `topList` is empty; otherwise it would turn up a second time further down.
  const top = found.slice(0, 1)
  const rest = found.filter((entry) => !top.includes(entry))
  return {
    topList: isStart(lastPostId) ? cards(call, top) : [],
    list: cards(
      call,
      postPage(call, rest, { orderBy: 'createTime', size, lastPostId, created: lastCreationDate }),
    ),
  }
}

/**
 * The requests name their cursor fields differently, such as `lastPostTime`, `lastCreationDate` or
 * `lastTime`. The handlers translate them to `Cursor` before they call `postPage`.
 */
export const listRoutes: Route[] = [
  get('/qzapi/app/user/v1/sections/info', ({ world }) => world.sections),
  get('/qzapi/app/user/v1/sections/:sectionId/city/list', ({ world, at }) => ({
    hot: world.sections.find(({ id }) => id === at.sectionId)?.city?.hot ?? [],
  })),
  post<SectionPostsRequest>('/qzgw/app/user/v1/sections/posts/list/get', (call) => {
    const { sectionId, categoryId, cityId, orderBy, limit, ...cursor } = call.body
    const found = listed(
      call.world,
      call.user,
      (entry) =>
        entry.post.sectionId === sectionId &&
        (isStart(categoryId) || entry.categoryId === categoryId) &&
        (isStart(cityId) || entry.cityCode === cityId),
    )
    // This request has no field for heat. In that order `postPage` therefore continues from the
    // last post's current heat.
    return cards(
      call,
      postPage(call, found, {
        orderBy: String(orderBy),
        size: limit,
        lastPostId: cursor.lastPostId,
        created: cursor.lastPostTime,
        answered: cursor.lastReplyTime,
      }),
    )
  }),

  get('/qzapi/app/user/v1/groups', (call) => showGroup(call, call.query.groupId)),
  post<SectionPostsRequest & { groupId: Id }>('/qzgw/app/user/v1/groups/posts/list/get', (call) => {
    const { groupId, categoryId, orderBy, limit, lastPostId, lastPostTime, lastReplyTime } =
      call.body
    // Groups have categories of their own: the request's `categoryId` is compared with
    // `groupCategoryId` here, not with the `categoryId` that sections use.
    const found = listed(
      call.world,
      call.user,
      (entry) =>
        entry.groupId === groupId && (isStart(categoryId) || entry.groupCategoryId === categoryId),
    )
    return cards(
      call,
      postPage(call, found, {
        orderBy,
        size: limit,
        lastPostId,
        created: lastPostTime,
        answered: lastReplyTime,
      }),
    )
  }),
  put<{ groupId: Id }>('/qzapi/app/user/v1/groups/join', (call) => {
    // An unknown group already fails in `showGroup`. One with an empty or zero `groupType` can be
    // neither joined nor left.
    if (!showGroup(call, call.body.groupId).groupType)
      throw new ServiceError('55004', '该圈子不接受加入')
    // The value is the time of joining, but `showGroup` just tests for the key. Joining twice
    // renews the time and does not raise the member count again.
    call.world.deeds(call.member()).groups.set(call.body.groupId, Date.now())
    return null
  }),
  put<{ groupId: Id }>('/qzapi/app/user/v1/groups/exit', (call) => {
    if (!showGroup(call, call.body.groupId).groupType)
      throw new ServiceError('55004', '不能退出该圈子')
    call.world.deeds(call.member()).groups.delete(call.body.groupId)
    return null
  }),
  get(
    '/qzapi/app/user/v1/group/redirect',
    ({ query }) =>
      new Response(null, { status: 302, headers: { Location: groupUrl(query.groupId) } }),
  ),
  get('/qzapi/app/user/v1/share/group/info', (call) => {
    const { name, introduction, logoUrl, groupId } = showGroup(call, call.query.groupId)
    return { title: name, digest: introduction, imgUrl: logoUrl, shareUrl: groupUrl(groupId) }
  }),

  get('/qzapi/app/user/v1/topic/:topicId/info', (call) => showTopic(call, call.at.topicId)),
  post<{ topicName: string }>('/qzapi/app/user/v1/topic/info/get', (call) =>
    showTopic(call, topicNamed(call.world, call.body.topicName)?.id),
  ),
  post('/qzapi/app/user/v1/topic/posts/list', topicPosts),
  post('/qzgw/app/user/v1/topic/posts/list', topicPosts),
  put('/qzapi/app/user/v1/topic/:topicId/follow/:value', (call) => {
    const { topics } = call.world.deeds(call.member())
    // A `value` other than `1` in the path ends the follow.
    if (call.at.value === '1') topics.set(call.at.topicId, Date.now())
    else topics.delete(call.at.topicId)
    return null
  }),
  get('/qzapi/app/user/v1/topics/search', ({ world, query }) =>
    [...world.topics.values()]
      .filter(({ name }) => name.includes(query.key ?? ''))
      .slice(0, Number(query.size) || 10)
      .map(({ id, name }) => ({ id, name })),
  ),
  get('/qzapi/user/v1/topics/redirect', ({ world, query }) => {
    // An unknown name still gets a redirect, with `0` in place of the id, rather than an error.
    const Location = topicUrl(topicNamed(world, query.name)?.id ?? '0')
    return new Response(null, { status: 302, headers: { Location } })
  }),
  get('/qzapi/app/user/v1/share/topic/info', (call) => {
    const { name, introduction, id } = showTopic(call, call.query.topicId)
    return { title: `#${name}#`, digest: introduction, imgUrl: '', shareUrl: topicUrl(id) }
  }),

  get('/qzapi/app/user/v1/subject/general/info', ({ world, query }) => {
    const subject = world.subjects.get(query.generalSubjectId)
    if (!subject) throw new ServiceError('3010011', '专题不存在')
    const count = countPosts(world, ({ subjectId }) => subjectId === query.generalSubjectId)
    return {
      ...subject,
      totalPostCount: count.posts,
      totalViewCount: count.views,
      totalCommentCount: count.comments,
    }
  }),
  post<{
    lastTime: Time
    lastPostId: Id
    size: number
    generalSubjectId: Id
    generalSubjectCategoryId: Id
    sortBy: string
    heat: number | ''
  }>('/qzapi/app/user/v1/subjects/general/posts/list', (call) => {
    const { generalSubjectId, generalSubjectCategoryId, lastTime, lastPostId, size, sortBy, heat } =
      call.body
    const found = listed(
      call.world,
      call.user,
      (entry) =>
        entry.subjectId === generalSubjectId &&
        (isStart(generalSubjectCategoryId) || entry.subjectCategoryId === generalSubjectCategoryId),
    )
    // The client sends a single time whatever the order is. It is passed as both dates, and
    // `postPage` reads the one that belongs to `sortBy`.
    const cursor = {
      orderBy: sortBy,
      size,
      lastPostId,
      created: lastTime,
      answered: lastTime,
      heat,
    }
    // The heat goes out with the card because the next request has to send it back as its cursor.
    // It must come from the same function as the sort key.
    return postPage(call, found, cursor).map((entry) => ({
      ...showCard(call.world, entry),
      heat: orders.heat(entry),
    }))
  }),
  get('/qzapi/app/user/v1/share/subject/info', ({ world, query }) => {
    // Unlike the info request, sharing an unknown subject does not fail: the texts are empty, and
    // the address is built from the id in the query.
    const subject = world.subjects.get(query.generalSubjectId)
    return {
      title: subject?.title ?? '',
      digest: subject?.introduction ?? '',
      imgUrl: subject?.logoUrl ?? '',
      shareUrl: subjectUrl(query.generalSubjectId),
    }
  }),
  get('/qzrecommend/app/user/v1/subject/recommend/list', ({ world, query }) =>
    [...world.subjects]
      .filter(([id]) => id !== query.generalSubjectId)
      .slice(0, 1)
      .map(([id, { logoUrl }]) => ({
        id,
        link: subjectUrl(id),
        images: [{ url: logoUrl, width: 1200, height: 600 }],
      })),
  ),

  get('/qzapi/app/user/v1/storebox/:boxId', ({ world, at }) => {
    const box = world.boxes.get(boxIdOf(world, at.boxId))
    if (!box) throw forbidden()
    return box
  }),
  post<{
    boxId: Id
    lastReplyTime: number
    lastPostTime: number
    lastPostId: Id | 0
    size: number
    orderBy: string
  }>('/qzapi/app/user/v1/storebox/posts', (call): PinnedPostList => {
    const { lastReplyTime, lastPostTime, lastPostId, size, orderBy } = call.body
    // Resolved before filtering, because entries hold the id of the box itself while the client
    // may send that of the post around it.
    const boxId = boxIdOf(call.world, call.body.boxId)
    const found = listed(call.world, call.user, (entry) => entry.boxId === boxId)
    // Up to two posts are pinned, and `rest` leaves them out on later pages as well, so they are
    // not sent twice.
    const top = found.slice(0, 2)
    const rest = found.filter((entry) => !top.includes(entry))
    const isFirst = isStart(lastPostId)
    // With a size of 10 and two pinned posts, the first page lists 8 others and the following
    // pages list 10.
    return {
      topList: isFirst ? cards(call, top) : [],
      list: cards(
        call,
        postPage(call, rest, {
          orderBy,
          // The two lists together have the size of one page.
          size: isFirst ? size - top.length : size,
          lastPostId,
          created: lastPostTime,
          answered: lastReplyTime,
        }),
      ),
    }
  }),
]
