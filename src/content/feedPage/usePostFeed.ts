import { type PagedList, usePagedList } from '../../components/usePagedList'
import { prefetchPosts } from '../../core/post/postPreview'
import type { PinnedPostList, PostCardItem } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'

interface PostFeedOptions {
  /** `last` is the post after which the page begins; null asks for the first page. */
  load: (last: PostCardItem | null) => Promise<ResponseEnvelope<PostCardItem[] | PinnedPostList>>
  size: number
  /** Otherwise only a short first page is the whole list, and later ones end it by being empty. */
  shortPageEnds?: boolean
  prepare?: (post: PostCardItem) => PostCardItem
}

const asList = (posts: unknown): PostCardItem[] => (Array.isArray(posts) ? posts : [])

/** The posts of one answer, the pinned ones first. */
const postsOf = (data: PostCardItem[] | PinnedPostList): PostCardItem[] =>
  Array.isArray(data) ? data : [...asList(data.topList), ...asList(data.list)]

/** The posts of a topic, subject, circle or storage box, which all page in the same way. */
export function usePostFeed(options: PostFeedOptions): PagedList<PostCardItem> {
  const { load, size, shortPageEnds = false, prepare = (post) => post } = options

  const list: PagedList<PostCardItem> = usePagedList<PostCardItem, PostCardItem>(async (last) => {
    const answer = await load(last)
    if (answer.status !== '0' || !answer.data) return { ...answer, data: undefined }
    const posts = postsOf(answer.data)
    void prefetchPosts(posts)

    // Pinned posts and those that were answered meanwhile come again on later pages.
    const known = new Set(last ? list.items.value.map(({ postId }) => postId) : [])
    const items = posts.filter(({ postId }) => !known.has(postId) && known.add(postId))
    const isShort = posts.length < size && (!last || shortPageEnds)
    return {
      ...answer,
      data: {
        items: items.map(prepare),
        next: isShort || !items.length ? null : posts[posts.length - 1],
      },
    }
  })
  return list
}
