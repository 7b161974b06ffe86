import type { HotItem, HotTab } from '../../core/records'
import { formatCommentCount, formatViewCount } from '../../core/text/numbers'
import { markCardTopics } from '../text/titleTopics'
import type { OpenableItem } from './cardItem'

interface TitledItem {
  title?: string
  /** Names of the #topics# in the title. Most lists call them `subject`, favourites `topics`. */
  subject?: string[]
  topics?: string[]
}

/** What differs on cards for older app versions. Their build uses another file as `#cardRules`. */
export interface CardRules {
  addressOf(item: OpenableItem): string
  rankedAddressOf(item: Partial<HotItem>, ranking: HotTab): string
  /** Returns the title as HTML, with highlighted #topics#. */
  titleOf(item: TitledItem): string
  /** Shows summaries on all cards, not only on those of subscription messages. */
  showsSummary: boolean
  /** In the ranking of comments, sound files show their cover picture instead of an icon. */
  showsSoundCover: boolean
  /** In the ranking of comments, entries with a `commentUrl` open it instead of their post. */
  opensCommentUrl: boolean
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
  opensCommentUrl: false,
  viewCount: formatViewCount,
  commentCount: formatCommentCount,
}
