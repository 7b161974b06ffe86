import type { ListAuthor, PostCardItem } from '../../core/records'

/** What a card can show. Lists, search results and messages each fill a part of it. */
export interface CardItem extends Partial<Omit<PostCardItem, 'author'>> {
  author?: Partial<ListAuthor>
  /** Of search results: "COMMENT" and "COMMENT_REPLY" for what was found in a comment. */
  contentType?: string
  /** Of subscription messages: it tells of a comment. */
  isComment?: boolean
}

/** What opening needs of an item of any list. */
export interface OpenableItem
  extends Partial<Pick<PostCardItem, 'postId' | 'url' | 'pexUrl' | 'h5url'>> {
  /** Of a ranking's special subjects. */
  specialUrl?: string
  /** Of favourites. */
  postUrl?: string
}

/** The picture or poster goes across the card instead of standing small at its side. */
export const isLarge = (item: CardItem) => Number(item.mobilePostListShowLargeImageStyle) === 1
