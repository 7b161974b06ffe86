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

/**
 * `hasLeft` asks the service whether the user has unfollowed. Only the pages for older apps set it
 * (`src/legacy`), because profile pages return no result there.
 */
export const followSlots: { hasLeft?: (tab: FollowTab, id: Id) => Promise<boolean> } = {}

export async function openFollowed({ id }: Followed): Promise<void> {
  const tab = currentTab.value
  const result = await navigateTo<Record<string, unknown> | string>({
    ...followKinds[tab].target(id),
    callback: true,
  })
  const hasLeft = followKinds[tab].isGone(result) || (await followSlots.hasLeft?.(tab, id))
  // Another tab may contain the same id.
  if (currentTab.value !== tab || !hasLeft) return
  removeItems(follows, (item) => item.id === id)
}
