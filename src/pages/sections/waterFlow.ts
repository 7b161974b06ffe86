/*
 * Spreads posts over two columns by estimated heights, so nothing has to be measured. The columns
 * that placePosts returns can be passed in again as the start for the next posts.
 */
import type { CardImage, PostCardItem } from '../../core/records'

/** The styles of WaterFlow.vue must use the same values. */
const MARGIN = 8
const GAP = 4

export const columnWidth = (pageWidth: number) => Math.floor((pageWidth - MARGIN * 2 - GAP) / 2)

/**
 * The result is undefined only without a cover. A cover of unknown size gets a fixed height
 * instead.
 */
export function coverHeight(cover: CardImage | undefined, pageWidth: number): number | undefined {
  if (!cover) return undefined
  const column = columnWidth(pageWidth)
  const { width, height } = cover
  if (!width || !height) return (column * 3) / 4 + 66
  const minHeight = Math.round((column * 2) / 3)
  const maxHeight = Math.round((column * 16) / 9)
  // Very wide and very tall images are limited to between 2/3 and 16/9 of the column width.
  return Math.min(maxHeight, Math.max(minHeight, Math.floor((height * column) / width)))
}

const estimatedHeight = (post: PostCardItem, pageWidth: number): number => {
  const cover = coverHeight(post.coverImage, pageWidth)
  return 34 + (cover === undefined ? 28 : cover + 20)
}

export interface Column {
  posts: PostCardItem[]
  height: number
}

export const emptyColumns = (): Column[] => [
  { posts: [], height: 0 },
  { posts: [], height: 0 },
]

export function placePosts(posts: PostCardItem[], start: Column[], pageWidth: number): Column[] {
  // The post lists are copied too, because the pushes below would otherwise change the caller's
  // columns.
  const columns = start.map(({ posts, height }) => ({ posts: [...posts], height }))
  const [left, right] = columns
  for (const post of posts) {
    const column = left.height <= right.height ? left : right
    column.posts.push(post)
    // The height grows after each post, so the next one is compared with the updated columns.
    column.height += estimatedHeight(post, pageWidth)
  }
  return columns
}
