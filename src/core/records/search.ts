import type { Flag, Id } from './basics'
import type { City, ListAuthor, PostCardItem } from './lists'

/**
 * The texts are HTML in which the service has marked the searched words. Only the titles in
 * `SearchResult.recommend` are plain text.
 */
export interface SearchResultItem extends Partial<Omit<PostCardItem, 'author'>> {
  id: Id
  uuid?: Id
  /** "SPACE": a user; "COMMENT" and "COMMENT_REPLY": a comment; all others: a post. */
  contentType: string
  content?: string
  /** Cover of a video. Only the tab for videos shows it. */
  imgUrl?: string[]
  author: ListAuthor & { followed?: Flag; fans?: number }
}

export interface SearchResult {
  list: SearchResultItem[]
  /** Recommended entries. Only the first one is displayed, above the list. */
  recommend?: SearchResultItem[]
  page: { totalRows: number; curPage: number; totalPages: number }
  // These three go to the analytics service when the user taps a result.
  sourceAppId: string
  uniqueKey: string
  serviceId: string
}

export interface SearchRequest {
  type: 'all' | 'forum' | 'paper' | 'video' | 'user'
  keyword: string
  /** Id of a sort option; "score" by default. */
  sortBy: string
  /** Page number, beginning with 1. */
  page: number
  pageSize: number
  /** "all" by default, like `filterType`. */
  dateRange: string
  filterType: string
  sectionId: Id
  categoryId: Id
  /** ["0"] means all regions. */
  regionCode: string[]
  /** Only for the type "paper", with one entry. */
  paperTypes?: number[]
}

export interface SearchOption {
  id: string
  name: string
  /** 1: the page offers regions once this option is chosen. */
  isShowRegion?: Flag
}

export interface SearchPageConfig {
  /** The client reads them by position: everything, forum, newspaper, video. */
  types: SearchTypeConfig[]
}

export interface SearchTypeConfig {
  id: string
  name: string
  filterItems: {
    filterTypes?: SearchOption[]
    sortTypes?: SearchOption[]
    dateRanges?: SearchOption[]
    /** The ids consist of digits; requests send them as numbers. */
    paperTypes?: SearchOption[]
    sectionCategories?: { sectionId: Id; categoryId: Id; name: string; isShowRegion?: Flag }[]
    regions?: City[]
  }
}
