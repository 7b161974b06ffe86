import { usePagedList } from '../../../components/usePagedList'
import { postApi } from '../../../core/api/postApi'
import type { FavoriteItem } from '../../../core/records'
import { collectApi } from '../api'
import { removeItems } from '../openList'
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

/** The reader may take the favourite back on the post's page. */
export async function openFavourite(item: FavoriteItem, event: Event): Promise<void> {
  await openSavedPost(item, event, true)
  if (!item.postId) return
  const { status, data } = await postApi.getPostFavoritesStatus(item.postId)
  if (status !== '0' || !data || data.status === 'FAVORITED') return
  removeItems(favourites, ({ postId }) => postId === item.postId)
}
