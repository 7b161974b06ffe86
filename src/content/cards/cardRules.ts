import { formatCommentCount, formatViewCount } from '../../core/text/numbers'
import { markCardTopics } from '../text/titleTopics'
import type { OpenableItem } from './cardItem'

interface TitledItem {
  title?: string
  /** Names of the title's topics, as most lists and the favourites call them. */
  subject?: string[]
  topics?: string[]
}

/** What differs between the post cards of the app's versions. */
export interface CardRules {
  /** Where the card leads. */
  addressOf(item: OpenableItem): string
  /** The title as HTML, its topics as links. */
  titleOf(item: TitledItem): string
  /** On every card that has a summary, not only on those of subscription messages. */
  showsSummary: boolean
  viewCount(count: string | number): string | number
  commentCount(count: string | number): string | number
}

export const cardRules: CardRules = {
  addressOf: (item) => item.pexUrl || item.h5url || item.url || '',
  titleOf: ({ title }) => markCardTopics(title),
  showsSummary: false,
  viewCount: formatViewCount,
  commentCount: formatCommentCount,
}
