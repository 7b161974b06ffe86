/*
 * Opens the post of a tapped card and hands over its prefetched data for the next page.
 */
import { cardRules } from '#cardRules'
import type { OpenableItem } from '../../content/cards/cardItem'
import { topicLinkAt } from '../../content/cards/openCard'
import { navigateTo } from '../../core/navigation'
import { getPrefetchedPost } from '../../core/post/postPreview'
import type { Id } from '../../core/records'

export function openSavedPost(
  item: OpenableItem & { postId: Id },
  event: Event,
  callback = false,
): Promise<unknown> {
  // A topic link at the tapped spot takes precedence over the post's own address.
  const url = topicLinkAt(event.target) || cardRules.addressOf(item)
  return navigateTo({ url, nextPage: getPrefetchedPost(item.postId), callback })
}
