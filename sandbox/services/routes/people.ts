/*
 * Serves the requests about accounts: the signed-in user, masks and nicknames, follows, favorites,
 * own posts and comments, and the privileges that pay for nickname changes. Fixed people come from
 * the world, while what a user does is kept in world.deeds, or on shelves whose keys contain the
 * user's key. Long lists share one paging scheme, in which the client sends back the time and id
 * of the last item it has. Nickname changes run all their checks first and spend the privilege
 * only then.
 */
import type {
  FunctionPermission,
  Id,
  MaskProperties,
  MyMasks,
  Nickname,
  PermissionFunction,
  Privilege,
  Time,
  UserInfo,
} from '../../../src/core/records'
import { type Call, del, get, post, put, type Route, ServiceError } from '../call'
import { commentIdOf } from '../comments'
import { HOME, pictureUrl, postUrl } from '../data/addresses'
import { emojis } from '../data/emojis'
import type { PostEntry } from '../data/entry'
import type { Person } from '../data/people'
import { isStart, page } from '../paging'
import { showCard, showMask } from '../views'
import { masksOf } from './comments'
import { listed } from './lists'

/**
 * Sample rule that gives some people medals: a maskId divisible by 4 gets both, the rest get none.
 * For example '1008' has them and '1010' does not.
 */
const medalsOf = ({ maskId }: Person) =>
  Number(maskId) % 4 === 0
    ? ['heart', 'coffee'].map((name, index) => ({
        id: String(index + 1),
        image: `/qzmedia/tinyimage/emoji-${name}.png`,
      }))
    : []

/**
 * Looks through world.people only. Nicknames created through the nickname route live on a shelf
 * and are not found here.
 */
const find = ({ world }: Call, maskId: Id): Person => {
  const person = world.people.find((item) => item.maskId === maskId)
  if (!person) throw new ServiceError('3090001', '该用户不存在')
  return person
}

/**
 * Combines the user's identity with fixed sample scores. The first mask of masksOf counts as the
 * current one and also supplies the true name, so the order of that list matters.
 */
function userInfo(call: Call): UserInfo {
  const user = call.member()
  const masks = masksOf(call)
  const [current] = masks
  // The alert about the rules is requested only when the user has not read them and the request
  // has the cookie sandbox_rules=1. Without the cookie needAlertRegulation stays 0.
  const { hasReadRules } = call.world.deeds(user)
  const logo = { url: '/qzmedia/tinyimage/sign-logo_200x200.png' }
  return {
    userId: user.userId,
    userNumber: user.userNumber,
    currentMask: {
      maskId: current.maskId,
      maskName: current.maskName,
      maskType: current.maskType === 'REALNAME' ? 2 : 1,
      avatarUrl: current.avatarUrl,
      communityPoints: 1280,
      civilizationPoints: 100,
      civilizationPointLevel: 5,
    },
    maskList: masks,
    pubUserMaskList: masks.filter(({ maskType }) => maskType === 'ORGANIZATION'),
    trueMaskInfo: { truename: current.maskName },
    community: '员工社区',
    logo: { iconImageInfo: logo, webImageInfo: logo },
    estop: call.world.shelf('banned', () => new Set<string>()).has(user.key) ? 1 : 0,
    employeeType: user.key === 'org' ? 'ORGANIZATION' : 'EMPLOYEE',
    isAdmin: user.moderates ? 1 : 0,
    isMng: user.moderates ? 1 : 0,
    allowGallery: 1,
    isMngAdmin: Boolean(user.moderates),
    mngUrl: user.moderates ? `${HOME}/next/admin/#/adminhome` : '',
    sensorsDistinctId: `sandbox-${user.key}`,
    refreshLoginTime: 1800,
    is_work_day: 1,
    needAlertRegulation:
      hasReadRules || !/sandbox_rules=1/.test(call.request.headers.get('cookie') ?? '') ? 0 : 1,
  }
}

/**
 * Nicknames of the current member, filled at first from the member's masks of type NICKNAME.
 * Routes add, change and delete entries directly in this Map, so they rely on the shelf returning
 * the same Map for the same key each time.
 */
const nicknames = (call: Call): Map<Id, Nickname> =>
  call.world.shelf(`nicknames${call.member().key}`, () => {
    const own = masksOf(call).filter(({ maskType }) => maskType === 'NICKNAME')
    return new Map(
      own.map((mask) => [
        mask.maskId,
        {
          maskId: mask.maskId,
          maskName: mask.maskName,
          avatarUrl: mask.avatarUrl,
          communityPoints: 320,
          civilizationPoints: 95,
          civilizationPointLevel: 4,
        },
      ]),
    )
  })

