import type { CardImage, PostCardItem } from '../../core/records'

/** Space beside and between the columns; the style sheet has the same. */
const MARGIN = 8
const GAP = 4

export const columnWidth = (pageWidth: number) => Math.floor((pageWidth - MARGIN * 2 - GAP) / 2)

/** How high a cover is drawn: in proportion, but never a mere strip and never a whole screen. */
export function coverHeight(cover: CardImage | undefined, pageWidth: number): number | undefined {
  if (!cover) return undefined
  const column = columnWidth(pageWidth)
  const { width, height } = cover
  if (!width || !height) return (column * 3) / 4 + 66
  const least = Math.round((column * 2) / 3)
  const most = Math.round((column * 16) / 9)
  return Math.min(most, Math.max(least, Math.floor((height * column) / width)))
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

/** Each post goes to the shorter column, the left one when both are even. */
export function placePosts(posts: PostCardItem[], start: Column[], pageWidth: number): Column[] {
  const columns = start.map(({ posts, height }) => ({ posts: [...posts], height }))
  const [left, right] = columns
  for (const post of posts) {
    const column = left.height <= right.height ? left : right
    column.posts.push(post)
    column.height += estimatedHeight(post, pageWidth)
  }
  return columns
}
