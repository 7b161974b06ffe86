import type { ListAuthor, PostCardItem } from '../../core/records'

/** Data of a card. Lists, search results and messages each provide only some of the fields. */
export interface CardItem extends Partial<Omit<PostCardItem, 'author'>> {
  author?: Partial<ListAuthor>
  /** Only in search results. "COMMENT" and "COMMENT_REPLY": found in a comment. */
  contentType?: string
  /** Only in subscription messages: the message is about a comment. */
  isComment?: boolean
}

export interface OpenableItem
  extends Partial<Pick<PostCardItem, 'postId' | 'url' | 'pexUrl' | 'h5url'>> {
  /** Only in special subjects of a ranking. */
  specialUrl?: string
  /** Only in favourites. */
  postUrl?: string
}

export const isLarge = (item: CardItem) => Number(item.mobilePostListShowLargeImageStyle) === 1
