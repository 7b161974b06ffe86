import { ref } from 'vue'
import { usePagedList } from '../../../components/usePagedList'
import { navigateTo } from '../../../core/navigation'
import { removeItems } from '../openList'
import { type Followed, type FollowTab, followKinds } from './kinds'

export const currentTab = ref<FollowTab>('user')

export const follows = usePagedList<Followed, Followed>((last) =>
  followKinds[currentTab.value].getPage(last),
)

/** The user may unfollow on the page that opens. */
export async function openFollowed({ id }: Followed): Promise<void> {
  const tab = currentTab.value
  const told = await navigateTo<Record<string, unknown> | string>({
    ...followKinds[tab].target(id),
    callback: true,
  })
  // Ids of another tab may be the same.
  if (currentTab.value !== tab || !followKinds[tab].isGone(told)) return
  removeItems(follows, (item) => item.id === id)
}
