import type { CardRules } from '../../content/cards/cardRules'
import { markNamedTopics } from '../../content/text/titleTopics'
import { shortenNumber } from '../../core/text/numbers'

export const cardRules: CardRules = {
  // Never `pexUrl`: the older versions of the app that show these cards can't open it.
  addressOf: (item) => item.specialUrl || item.postUrl || item.url || '',
  rankedAddressOf: ({ specialUrl, topicType, h5url, url }, ranking) =>
    ((ranking !== 'reply' || topicType === 'special') && specialUrl) || h5url || url || '',
  titleOf: ({ title, subject, topics }) => markNamedTopics(title, subject ?? topics ?? []),
  showsSummary: true,
  showsSoundCover: true,
  opensCommentUrl: true,
  viewCount: (count) => shortenNumber(count),
  commentCount: (count) => shortenNumber(count),
}
