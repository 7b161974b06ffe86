import type { Id, Post } from '../records'
import { getRequest } from '../requests'
import { early } from '../requests/earlyRequests'
import { path } from '../requests/path'

/** Separate from `postApi`, so that the first screen loads no more code than it needs. */
export const postLoadApi = {
  /** Sends only the digits of `postId`: links may contain other characters around them. */
  getTopDetail: (postId: Id) => getRequest<Post>(early.post(/\d+/.exec(postId)?.[0] ?? '')),
  get20PreviewDetail: (qrcodeId: string) =>
    getRequest<Post>({ url: path`/qzapi/app/user/v1/posts/preview/qrcode/${qrcodeId}` }),
}
