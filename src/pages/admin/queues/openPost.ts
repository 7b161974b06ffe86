/*
 * Opens a post by its link and hands over its prefetched data, found by the `uuid` in the link's
 * hash query.
 */
import { navigateTo } from '../../../core/navigation'
import { getHashQuery, getQueryText } from '../../../core/page/url'
import { getPrefetchedPost } from '../../../core/post/postPreview'

export const postIdOf = (href = ''): string => getQueryText('uuid', getHashQuery(href))

export function openPost(href?: string): void {
  if (href) void navigateTo({ url: href, nextPage: getPrefetchedPost(postIdOf(href)) })
}