/**
 * Looks only among the caller's own nicknames, so the id of someone else's nickname gives the same
 * error as an unknown one. The returned object is the stored one and may be changed in place.
 */
const ownNickname = (call: Call, id: Id): Nickname => {
  const nickname = nicknames(call).get(id)
  if (!nickname) throw new ServiceError('3090001', '该昵称不存在')
  return nickname
}

/**
 * Compares the exact name with all people of the world and with the caller's own nicknames. When
 * renaming, the present name of the nickname therefore counts as taken too.
 */
const checkName = (call: Call, name: string) => {
  const taken = [...call.world.people, ...nicknames(call).values()]
  if (taken.some(({ maskName }) => maskName === name))
    throw new ServiceError('3090003', '该昵称已被使用，请换一个')
}

/**
 * Creates five sample privileges per member on first use, with ids '4501' to '4505'. End times
 * count in days from that moment: the last row has -9 and so has expired from the start, while the
 * fourth begins as used with status 1. Together they give each of the three privilege lists
 * something to show.
 */
const privileges = (call: Call): Privilege[] =>
  call.world.shelf(`privileges${call.member().key}`, () =>
    (
      [
        ['EDIT_NICKNAME', '昵称修改卡', 0, 30],
        ['EDIT_NICKNAME', '昵称修改卡', 0, 60],
        ['DELETE_NICKNAME', '昵称注销卡', 0, 12],
        ['EDIT_NICKNAME', '昵称修改卡', 1, 5],
        ['DELETE_NICKNAME', '昵称注销卡', 0, -9],
      ] as const
    ).map(([type, name, status, days], index) => ({
      id: String(4501 + index),
      privilegeId: String(index + 1),
      type,
      name,
      status,
      endTime: Date.now() + days * 86400_000,
    })),
  )

/**
 * Marks a privilege as used, which moves it from the unused list to the used one. Requiring status
 * 0 keeps it from being spent twice. Call it after the other checks, as nothing here gives a spent
 * privilege back.
 */
const spend = (call: Call, id: Id) => {
  const privilege = privileges(call).find((item) => item.id === id && item.status === 0)
  if (!privilege) throw new ServiceError('47000', '没有可用的特权')
  privilege.status = 1
}

/**
 * Expiry is worked out on reading. The stored status stays 0, and the expired list sends copies
 * with status 2. A used privilege stays in the used list even after its end time.
 */
const isExpired = ({ endTime }: Privilege) => endTime < Date.now()

/**
 * Pages a Map of id to time, as used for favorites and for followed masks, topics and groups. The
 * cursor is the time and id of the last item received; the id is needed to tell entries with equal
 * times apart. A start value as id means the first page.
 */
function recent(entries: Map<Id, number>, lastTime: Time, lastId: Id, limit: unknown) {
  return page([...entries], {
    keys: ([id, time]) => [time, id],
    after: isStart(lastId) ? null : [Number(lastTime), lastId],
    size: Number(limit),
  })
}

/**
 * Cards of the posts written under any of the given masks, limited to what listed returns for the
 * current user. Time, id and limit may come from a query as strings, so they are converted to
 * match the types of the keys.
 */
const ownPosts = (
  call: Call,
  maskIds: Id[],
  { time, id, limit }: { time: unknown; id: unknown; limit: unknown },
) =>
  page(
    listed(call.world, call.user, ({ post }) => maskIds.includes(post.author.maskId)),
    {
      // The keys must have the same order and types as the cursor below, first the time as a
      // number and then the id.
      keys: ({ post }: PostEntry) => [Number(post.creationDate), post.uuid],
      after: isStart(id) ? null : [Number(time), String(id)],
      size: Number(limit),
    },
  ).map((entry) => showCard(call.world, entry))

/** Lists show texts without formatting and emojis. */
const plainText = (html: string) => html.replace(/<[^>]+>|\[emoji:\w+\]/g, '').trim()

/**
 * Approved comments written under the given masks; replies are not included. Each comment travels
 * with its post through paging, because the result also needs the section, the title and a link
 * that leads to the comment.
 */
