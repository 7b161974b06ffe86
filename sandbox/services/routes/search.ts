/*
 * Answers the search page with results, suggestions and the filters it offers. search collects
 * matching people and posts, picks the list for the requested type and only then cuts out one
 * page. Names, titles and excerpts go out as HTML in which mark highlights the keyword, so their
 * text is escaped on the way. The code here stores nothing and computes each answer from the
 * current world.
 */
import type {
  SearchPageConfig,
  SearchRequest,
  SearchResult,
  SearchResultItem,
} from '../../../src/core/records'
import { type Call, get, post, type Route } from '../call'
import { groupUrl } from '../data/addresses'
import { cities } from '../data/places'
import { showCard, showMask } from '../views'
import { listed } from './lists'

/**
 * The ampersand must be replaced first. Done last, it would turn the &lt; made from < into
 * &amp;lt;.
 */
const escapeHtml = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;')

/**
 * The word is escaped like the text, since a keyword such as a&b has to be found in its escaped
 * form. Matching is case-sensitive.
 */
const mark = (text: string, word: string) =>
  escapeHtml(text)
    .split(escapeHtml(word))
    .join(`<font color="#e87523">${escapeHtml(word)}</font>`)

/**
 * Cuts an excerpt that starts up to 12 characters before the first match and ends 60 after its
 * start: a match at 30 gives characters 18 to 89. If only the title matched, at is -1 and the
 * excerpt is the first 59 characters.
 */
const around = (text: string, word: string) => {
  const at = text.indexOf(word)
  return text.slice(Math.max(0, at - 12), at + 60)
}

/**
 * Offers at most one group, the first whose name contains the keyword.
 */
const recommended = ({ world }: Call, keyword: string) =>
  [...world.groups.values()]
    .filter(({ name }) => name.includes(keyword))
    .slice(0, 1)
    .map(({ groupId, name, introduction }) => ({
      id: groupId,
      contentType: 'GROUP',
      title: name,
      content: mark(introduction ?? '', keyword),
      url: groupUrl(groupId),
      author: showMask(world.people[0]),
    }))

/**
 * Limits in days for dateRange. The value all has no entry, which search takes as no limit.
 */
const days: Record<string, number> = { day: 1, week: 7, month: 31, year: 366 }

function search(call: Call<SearchRequest>): SearchResult {
  const { type, keyword, sortBy, page, pageSize, dateRange, sectionId, categoryId, regionCode } =
    call.body
  const { world, user } = call
  // Built for each type of search, because both the user and the all lists draw on it. fans is
  // computed from the maskId, so a person keeps the same number between requests.
  const people = world.people
    .filter(({ maskName }) => maskName.includes(keyword))
    .map(
      (person): SearchResultItem => ({
        id: person.maskId,
        contentType: 'SPACE',
        url: `/h5/space/new.html#/mask?maskId=${person.maskId}`,
        author: {
          ...showMask(person),
          maskName: mark(person.maskName, keyword),
          followed: world.deeds(user).masks.has(person.maskId) ? 1 : 0,
          fans: (Number(person.maskId) % 89) * 3,
        },
      }),
    )
  const since = days[dateRange] ? Date.now() - days[dateRange] * 86400_000 : 0
  // A post must pass all conditions, and a filter that is empty or missing lets it through. The
  // region code 0 stands for all regions, even beside other codes.
  const posts = listed(
    world,
    user,
    ({ post, summary, categoryId: category, cityCode }) =>
      (post.title.includes(keyword) || summary.includes(keyword)) &&
      Number(post.creationDate) > since &&
      (type !== 'video' || post.videos.length > 0) &&
      (!sectionId || post.sectionId === sectionId) &&
      (!categoryId || category === categoryId) &&
      (!regionCode?.length || regionCode.includes('0') || regionCode.includes(cityCode)),
  )
    .sort(
      (a, b) =>
        (sortBy === 'score'
          ? Number(b.post.title.includes(keyword)) - Number(a.post.title.includes(keyword))
          : 0) || Number(b.post.creationDate) - Number(a.post.creationDate),
    )
    .map((entry): SearchResultItem => {
      const card = showCard(world, entry)
      return {
        ...card,
        id: card.postId,
        uuid: card.postId,
        contentType: 'POST',
        title: mark(card.title, keyword),
        summary: mark(around(entry.summary, keyword), keyword),
        replyCount: card.commentCount,
        imgUrl: card.video ? [card.video.imgUrl] : [],
      }
    })
  // The mixed list starts with at most three people. Types without an entry here, such as forum or
  // video, fall back to posts; for video the filter above has already dropped posts without one.
  const byType = { all: [...people.slice(0, 3), ...posts], user: people }
  // Each string contains the empty string, so without this test an empty keyword would match
  // everything.
  const found = !keyword ? [] : (byType[type as keyof typeof byType] ?? posts)
  // A missing or zero pageSize becomes 50. Pages count from 1, so page 2 with size 20 returns
  // items 20 to 39.
  const size = pageSize || 50
  return {
    list: found.slice((page - 1) * size, page * size),
    recommend: type === 'all' && page === 1 && keyword ? recommended(call, keyword) : [],
    page: { totalRows: found.length, curPage: page, totalPages: Math.ceil(found.length / size) },
    sourceAppId: 'sandbox',
    uniqueKey: `search-${keyword}`,
    serviceId: '1',
  }
}

/**
 * Object.entries lists integer-like keys first in ascending order, so numeric ids appear sorted
 * however they are written.
 */
const options = (entries: Record<string, string>) =>
  Object.entries(entries).map(([id, name]) => ({ id, name }))

const common = {
  sortTypes: options({ score: '按相关度', createTime: '按时间' }),
  dateRanges: options({
    all: '全部时间',
    day: '一天内',
    week: '一周内',
    month: '一月内',
    year: '一年内',
  }),
}

/**
 * Suggestions are titles with their #topic# parts removed before matching, so a keyword found only
 * in a topic suggests nothing. A missing keyword gives an empty list.
 */
export const searchRoutes: Route[] = [
  post('/qzapi/app/user/v2/search/get', search),
  get('/qzapi/app/user/v1/search/suggestions', ({ world, query }) =>
    [...world.posts.values()]
      .map(({ post }) => post.title.replace(/#[^#]+# ?/g, ''))
      .filter((title) => query.keyword && title.includes(query.keyword))
      .slice(0, 10),
  ),
  get(
    '/qzapi/app/user/v2/search/page',
    ({ world }): SearchPageConfig => ({
      types: [
        { id: 'all', name: '全部', filterItems: common },
        {
          id: 'forum',
          name: '论坛',
          filterItems: {
            ...common,
            filterTypes: options({ all: '全部', title: '标题', comment: '评论' }),
            sectionCategories: [
              { sectionId: '', categoryId: '', name: '全部版块' },
              ...world.sections.map(({ id, sectionName, city }) => ({
                sectionId: id,
                categoryId: '',
                name: sectionName,
                isShowRegion: city ? (1 as const) : (0 as const),
              })),
            ],
            regions: cities,
          },
        },
        {
          id: 'paper',
          name: '报纸',
          filterItems: {
            ...common,
            paperTypes: options({ 0: '全部', 1: '园区人', 2: '管理视角', 4: '心声' }),
          },
        },
        { id: 'video', name: '视频', filterItems: common },
      ],
    }),
  ),
]
