import { topicLinkAt } from '../../content/cards/openCard'
import { navigateTo } from '../../core/navigation'
import { getPrefetchedPost } from '../../core/post/postPreview'

/** Opens the post, or the topic of its title that was tapped. */
export function openSavedPost(
  item: { postId: string; pexUrl?: string; url?: string },
  event: Event,
  callback = false,
): Promise<unknown> {
  const url = topicLinkAt(event.target) || item.pexUrl || item.url
  return navigateTo({ url, nextPage: getPrefetchedPost(item.postId), callback })
}