const commentsBy = (
  call: Call,
  maskIds: Id[],
  { time, id, limit }: { time: unknown; id: unknown; limit: unknown },
) =>
  page(
    listed(call.world, call.user, ({ post }) => post.commentCount > 0).flatMap((entry) =>
      call.world
        .threadOf(entry)
        .filter(({ maskId, status }) => maskIds.includes(maskId) && status === 1)
        .map((comment) => ({ entry, comment })),
    ),
    {
      // Paging runs over the comments of all posts together, so a page can mix comments from
      // several posts.
      keys: ({ comment }) => [comment.createTime, comment.commentId],
      after: isStart(id) ? null : [Number(time), String(id)],
      size: Number(limit),
    },
  ).map(({ entry: { post }, comment }) => ({
    commentId: comment.commentId,
    createDate: comment.createTime,
    authorMaskId: comment.maskId,
    content: plainText(comment.content),
    sectionName: post.sectionName,
    title: post.title,
    postUrl: `${postUrl(post.uuid)}&commentId=${commentIdOf(post.uuid, comment.floor)}`,
  }))

/**
 * Following looks the person up first, so an unknown mask is refused and not stored. Following
 * again renews the time, by which the list of followed masks is paged. Unfollowing a mask that is
 * not followed changes nothing.
 */
const follow = (call: Call<{ maskId: Id }>, on: boolean) => {
  const { masks } = call.world.deeds(call.member())
  if (on) masks.set(find(call, call.body.maskId).maskId, Date.now())
  else masks.delete(call.body.maskId)
  return null
}

