/*
 * Adapts a paged list to the props of `EboScroll`. `loadMore` derives its response from the list's
 * state after loading: the stored failure, otherwise status "0".
 */
import type { ResponseEnvelope } from '../../../core/requests/types'
import type { PagedList } from '../../usePagedList'

/** Use as `<EboScroll v-bind="eboProps(list)" :list-data="…">`. */
export const eboProps = <T, C>(list: PagedList<T, C>) => ({
  hasMore: list.state.value !== 'end',
  refresh: () => list.refresh(),
  async loadMore(): Promise<ResponseEnvelope> {
    await list.loadMore()
    return list.state.value === 'failed' && list.failure.value
      ? list.failure.value
      : { status: '0' }
  },
})
