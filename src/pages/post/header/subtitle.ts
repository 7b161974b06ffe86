/*
 * Puts a dash before a subtitle unless it is empty or already has one.
 */
import type { Post } from '../../../core/records'

export function shownSubtitle(post?: Pick<Post, 'subTitle' | 'subtitle'> | null): string {
  const subtitle = (post?.subTitle || post?.subtitle || '').trim()
  return !subtitle || /^(-|–|——)/.test(subtitle) ? subtitle : `—— ${subtitle}`
}
