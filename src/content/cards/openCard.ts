import { cardRules } from '#cardRules'
import { navigateTo } from '../../core/navigation'
import { getRoutePath } from '../../core/page/url'
import { getPrefetchedPost } from '../../core/post/postPreview'
import { pagesAwaitingResult } from '../../core/state/pagesAwaitingResult'
import { isTopicAddress } from '../text/titleTopics'
import type { OpenableItem } from './cardItem'

/** Returns the URL of a tapped #topic#. It is checked: HTML by authors may have the same class. */
export function topicLinkAt(target: EventTarget | null): string {
  const element = target as Element | null
  return element?.className === 'subject' && isTopicAddress(element.id) ? element.id : ''
}

/** If the post opens in the same document, the list stays mounted and keeps its scroll position. */
function keepList(): void {
  const path = getRoutePath()
  if (!pagesAwaitingResult.value.includes(path))
    pagesAwaitingResult.value = [...pagesAwaitingResult.value, path]
}

export function openCard(
  item: OpenableItem,
  target: EventTarget | null = null,
  url = cardRules.addressOf(item),
): Promise<unknown> {
  keepList()
  const topic = topicLinkAt(target)
  if (topic) return navigateTo({ url: topic })
  return navigateTo({
    url,
    nextPage: getPrefetchedPost(item.postId ?? ''),
    historyData: { ...item, url },
  })
}
