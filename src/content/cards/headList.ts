/*
 * Loads headlines page by page and turns them into cards. `useList` gives `usePagedList` a loader
 * that requests a page, starts prefetching its posts and maps its entries with `mapHeadListEntry`.
 * The loader also returns the id from which the next request continues, or null at the end.
 */
import { usePagedList } from '../../components/usePagedList'
import { listApi } from '../../core/api/listApi'
import { hideCircleLoading } from '../../core/page/pageLoading'
import { prefetchPosts } from '../../core/post/postPreview'
import type { HeadListEntry } from '../../core/records'
import { showResponseError } from '../../core/requests/failureToasts'
import type { CardItem } from './cardItem'

const PAGE_SIZE = 20
// Values of the server's `imageType`, which names a layout. Cards use `imageType` for the number of
// pictures instead.
const PICTURE_ONLY = [0, 5]
const WIDE = [0, 3, 5]
const WITH_VIDEO = [2, 3]

export interface HeadListCard extends CardItem, Pick<HeadListEntry, 'id' | 'isTop'> {
  lastUpdateDate: HeadListEntry['lastUpdateDate']
  onlyImg: boolean
}

/**
 * The fields taken out by name here don't reach the card through `...fields`; each is converted or
 * dropped below.
 */
export function mapHeadListEntry(entry: HeadListEntry): HeadListCard {
  const { imageType: layout, isHide, postType = '', activity, ...fields } = entry
  const images = (entry.imgUrl ?? []).map((url) => ({ url }))
  const isPictured = !['activity', 'poll'].includes(postType) && images.length > 0
  const hasVideo = entry.type === 'video' && WITH_VIDEO.includes(layout)
  // The count stops at 2, so five pictures also give 2. A video gives 0, because its first picture
  // becomes the cover.
  const imageCount = isPictured && !hasVideo ? Math.min(images.length, 2) : 0
  return {
    ...fields,
    isHide: Number.isNaN(Number(isHide)) ? isHide : Number(isHide),
    publishSection: entry.moduleName,
    ...(hasVideo && {
      video: { imgUrl: images[0]?.url ?? '', totalTime: entry.videoLength },
    }),
    imageType: imageCount,
    ...(imageCount && { images }),
    ...(postType === 'activity' && activity?.status === 3 && { expireStatus: 2 }),
    ...(isPictured && WIDE.includes(layout) && { mobilePostListShowLargeImageStyle: 1 }),
    onlyImg: isPictured && PICTURE_ONLY.includes(layout),
  } as HeadListCard
}

export const useList = () =>
  usePagedList<HeadListCard, string>(async (from) => {
    // The first page has no previous id and is requested with '0'.
    const answer = await listApi.getHeadList({ size: PAGE_SIZE, lastId: from ?? '0' })
    hideCircleLoading()
    const { status, data: entries } = answer
    if (status !== '0' || !entries) {
      showResponseError(answer)
      return { ...answer, data: undefined }
    }
    void prefetchPosts(entries)
    // A full page may be the last one: with 40 entries, a third request returns none and ends the
    // list. An empty page counts as last, so `next` never reads the id of a missing entry.
    const isLast = entries.length < PAGE_SIZE
    const next = isLast ? null : entries[entries.length - 1].id
    return { ...answer, data: { items: entries.map(mapHeadListEntry), next } }
  })
