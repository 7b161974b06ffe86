import { navigateTo } from '../../../core/navigation'
import { getPrefetchedPost } from '../../../core/postPreview'
import { getHashQuery, getQueryText } from '../../../core/url'

export const postIdOf = (href = ''): string => getQueryText('uuid', getHashQuery(href))

export function openPost(href?: string): void {
  if (href) void navigateTo({ url: href, nextPage: getPrefetchedPost(postIdOf(href)) })
}
