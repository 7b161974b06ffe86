import type { Post } from '../../../core/records'

/** Subtitles follow a dash, which authors may have typed themselves. */
export function shownSubtitle(post?: Pick<Post, 'subTitle' | 'subtitle'> | null): string {
  const subtitle = (post?.subTitle || post?.subtitle || '').trim()
  return !subtitle || /^(-|–|——)/.test(subtitle) ? subtitle : `—— ${subtitle}`
}
