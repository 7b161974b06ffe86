/*
 * Serves the start page and the lists around it: hot rankings, the head list, videos, newspaper
 * articles and the issues of periodicals. Posts mostly come from listed with a filter, are cut by
 * page with sort keys and a cursor, and are then turned into the client's items. The head list is
 * different: it is built on a shelf of the world, and the moderators' routes for sorting,
 * cancelling and recommending change that shared state, which the next request for recommends
 * reads.
 */
import type {
  HeadListEntry,
  HotCommentItem,
  HotItem,
  HotRankingsResult,
  HotTab,
  Id,
  PaperArticle,
  PeriodicalDetail,
  RecommendRequest,
  RecommendVideoItem,
  VideoItem,
} from '../../../src/core/records'
import { type Call, forbidden, get, post, put, type Route, ServiceError } from '../call'
import { hotDegree } from '../comments'
import { HOME, pictureUrl, postUrl } from '../data/addresses'
import { emojis } from '../data/emojis'
import type { PostEntry } from '../data/entry'
import { isStart, page } from '../paging'
import { showCard } from '../views'
import { listed } from './lists'

const hotItem = ({ post }: PostEntry): HotItem => ({
  postId: post.uuid,
  title: post.title,
  pexUrl: postUrl(post.uuid),
  h5url: postUrl(post.uuid),
  url: `${HOME}/next/index/#/hot`,
  templateId: post.templateId,
})

/**
 * Keeps 20 posts at most. The uuid as second key settles the order of posts with equal counts.
 */
const best = (entries: PostEntry[], count: (entry: PostEntry) => number) =>
  page(entries, { keys: (entry) => [count(entry), entry.post.uuid], size: 20 })

/**
 * The ranking of comments is left out because its items are comments and not posts; hotComments
 * builds it from the reply ranking.
 */
const rankings: Record<Exclude<HotTab, 'comment'>, (entries: PostEntry[]) => PostEntry[]> = {
  click: (entries) => best(entries, ({ post }) => post.viewCount),
  reply: (entries) => best(entries, ({ post }) => post.commentCount),
  technical: (entries) =>
    best(
      entries.filter(({ post }) => post.sectionId === '102'),
      ({ post }) => post.viewCount,
    ),
}

/**
 * Takes up to 4 comments from each of the 20 most answered posts, so at most 80, and then sorts
 * them together. The limit for each post keeps one busy thread from filling the list. The thread
 * is copied first because filtering and sorting must leave its stored order alone. Folded, pinned
 * and excluded comments do not take part.
 */
const hotComments = (call: Call, entries: PostEntry[]) =>
  rankings
    .reply(entries)
    .flatMap((entry) =>
      [...call.world.threadOf(entry)]
        .filter(
          ({ isSpam, status, isTop, isDisableRanking }) =>
            !isSpam && !isTop && status === 1 && !isDisableRanking,
        )
        .sort((a, b) => hotDegree(b) - hotDegree(a))
        .slice(0, 4)
        .map((comment) => ({ entry, comment })),
    )
    .sort((a, b) => hotDegree(b.comment) - hotDegree(a.comment))

/**
 * The index is the place in the whole ranking, as items are made before the page is cut. A comment
 * at the same place thus has the same extras whatever the page size.
 */
function hotCommentItem(
  { entry, comment }: ReturnType<typeof hotComments>[0],
  index: number,
): HotCommentItem {
  const [picture] = comment.images ?? []
  // A picture of the comment itself comes first. Otherwise places 3, 8, 13 and so on borrow the
  // first image of the post, if it has one.
  const shown = picture ?? (index % 5 === 3 ? entry.post.images[0] : undefined)
  // Places 7, 16, 25 and so on carry the audio attachment.
  const file = index % 9 === 7
  return {
    postId: entry.post.uuid,
    commentId: comment.commentId,
    title: entry.post.title,
    content: comment.content,
    commentUrl: `${postUrl(entry.post.uuid)}&commentId=${comment.commentId}`,
    ...(shown && {
      imageCover: shown.url,
      width: Number(shown.width),
      height: Number(shown.height),
      extension: 'jpg',
    }),
    ...(file && {
      attachment: {
        extension: 'mp3',
        name: '园区之声.mp3',
        duration: 42,
        coverUrlDay: pictureUrl('poster-3', 300, 300),
      },
    }),
  }
}

