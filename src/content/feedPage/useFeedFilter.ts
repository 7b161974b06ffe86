import { reactive } from 'vue'
import { useReturnState } from '../../components/useReturnState'

export interface FeedFilter {
  category: string
  title: string
  order: string
}

/** What the reader chose in a feed's filter; it comes back together with the posts it chose. */
export function useFeedFilter(name: string, order: string): FeedFilter {
  const left = useReturnState(`${name}-filter`, () => filter)
  const filter: FeedFilter = reactive({ category: '', title: '所有帖子', order, ...left })
  return filter
}
