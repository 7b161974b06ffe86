import type { HotItem, HotTab } from '../../core/records'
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
  /** The same for an entry of a ranking. */
  rankedAddressOf(item: Partial<HotItem>, ranking: HotTab): string
  /** The title as HTML, its topics as links. */
  titleOf(item: TitledItem): string
  /** On every card that has a summary, not only on those of subscription messages. */
  showsSummary: boolean
  /** Sounds among the comments of a ranking have a picture, not only an icon. */
  showsSoundCover: boolean
  viewCount(count: string | number): string | number
  commentCount(count: string | number): string | number
}

const addressOf = (item: OpenableItem) => item.pexUrl || item.h5url || item.url || ''

export const cardRules: CardRules = {
  addressOf,
  rankedAddressOf: addressOf,
  titleOf: ({ title }) => markCardTopics(title),
  showsSummary: false,
  showsSoundCover: false,
  viewCount: formatViewCount,
  commentCount: formatCommentCount,
}
