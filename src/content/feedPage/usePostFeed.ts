import { type PagedList, usePagedList } from '../../components/usePagedList'
import { prefetchPosts } from '../../core/post/postPreview'
import type { PinnedPostList, PostCardItem } from '../../core/records'
import type { ResponseEnvelope } from '../../core/requests'

interface PostFeedOptions {
  /** `last` is the last post of the previous page, or null for the first page. */
  load: (last: PostCardItem | null) => Promise<ResponseEnvelope<PostCardItem[] | PinnedPostList>>
  size: number
  /**
   * True: any page with less than `size` posts ends the list. Default: after the first page, only
   * an empty one does, because later pages can be short although more posts follow.
   */
  shortPageEnds?: boolean
  prepare?: (post: PostCardItem) => PostCardItem
}

const asList = (posts: unknown): PostCardItem[] => (Array.isArray(posts) ? posts : [])

const postsOf = (data: PostCardItem[] | PinnedPostList): PostCardItem[] =>
  Array.isArray(data) ? data : [...asList(data.topList), ...asList(data.list)]

export function usePostFeed(options: PostFeedOptions): PagedList<PostCardItem> {
  const { load, size, shortPageEnds = false, prepare = (post) => post } = options

  const list: PagedList<PostCardItem> = usePagedList<PostCardItem, PostCardItem>(async (last) => {
    const answer = await load(last)
    if (answer.status !== '0' || !answer.data) return { ...answer, data: undefined }
    const posts = postsOf(answer.data)
    void prefetchPosts(posts)

    // Pinned posts can appear again among the other posts. Show them only once.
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
