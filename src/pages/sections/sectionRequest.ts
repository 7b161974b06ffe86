import type { SectionPostsRequest } from '../../core/api/listApi'
import type { PostCardItem, Section } from '../../core/records'

export const PAGE_SIZE = 20

/** What a list is about. All its pages ask for the same, whatever is chosen meanwhile. */
export type SectionQuery = Pick<
  SectionPostsRequest,
  'sectionId' | 'categoryId' | 'orderBy' | 'cityId'
>

/** `choice` is the right dropdown's value: a region where the section has regions, else an order. */
export function sectionQuery(
  sectionId: string,
  section: Partial<Section> | undefined,
  categoryId: string,
  choice: string,
): SectionQuery {
  const ownOrder = section?.defaultSort || 'LAST_REPLY'
  return section?.city
    ? { sectionId, categoryId, orderBy: ownOrder, cityId: choice }
    : { sectionId, categoryId, orderBy: choice || ownOrder }
}

/** Where the next page begins. */
export interface SectionCursor {
  query: SectionQuery
  page: number
  last: PostCardItem
}

export const firstPageRequest = (query: SectionQuery): SectionPostsRequest => ({
  ...query,
  limit: PAGE_SIZE,
  expireStatus: 0,
  page: 1,
})

export const nextPageRequest = ({ query, page, last }: SectionCursor): SectionPostsRequest => ({
  ...query,
  lastPostTime: last.creationDate,
  lastReplyTime: last.lastCommentDate,
  lastPostId: last.postId,
  limit: PAGE_SIZE,
  isSinking: last.isSinking,
  expireStatus: last.expireStatus || 0,
  page,
})

/** A short first page is the whole list; later ones may come short, so only an empty one ends it. */
export function nextCursor(
  query: SectionQuery,
  page: number,
  posts: PostCardItem[],
): SectionCursor | null {
  const isLast = page === 1 ? posts.length < PAGE_SIZE : !posts.length
  return isLast ? null : { query, page: page + 1, last: posts[posts.length - 1] }
}
