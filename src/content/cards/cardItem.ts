import type { ListAuthor, PostCardItem } from '../../core/records'

/** The data of a post's card. Lists, search results and messages each provide only some fields. */
export interface CardItem extends Partial<Omit<PostCardItem, 'author'>> {
  author?: Partial<ListAuthor>
  /** Only in search results. "COMMENT", "COMMENT_REPLY": the keyword was found in a comment. */
  contentType?: string
  /** Only in subscription messages: the message is about a comment. */
  isComment?: boolean
}

export interface OpenableItem
  extends Partial<Pick<PostCardItem, 'postId' | 'url' | 'pexUrl' | 'h5url'>> {
  /** Only in rankings. Pages for older versions of the app open this URL instead of the post's. */
  specialUrl?: string
  /** Only in the user's favourites. Pages for older versions of the app open it, not `url`. */
  postUrl?: string
}

export const isLarge = (item: CardItem) => Number(item.mobilePostListShowLargeImageStyle) === 1
