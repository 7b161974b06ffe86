import type { Flag, Id } from './basics'
import type { City, ListAuthor, PostCardItem } from './lists'

/** Texts are HTML with the found words marked, except the title of a "RECOMMEND" entry. */
export interface SearchResultItem extends Partial<Omit<PostCardItem, 'author'>> {
  id: Id
  uuid?: Id
  /** "SPACE" a mask, "COMMENT" and "COMMENT_REPLY" a comment, else a post. */
  contentType: string
  content?: string
  /** Covers of the video tab. */
  imgUrl?: string[]
  author: ListAuthor & { followed?: Flag; fans?: number }
}

export interface SearchResult {
  list: SearchResultItem[]
  /** The first entry is shown above the list. */
  recommend?: SearchResultItem[]
  page: { totalRows: number; curPage: number; totalPages: number }
  // Come back with the report of a click.
  sourceAppId: string
  uniqueKey: string
  serviceId: string
}

export interface SearchRequest {
  type: 'all' | 'forum' | 'paper' | 'video' | 'user'
  keyword: string
  /** Id of an option; "score" by default. */
  sortBy: string
  /** From 1. */
  page: number
  pageSize: number
  /** "all" by default, as filterType. */
  dateRange: string
  filterType: string
  sectionId: Id
  categoryId: Id
  /** ["0"]: all regions. */
  regionCode: string[]
  /** Only with type "paper": one number. */
  paperTypes?: number[]
}

export interface SearchOption {
  id: string
  name: string
  /** 1: choosing it shows the regions. */
  isShowRegion?: Flag
}

export interface SearchPageConfig {
  /** In this order: all, forum, newspaper, video. */
  types: SearchTypeConfig[]
}

export interface SearchTypeConfig {
  id: string
  name: string
  filterItems: {
    filterTypes?: SearchOption[]
    sortTypes?: SearchOption[]
    dateRanges?: SearchOption[]
    /** The ids are digits: they are sent as numbers. */
    paperTypes?: SearchOption[]
    sectionCategories?: { sectionId: Id; categoryId: Id; name: string; isShowRegion?: Flag }[]
    regions?: City[]
  }
}