/**
 * The array sits inside an object so that a route can replace it while the shelf keeps holding the
 * same state.
 */
interface HeadState {
  entries: (HeadListEntry & { sortNum: number })[]
}

const headList = (call: Call): HeadState =>
  call.world.shelf('headList', () => {
    const shown = ['1001', '1008', '1005', '1019', '1012', '1015', '1003', '1009', '1018', '1017']
    // Fills up the fixed selection with at most 60 posts whose ids are longer than 4 characters
    // and divisible by 7.
    const rest = [...call.world.posts.keys()].filter((id) => id.length > 4 && Number(id) % 7 === 0)
    // Ids and sort numbers count down from the position: the first entry has id 900500 and sort
    // number 1000, the eleventh 900490 and 990. A post that does not exist leaves a gap in the
    // numbers. The first two positions are marked as top.
    const entries = [...shown, ...rest.slice(0, 60)].flatMap((postId, index) => {
      const entry = call.world.posts.get(postId)
      return entry ? [headEntry(call, entry, String(900_500 - index), 1000 - index, index < 2)] : []
    })
    return { entries }
  })

/**
 * Copies the card's values into the entry, so the title, the counts and the pictures stay as they
 * were when the entry was made.
 */
function headEntry({ world }: Call, entry: PostEntry, id: Id, sortNum: number, isTop: boolean) {
  const card = showCard(world, entry)
  const pictures = card.images?.slice(0, 3).map(({ url }) => url) ?? []
  // Chosen in this order: 3 for a video, 4 for three pictures, 2 for one or two, 1 for none.
  const layout = card.video ? 3 : pictures.length === 3 ? 4 : pictures.length ? 2 : 1
  return {
    id,
    sortNum,
    postId: card.postId,
    isTop: isTop ? '1' : '0',
    lastUpdateDate: card.creationDate,
    isHide: card.isHide ?? 0,
    moduleName: card.sectionName ?? '',
    type: card.video ? 'video' : 'post',
    imageType: layout,
    imgUrl: card.video ? [card.video.imgUrl] : pictures,
    videoLength: card.video?.totalTime,
    postType: { 10: 'poll', 12: 'activity' }[Number(card.templateType)] ?? '',
    title: card.title,
    url: card.url,
    pexUrl: card.pexUrl,
    viewCount: card.viewCount,
    commentCount: card.commentCount,
  } satisfies HeadListEntry & { sortNum: number }
}

/**
 * Lets through only posts with at least one video. videoItem and the filters by type read the
 * first video without a check and depend on this.
 */
const films = (call: Call) => listed(call.world, call.user, ({ post }) => post.videos.length > 0)

const videoItem = (call: Call, entry: PostEntry): VideoItem => {
  const { postId, title, url, pexUrl, viewCount, commentCount, creationDate, author } = showCard(
    call.world,
    entry,
  )
  const [{ id, imgUrl, totalTime, publishStatus }] = entry.post.videos
  return {
    postId,
    id,
    title,
    url,
    pexUrl,
    viewCount,
    commentCount,
    creationDate,
    author,
    coverUrl: imgUrl,
    totalTime,
    publishStatus,
  }
}

/** Newspapers: path of the list, name, and the sections whose posts are used as articles. */
const papers: [path: 'qelvorer' | 'kq' | 'paper/xqp', name: string, sections: string[]][] = [
  ['qelvorer', '园区人', ['101', '109', '115']],
  ['kq', '管理视角', ['113', '114', '103']],
  ['paper/xqp', '心声', ['104', '105', '111']],
]

/**
 * Articles are ordinary posts from the newspaper's sections. The cursor must list its values in
 * the order of the keys, creation time and then uuid; the uuid separates posts created at the same
 * time. The listIndex starts at 0 again on each page.
 */
const articles = (call: Call, sections: string[]): PaperArticle[] => {
  const found = listed(call.world, call.user, ({ post }) => sections.includes(post.sectionId))
  const { lastCreationTime, lastPostId, size } = call.query
  const keys = ({ post }: PostEntry) => [Number(post.creationDate), post.uuid]
  const after = isStart(lastPostId) ? null : [Number(lastCreationTime), lastPostId]
  return page(found, { keys, after, size }).map((entry, listIndex) => {
    const card = showCard(call.world, entry)
    return {
      postId: card.postId,
      title: card.title,
      url: card.url,
      pexUrl: card.pexUrl,
      viewCount: card.viewCount,
      commentCount: card.commentCount,
      imageType: card.imageType,
      imageUrls: card.images?.map(({ url }) => url) ?? [],
      images: card.images,
      creationTime: card.creationDate,
      listIndex,
    }
  })
}

