/*
 * Keeps one paged list of videos per list type and turns server records into cards. `getVideoList`
 * creates a list on the first request for its type and returns the same one afterwards. The loader
 * inside it asks one of two endpoints, depending on the type, and returns the new cards with the
 * cursor that the next call starts from, or null at the end.
 */
import { type PagedList, usePagedList } from '../../components/usePagedList'
import type { CardItem } from '../../content/cards/cardItem'
import { listApi } from '../../core/api/listApi'
import { prefetchPosts } from '../../core/post/postPreview'
import type { Id, RecommendVideoItem, Time, VideoItem, VideoListType } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'

type ServerVideo = VideoItem | RecommendVideoItem
export type VideoCardItem = CardItem & { id: Id }
export type VideoList = PagedList<VideoCardItem>

const PAGE_SIZE = 20

/** Last video of the previous page: its id and date for the list `ALL`, otherwise its rank. */
interface Cursor {
  lastPostId: Id
  lastCreationDate: Time
  lastSortnum: number | string
}
const START: Cursor = { lastPostId: '0', lastCreationDate: '0', lastSortnum: '' }

/**
 * The presence of the key decides, not its value: a record with an empty `sortNum` still counts as
 * ranked.
 */
const isRanked = (item: ServerVideo): item is RecommendVideoItem => 'sortNum' in item

export function toVideoCard(item: ServerVideo): VideoCardItem {
  const { coverUrl: imgUrl, totalTime, publishStatus } = item
  // Spread after `item` below, so these values win over fields of the same name in the record.
  const card = {
    id: item.id ?? item.postId,
    video: { imgUrl, totalTime, publicError: publishStatus === 0 || publishStatus === 2 },
    mobilePostListShowLargeImageStyle: 1,
    mobileImageWidth: 'auto',
  } as const
  if (!isRanked(item)) return { ...item, ...card }
  const { avatarUrl: maskAvatarUrl, maskName, maskType, maskId, createTime: creationDate } = item
  return { ...item, ...card, creationDate, author: { maskAvatarUrl, maskName, maskType, maskId } }
}

function fetchVideos(type: VideoListType, from: Cursor): Promise<ResponseEnvelope<ServerVideo[]>> {
  const { lastPostId, lastCreationDate, lastSortnum } = from
  return type === 'ALL'
    ? listApi.getVideo({ size: PAGE_SIZE, lastPostId, lastCreationDate })
    : listApi.getRecommendVideo({ pageSize: PAGE_SIZE, videoType: type, lastSortnum })
}

const cursorAfter = (item: ServerVideo): Cursor => ({
  lastPostId: item.postId,
  lastCreationDate: isRanked(item) ? '' : item.creationDate,
  lastSortnum: isRanked(item) ? item.sortNum : '',
})

function createVideoList(type: VideoListType): VideoList {
  const list: PagedList<VideoCardItem, Cursor> = usePagedList(async (from) => {
    const answer = await fetchVideos(type, from ?? START)
    const { status, data } = answer
    // An empty array passes this check and becomes an empty last page, not an error.
    if (status !== '0' || !data) return { ...answer, data: undefined }
    void prefetchPosts(data)
    // Without a cursor the set is empty, so a first page is not filtered against cards that the
    // list still holds.
    const known = new Set(from && list.items.value.map(({ id }) => id))
    // 20 records may be followed by more, 19 end the list. The cursor comes from the unfiltered
    // records, so a page of known videos still moves it forward.
    const next = data.length < PAGE_SIZE ? null : cursorAfter(data[data.length - 1])
    return {
      ...answer,
      data: {
        items: data.map(toVideoCard).filter(({ id }) => !known.has(id)),
        // If the cursor does not move, the same page would load again and again.
        next: JSON.stringify(next) === JSON.stringify(from) ? null : next,
      },
    }
  })
  return list
}

const lists = new Map<VideoListType, VideoList>()

/** Each type has one list as long as the document exists, so that a reopened page is unchanged. */
export function getVideoList(type: VideoListType): VideoList {
  const list = lists.get(type) ?? createVideoList(type)
  lists.set(type, list)
  return list
}