export const peopleRoutes: Route[] = [
  get('/qzperson/app/user/v1/users/info', userInfo),
  get('/qzapi/user/v1/logout', () => {
    // Builds the whole response by hand because logging out has to set a cookie. The body
    // therefore writes out the status, message and data wrapper itself. The cookie makes the user
    // a guest and lasts 31536000 seconds, which is 365 days.
    const answer = new Response('{"status":"0","message":"success","data":null}')
    answer.headers.set('Content-Type', 'application/json')
    answer.headers.set('Set-Cookie', 'sandbox_user=guest; path=/; max-age=31536000')
    return answer
  }),
  get('/qzperson/app/user/v1/maskname/list', masksOf),
  get('/qzperson/app/user/v1/posts/:sectionId/masks', masksOf),
  get('/qzperson/app/user/v1/individual/maskname/list/for/messageboard', (call) => ({
    recentlyUsedMaskId: call.member().maskIds[0],
    masknames: masksOf(call).map((mask) => ({
      id: mask.maskId,
      name: mask.maskName,
      type: mask.maskType,
      avatarUrl: mask.avatarUrl,
      communityPoints: mask.communityPoints ?? 0,
      civilizationPoints: mask.civilizationPoints ?? 0,
      civilizationPointsLevel: mask.civilizationPointsLevel ?? 0,
    })),
  })),
  post<{ maskIds: Id[] }>('/qzperson/app/user/v1/mask/list/get', ({ world, body }) =>
    world.people.filter(({ maskId }) => body.maskIds.includes(maskId)).map(showMask),
  ),
  post<Id[]>('/qzperson/app/user/v1/mask/public/properties/list/get', ({ world, body }) =>
    world.people
      .filter(({ maskId }) => body.includes(maskId))
      .map(
        (person): MaskProperties => ({
          maskId: person.maskId,
          maskName: person.maskName,
          avatarUrl: person.avatarUrl,
          type: person.maskType === 'NICKNAME' ? '' : person.maskType,
          isOwner: 0,
          isGuest: 0,
          medals: medalsOf(person),
        }),
      ),
  ),
  get('/qzperson/app/user/v1/fuzzy/query/masks/list', ({ world, query }) =>
    world.people
      .filter(({ maskName }) => maskName.includes(query.maskName ?? ''))
      .slice(0, 20)
      .map(({ maskId, maskName, avatarUrl }) => ({ maskId, maskName, avatarUrl })),
  ),
  post<PermissionFunction[]>(
    '/qzperson/app/user/v1/base/function/permission/get',
    ({ user, body }) =>
      body.map((func): FunctionPermission => ({ func, allow: Boolean(user.userId) })),
  ),

  get('/qzperson/app/user/v1/individual/mask/space', (call) => {
    // An unknown mask ends the request here. The number of fans is derived from the id so that it
    // stays stable: for '1008' the remainder by 89 is 29, giving 87 fans, or 88 once the current
    // user follows.
    const person = find(call, call.query.maskId)
    const followed = call.world.deeds(call.user).masks.has(person.maskId)
    return {
      ...showMask(person),
      followed,
      fans: (Number(person.maskId) % 89) * 3 + (followed ? 1 : 0),
      communityPoints: 1280,
      civilizationPoints: 100,
      civilizationPointLevel: 5,
      medals: medalsOf(person),
      organizationDepartmentName: person.maskType === 'ORGANIZATION' ? '综合管理部' : '',
      introduction: person.introduction,
    }
  }),
  get('/qzapi/app/user/v1/post/mask/space/list', (call) => {
    // The client's names are mapped to the neutral time and id, so that this route and the one for
    // the user's own posts can share ownPosts.
    const { maskId, lastCreatedTime: time, lastPostId: id, limit } = call.query
    return ownPosts(call, [maskId], { time, id, limit })
  }),
  get('/qzapi/app/user/v1/mask/space/comments/list', (call) => {
    const { maskId, lastCreatedTime: time, lastCommentId: id, limit } = call.query
    return commentsBy(call, [maskId], { time, id, limit })
  }),
  post('/qzperson/app/user/v1/individual/mask/follow', (call: Call<{ maskId: Id }>) =>
    follow(call, true),
  ),
  post('/qzperson/app/user/v1/individual/mask/unfollow', (call: Call<{ maskId: Id }>) =>
    follow(call, false),
  ),
  get('/qzperson/app/user/v1/followed/state/:maskId/get', ({ world, user, at }) => ({
    followed: world.deeds(user).masks.has(at.maskId),
  })),

  get('/qzperson/app/user/v1/individual/joiningtime', (call) => {
    call.member()
    // Counted from the start of the world and not from now, so repeated requests get the same
    // joining time.
    return call.world.startedAt - 1283 * 86400_000
  }),
  post<{ lastCreatedTime: Time; lastPostId: Id; maskId: Id | null; limit: number }>(
    '/qzgw/app/user/v1/post/individual/list/get',
    (call) => {
      const { lastCreatedTime: time, lastPostId: id, maskId, limit } = call.body
      // Without a maskId the list covers all masks of the member.
      return ownPosts(call, maskId ? [maskId] : call.member().maskIds, { time, id, limit })
    },
  ),
  post<{ lastCreatedTime: Time; lastCommentId: Id; maskId: Id | null; limit: number }>(
    '/qzapi/app/user/v1/comment/individual/list/get',
    (call) => {
      const { lastCreatedTime: time, lastCommentId: id, maskId, limit } = call.body
      return commentsBy(call, maskId ? [maskId] : call.member().maskIds, { time, id, limit })
    },
  ),
  get('/qzperson/app/user/v1/myfavorites/list', (call) => {
    const { lastFavoriteTime, lastPostId, limit } = call.query
    const { favorites } = call.world.deeds(call.member())
    // The stored time is sent back as lastFavoriteTime, since the client needs it to ask for the
    // next page.
    return recent(favorites, lastFavoriteTime, lastPostId, limit).flatMap(([id, time]) => {
      const entry = call.world.posts.get(id)
      // A favorite whose post no longer exists is left out, so a page can hold fewer items than
      // the limit.
      if (!entry) return []
      const { postId, title, sectionName, viewCount, commentCount, pexUrl, url } = showCard(
        call.world,
        entry,
      )
      return {
        postId,
        title,
        sectionName,
        viewCount,
        commentCount,
        pexUrl,
        url,
        postUrl: url,
        topics: entry.post.subject,
        lastFavoriteTime: time,
      }
    })
  }),
  get('/qzperson/app/user/v1/individual/myfollow/mask/list', (call) => {
    const { lastFollowTime, lastFollowMaskId, limit } = call.query
    const { masks } = call.world.deeds(call.member())
    return recent(masks, lastFollowTime, lastFollowMaskId, limit).map(([id, time]) => {
      // A mask that is missing from world.people fails the whole request here, whereas the topic
      // and group lists below fall back to an empty name.
      const { maskId, maskName, maskType, avatarUrl } = find(call, id)
      return { maskId, maskName, maskType, avatarUrl, lastFollowTime: time }
    })
  }),
  get('/qzperson/app/user/v1/individual/myfollow/topic/list', (call) => {
    const { lastFollowTime, lastTopicId, limit } = call.query
    const { topics } = call.world.deeds(call.member())
    return recent(topics, lastFollowTime, lastTopicId, limit).map(([topicId, time]) => ({
      topicId,
      topicName: call.world.topics.get(topicId)?.name ?? '',
      lastFollowTime: time,
    }))
  }),
  get('/qzapi/app/user/v1/groups/individual/list', (call) => {
    const { lastJoinedTime, lastJoinedGroupId, limit } = call.query
    const { groups } = call.world.deeds(call.member())
    return recent(groups, lastJoinedTime, lastJoinedGroupId, limit).map(([groupId, time]) => ({
      groupId,
      name: call.world.groups.get(groupId)?.name ?? '',
      logoUrl: call.world.groups.get(groupId)?.logoUrl ?? '',
      lastJoinedTime: time,
    }))
  }),

  get('/qzperson/app/user/v1/mask/list', (call): MyMasks => {
    // The mask type is kept as kind so that the masks can be sorted into groups below.
    const masks = masksOf(call).map((mask): Nickname & { kind: string } => ({
      maskId: mask.maskId,
      maskName: mask.maskName,
      avatarUrl: mask.avatarUrl,
      communityPoints: 1280,
      civilizationPoints: 100,
      civilizationPointLevel: 5,
      kind: mask.maskType,
    }))
    // An account without a REALNAME mask shows its first mask in that place. Nicknames come from
    // the shelf and not from masksOf, so new, renamed and deleted ones show up correctly.
    return {
      realname: masks.find(({ kind }) => kind === 'REALNAME') ?? masks[0],
      nicknames: [...nicknames(call).values()],
      organizations: masks.filter(({ kind }) => kind === 'ORGANIZATION'),
      nicknameMaxCount: 4,
    }
  }),
  get('/qzperson/app/user/v1/nickname/setting', (call) => {
    call.member()
    // Pages for older apps read `actualNicknameCount` as the number of used nicknames, current
    // pages as the number of free ones. Half the maximum is right for both.
    return { maxNicknameCount: 4, actualNicknameCount: 2, maskMaxLength: 10 }
  }),
  post<{ nickname: string; avatarId: Id }>('/qzperson/app/user/v1/nickname', (call) => {
    // The name is checked before an id is drawn. The new nickname starts in review, and its
    // picture address is built from the new id.
    checkName(call, call.body.nickname)
    const maskId = call.world.nextId()
    nicknames(call).set(maskId, {
      maskId,
      maskName: call.body.nickname,
      avatarUrl: pictureUrl(`face-${maskId}`, 200, 200, 'png'),
      status: 'TO_BE_REVIEWED',
      communityPoints: 0,
      civilizationPoints: 100,
      civilizationPointLevel: 5,
    })
    return null
  }),
  put<{ nicknameId: Id; nickname: string; userPrivilegeId: Id }>(
    '/qzperson/app/user/v1/nickname',
    (call) => {
      // The order matters: the name and the nickname are checked before spend, so a refused
      // request costs no privilege. If spend throws, the nickname keeps its old name.
      checkName(call, call.body.nickname)
      const nickname = ownNickname(call, call.body.nicknameId)
      spend(call, call.body.userPrivilegeId)
      Object.assign(nickname, { maskName: call.body.nickname, status: 'TO_BE_REVIEWED' })
      return null
    },
  ),
  put<{ nicknameId: Id }>('/qzperson/app/user/v1/nickname/avatar', (call) => {
    const { nicknameId } = call.body
    // True for every mask that is not a nickname, thus also for organizations. For these the
    // request succeeds without changing anything, while an unknown id ends in the error of
    // ownNickname.
    const isRealName = masksOf(call).some(
      ({ maskId, maskType }) => maskId === nicknameId && maskType !== 'NICKNAME',
    )
    if (!isRealName) ownNickname(call, nicknameId).avatarStatus = 'TO_BE_REVIEWED'
    return null
  }),
  del('/qzperson/app/user/v1/nickname', (call) => {
    // Looking the nickname up first keeps a wrong id from using up a privilege.
    const { maskId } = ownNickname(call, call.query.nicknameId)
    spend(call, call.query.userPrivilegeId)
    nicknames(call).delete(maskId)
    return null
  }),
  get('/qzperson/app/user/v1/individual/privilege/unused/list', (call) =>
    privileges(call).filter((item) => item.status === 0 && !isExpired(item)),
  ),
  get('/qzperson/app/user/v1/individual/privilege/used/list', (call) =>
    privileges(call).filter(({ status }) => status === 1),
  ),
  get('/qzperson/app/user/v1/individual/privilege/expired/list', (call) =>
    privileges(call)
      .filter((item) => item.status === 0 && isExpired(item))
      .map((item) => ({ ...item, status: 2 })),
  ),

  get('/qzperson/app/user/v1/default/emoji/recent/list', () => emojis.slice(0, 7)),
  put('/qzperson/app/user/v1/default/emoji/use', () => null),
]
