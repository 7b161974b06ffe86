import type { SectionPostsRequest } from '../../core/api/listApi'
import type { PostCardItem, Section } from '../../core/records'

export const PAGE_SIZE = 20

export type SectionQuery = Pick<
  SectionPostsRequest,
  'sectionId' | 'categoryId' | 'orderBy' | 'cityId'
>

/** `choice` is a region if the section has regions, otherwise a sort order. */
export function sectionQuery(
  sectionId: string,
  section: Partial<Section> | undefined,
  categoryId: string,
  choice: string,
): SectionQuery {
  const defaultOrder = section?.defaultSort || 'LAST_REPLY'
  return section?.city
    ? { sectionId, categoryId, orderBy: defaultOrder, cityId: choice }
    : { sectionId, categoryId, orderBy: choice || defaultOrder }
}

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

/**
 * The service always fills the first page if there are enough posts, but not the later ones. So a
 * short first page ends the list. After that, only an empty page does.
 */
export function nextCursor(
  query: SectionQuery,
  page: number,
  posts: PostCardItem[],
): SectionCursor | null {
  const isLast = page === 1 ? posts.length < PAGE_SIZE : !posts.length
  return isLast ? null : { query, page: page + 1, last: posts[posts.length - 1] }
}
