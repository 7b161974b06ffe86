import { ref } from 'vue'
import { usePagedList } from '../../../components/usePagedList'
import { removeItems } from '../../../content/spacePage/openList'
import { navigateTo } from '../../../core/navigation'
import type { Id } from '../../../core/records'
import { type Followed, type FollowTab, followKinds } from './kinds'

export const currentTab = ref<FollowTab>('user')

export const follows = usePagedList<Followed, Followed>((last) =>
  followKinds[currentTab.value].getPage(last),
)

/** For hosts whose own pages of people tell nothing at their end. */
export const followSlots: { hasLeft?: (tab: FollowTab, id: Id) => Promise<boolean> } = {}

/** The user may unfollow on the page that opens. */
export async function openFollowed({ id }: Followed): Promise<void> {
  const tab = currentTab.value
  const told = await navigateTo<Record<string, unknown> | string>({
    ...followKinds[tab].target(id),
    callback: true,
  })
  const hasLeft = followKinds[tab].isGone(told) || (await followSlots.hasLeft?.(tab, id))
  // Ids of another tab may be the same.
  if (currentTab.value !== tab || !hasLeft) return
  removeItems(follows, (item) => item.id === id)
}
