/*
 * Holds the list of favourites and drops a post from it when the user has cancelled the favourite
 * while reading. Opening a post stores its id in openedPost; afterwards dropCancelled asks the
 * service for the post's status. That function takes the id from the shared ref, so it can also be
 * called on its own.
 */
import { ref } from 'vue'
import { usePagedList } from '../../../components/usePagedList'
import { removeItems } from '../../../content/spacePage/openList'
import { postApi } from '../../../core/api/postApi'
import type { FavoriteItem, Id } from '../../../core/records'
import { collectApi } from '../api'
import { openSavedPost } from '../openSavedPost'
import { pageAfter } from '../pageAfter'

export const favourites = usePagedList<FavoriteItem, FavoriteItem>(async (last) =>
  pageAfter(
    await collectApi.getCollectList({
      lastFavoriteTime: last?.lastFavoriteTime ?? '',
      lastPostId: last?.postId ?? '',
      limit: 20,
    }),
  ),
)

export const openedPost = ref<Id>()

export async function openFavourite(item: FavoriteItem, event: Event): Promise<void> {
  openedPost.value = item.postId
  await openSavedPost(item, event, true)
  await dropCancelled()
}

export async function dropCancelled(): Promise<void> {
  // Read once before waiting, so that opening another post meanwhile doesn't change which item is
  // removed.
  const id = openedPost.value
  if (!id) return
  const { status, data } = await postApi.getPostFavoritesStatus(id)
  // A failed or empty answer proves nothing, so the item stays.
  if (status !== '0' || !data || data.status === 'FAVORITED') return
  removeItems(favourites, ({ postId }) => postId === id)
}
