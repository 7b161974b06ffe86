import { ref } from 'vue'
import { usePagedList } from '../../../components/usePagedList'
import { publishApi } from '../../../core/api/publishApi'
import { prefetchPosts } from '../../../core/post/postPreview'
import type { PostCardItem } from '../../../core/records'
import { pageAfter } from '../pageAfter'

/** Lists only posts that the user wrote under the name with this id. Empty: all posts. */
export const maskFilter = ref('')

export const myPosts = usePagedList<PostCardItem, PostCardItem>(async (last) => {
  const response = await publishApi.getMyPostList({
    lastCreatedTime: last?.creationDate ?? '',
    lastPostId: last?.postId ?? '',
    maskId: maskFilter.value,
    limit: 20,
  })
  void prefetchPosts(response.data)
  return pageAfter(response)
})
