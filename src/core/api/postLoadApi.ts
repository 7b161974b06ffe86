import type { Id, Post } from '../records'
import { getRequest } from '../requests'
import { early } from '../requests/earlyRequests'
import { path } from '../requests/path'

/** What brings a post to the screen; alone, since the first screen loads no other request of posts. */
export const postLoadApi = {
  /** Ids may come with letters around them. */
  getTopDetail: (postId: Id) => getRequest<Post>(early.post(/\d+/.exec(postId)?.[0] ?? '')),
  get20PreviewDetail: (qrcodeId: string) =>
    getRequest<Post>({ url: path`/qzapi/app/user/v1/posts/preview/qrcode/${qrcodeId}` }),
}