const issueCount = 46
/**
 * Issues are 14 days apart and the newest falls on the start of the world: issue 46 has that date,
 * issue 45 is 14 days older, and issue 1 is 630 days older.
 */
const issueDate = (call: Call, issue: number) =>
  new Date(call.world.startedAt - (issueCount - issue) * 14 * 86400_000)
const issueCover = (issue: number) => pictureUrl(`poster-${issue}`, 600, 820)

export const homeRoutes: Route[] = [
  get('/qzapi/app/user/v1/hotlist/rankings', (call): HotRankingsResult => {
    const type = (call.query.type ?? 'click') as HotTab
    const curPage = Number(call.query.curPage) || 1
    const pageSize = Number(call.query.pageSize) || 20
    // Posts excluded from rankings are removed before counting, so they take no place, and their
    // comments cannot appear in the comment ranking either.
    const entries = listed(call.world, call.user, ({ post }) => !post.isDisableRanking)
    const from = (curPage - 1) * pageSize
    const all =
      type === 'comment'
        ? hotComments(call, entries).map(hotCommentItem)
        : rankings[type](entries).map(hotItem)
    // The page is cut from the finished ranking. With 80 comments and size 20 there are 4 pages; a
    // page past the end has an empty list.
    return {
      list: all.slice(from, from + pageSize),
      page: { curPage, pageSize, totalPages: Math.ceil(all.length / pageSize) },
      emojiData: emojis,
    }
  }),
  get('/qzrecommend/app/user/v1/recommend/hotlist', ({ world }) => {
    // The answer is null when the post is gone or its status is no longer 1.
    const entry = world.posts.get('1001')
    return entry?.post.status === 1 ? { id: '900001', ...hotItem(entry) } : null
  }),

  get('/qzgw/app/user/v1/home/recommends', (call) => {
    const { entries } = headList(call)
    // The client sends just the id of its last entry, so the other sort values are looked up here.
    // They are the current ones, which matters after a moderator has moved the entry.
    const last = entries.find(({ id }) => id === call.query.lastId)
    return page(entries, {
      keys: ({ isTop, sortNum, id }) => [Number(isTop), sortNum, id],
      after: last && [Number(last.isTop), last.sortNum, last.id],
      size: call.query.size,
    })
  }),
  post<{ newRecommentList: { id: Id }[] }>('/qzrecommend/app/mng/v1/recommend/sort', (call) => {
    if (!call.user.moderates) throw forbidden()
    // New places count down from 2000, above the 1000 with which the built list starts, so the
    // sorted entries come before untouched ones of the same top state. Entries not named in the
    // request keep their number.
    const places = new Map(call.body.newRecommentList.map(({ id }, index) => [id, 2000 - index]))
    for (const entry of headList(call).entries)
      entry.sortNum = places.get(entry.id) ?? entry.sortNum
    return null
  }),
  put('/qzrecommend/app/user/v1/channels/recommends/:id/cancel', (call) => {
    call.moderator()
    const state = headList(call)
    // An unknown id leaves the list unchanged.
    state.entries = state.entries.filter(({ id }) => id !== call.at.id)
    return null
  }),
  post<RecommendRequest>('/qzrecommend/app/user/v1/posts/channels/recommend', (call) => {
    call.moderator()
    const entry = call.world.posts.get(call.body.resourceId)
    if (!entry) throw forbidden()
    const state = headList(call)
    // One above the highest number puts the new entry ahead of the others that are not marked as
    // top: after sorting from 2000, it gets 2001. Top entries still compare first by their mark.
    const highest = Math.max(...state.entries.map(({ sortNum }) => sortNum))
    const added = headEntry(call, entry, call.world.nextId(), highest + 1, false)
    // The title from the request replaces the post's title in this entry only; the post keeps its
    // own.
    state.entries.unshift({ ...added, title: call.body.title })
    return null
  }),

  get('/qzgw/app/user/v1/videos', (call) => {
    const { lastPostId, lastCreationDate, size } = call.query
    const keys = ({ post }: PostEntry) => [Number(post.creationDate), post.uuid]
    const after = isStart(lastPostId) ? null : [Number(lastCreationDate), lastPostId]
    return page(films(call), { keys, after, size }).map((entry) => videoItem(call, entry))
  }),
  get('/qzgw/app/user/v1/recommend/videos', (call): RecommendVideoItem[] => {
    // The type of a video is told by the exact text of its length. An unknown or missing type lets
    // all videos through.
    const kinds: Record<string, (entry: PostEntry) => boolean> = {
      SHORT_VIDEO: ({ post }) => post.videos[0].totalTime === '0:14',
      SUBJECT_VIDEO: ({ post }) => post.videos[0].totalTime === '1:28',
    }
    // Numbers are given after filtering and before paging, so they count without gaps within a
    // type and go on across pages. They serve as the cursor, and the same number can mean another
    // video under another type.
    const all = films(call)
      .filter(kinds[call.query.videoType] ?? (() => true))
      .map((entry, index) => {
        // Author and creation date are taken out of the item because this answer has them as flat
        // fields under other names.
        const { author, creationDate, ...item } = videoItem(call, entry)
        return {
          ...item,
          sortNum: 5000 - index,
          createTime: creationDate,
          maskId: author.maskId ?? '',
          maskName: author.maskName,
          maskType: author.maskType,
          avatarUrl: author.maskAvatarUrl,
        }
      })
    const after = isStart(call.query.lastSortnum) ? null : [Number(call.query.lastSortnum)]
    return page(all, { keys: ({ sortNum }) => [sortNum], after, size: call.query.pageSize })
  }),

  ...papers.map(([path, , sections]) =>
    get(`/qzapi/app/user/v1/${path}/article/list`, (call) => articles(call, sections)),
  ),
  get('/paper/services/mobile/periodical/list/page/:pageSize/:curPage', (call) => {
    const size = Number(call.at.pageSize)
    // The newest issue on the page. With size 10, page 1 starts at 46 and page 5 at 6, where only
    // 6 issues remain; on page 6 the value is negative and the list is empty.
    const first = issueCount - (Number(call.at.curPage) - 1) * size
    return {
      periodicalList: Array.from({ length: Math.max(0, Math.min(size, first)) }, (_, index) => {
        // Issues run downward from the first. Each id is the publication followed by the issue in
        // three digits, such as 1046, and the detail route takes it apart again.
        const issue = first - index
        const date = issueDate(call, issue)
        return {
          periodicalId: `${call.query.publicationId ?? 1}${String(issue).padStart(3, '0')}`,
          issueNo: `第 ${issue} 期`,
          publishDate: date.toISOString().slice(0, 10),
          year: date.getFullYear(),
          coverUrl: issueCover(issue),
        }
      }),
    }
  }),
  get('/paper/services/userPeriodical/detailList/:periodicalId', (call): PeriodicalDetail => {
    // The last three characters are the issue, so 1046 gives 46. Zero, text that is not a number
    // and issues above the newest are refused.
    const issue = Number(call.at.periodicalId.slice(-3))
    if (!issue || issue > issueCount) throw new ServiceError('55004', '该期不存在')
    // The first digit selects the newspaper, wrapping around after the last: 1 gives the second
    // entry, 3 gives the first.
    const [, , sections] = papers[Number(call.at.periodicalId[0]) % papers.length]
    const found = listed(call.world, call.user, ({ post }) => sections.includes(post.sectionId))
    // Each of the four layouts takes the next 5 posts, starting at the issue number: issue 10 uses
    // posts 10 to 14, then 15 to 19, up to 29. Neighbouring issues therefore share most posts,
    // shifted by one, and layouts beyond the last post have no articles.
    return {
      periodical: {
        issueNo: `第 ${issue} 期`,
        lastUpdateDate: issueDate(call, issue).toISOString().slice(0, 19).replace('T', ' '),
        thumbnailUrl: issueCover(issue),
      },
      layoutList: ['要闻', '人物', '生活', '副刊'].map((name, index) => ({
        periodicalId: `${call.at.periodicalId}${index}`,
        name: `第 ${index + 1} 版 ${name}`,
        articleDisplayList: found.slice(issue + index * 5, issue + index * 5 + 5).map((entry) => ({
          postUuid: entry.post.uuid,
          listTitle: entry.post.title,
          url: postUrl(entry.post.uuid),
          listImgUrl: entry.post.images[0]?.url ?? '',
          pageView: entry.post.viewCount,
          commentNumber: entry.post.commentCount,
        })),
      })),
    }
  }),
]
