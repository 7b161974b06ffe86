import { cardRules } from '#cardRules'
import { navigateTo } from '../../core/navigation'
import { getRoutePath } from '../../core/page/url'
import { getPrefetchedPost } from '../../core/post/postPreview'
import { pagesAwaitingResult } from '../../core/state/pagesAwaitingResult'
import { isTopicAddress } from '../text/titleTopics'
import type { OpenableItem } from './cardItem'

/** Only links that the client wrote itself: authors can give their text the same class and id. */
export function topicLinkAt(target: EventTarget | null): string {
  const element = target as Element | null
  return element?.className === 'subject' && isTopicAddress(element.id) ? element.id : ''
}

/** Where the next page opens in the same document, the list lives on under it and keeps its place. */
function keepList(): void {
  const path = getRoutePath()
  if (!pagesAwaitingResult.value.includes(path))
    pagesAwaitingResult.value = [...pagesAwaitingResult.value, path]
}

/** Opens the post of a card, or the topic in its title that was tapped. */
export function openCard(
  item: OpenableItem,
  target: EventTarget | null = null,
  url = cardRules.addressOf(item),
): Promise<unknown> {
  keepList()
  const topic = topicLinkAt(target)
  // The post itself stays unread then, so it is neither recorded nor handed over.
  if (topic) return navigateTo({ url: topic })
  return navigateTo({
    url,
    nextPage: getPrefetchedPost(item.postId ?? ''),
    historyData: { ...item, url },
  })
}
