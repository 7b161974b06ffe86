/**
 * Supplies the choices and the title of a filter for three types of lists. Groups and subjects
 * take both from one table of sort orders, while sections use the regions given by the caller,
 * with an entry for all regions in front.
 */
export interface FilterOption {
  text: string
  value: string
  /** A placeholder that cannot be chosen. */
  empty?: boolean
}

export type FilterType = 'group' | 'subject' | 'section'

export const allPosts: FilterOption = { text: '所有帖子', value: '' }
export const allRegions: FilterOption = { text: '全部地区', value: '0' }

const newestPosts = '按最新发帖排序'
const newestReplies = '按最新回复排序'

const sortOrders = {
  group: {
    options: [
      { text: '最新回复', value: 'LAST_REPLY' },
      { text: '最新发帖', value: 'LAST_POST' },
    ],
    titles: { LAST_REPLY: newestReplies },
    otherTitle: newestPosts,
  },
  subject: {
    options: [
      { text: '最新发帖', value: 'createTime' },
      { text: '最新回复', value: 'replyTime' },
      { text: '热门帖子', value: 'heat' },
    ],
    titles: { createTime: newestPosts, replyTime: newestReplies },
    otherTitle: '按热门帖子排序',
  },
}

export const rightOptions = (type: FilterType, regions: FilterOption[]): FilterOption[] =>
  type === 'section' ? [allRegions, ...regions] : sortOrders[type].options

export function rightTitle(type: FilterType, value: string, region: string): string {
  if (type === 'section') return region
  const { titles, otherTitle } = sortOrders[type]
  // For a group, `LAST_POST` has no entry in `titles`, so it gets `otherTitle`, 按最新发帖排序. Unknown
  // values end there too.
  return (titles as Record<string, string>)[value] ?? otherTitle
}
