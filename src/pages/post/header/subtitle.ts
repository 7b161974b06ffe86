import type { Post } from '../../../core/records'

/** Adds a dash before the subtitle, unless the author has already typed one. */
export function shownSubtitle(post?: Pick<Post, 'subTitle' | 'subtitle'> | null): string {
  const subtitle = (post?.subTitle || post?.subtitle || '').trim()
  return !subtitle || /^(-|–|——)/.test(subtitle) ? subtitle : `—— ${subtitle}`
}
