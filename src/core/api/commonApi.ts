/*
 * Collects requests that are not tied to one page: masks, links, rules, redirects, topics and
 * emoji. The methods hold no state and pass a description of the request to the helper for its
 * HTTP method, whose promise they return. The type arguments describe the expected data, but
 * nothing here checks the answer against them.
 */
import type { Query } from '../page/url'
import type {
  EmojiItem,
  EmojiPackage,
  Id,
  LinkedPicture,
  MaskProperties,
  MaskSearchItem,
  Post,
} from '../records'
import { getRequest, postRequest, putRequest } from '../requests'
import { path } from '../requests/path'

export const commonApi = {
  // Reads data although it is a POST: the body is the plain array of ids, not an object around it.
  getMaskInfo: (data: Id[]) =>
    postRequest<MaskProperties[]>({
      url: '/qzperson/app/user/v1/mask/public/properties/list/get',
      data,
      keepsNulls: true,
    }),
  findForumLinkDetail: (linkId: Id) =>
    getRequest<unknown>({ url: path`/qzapi/user/v1/links/${linkId}` }),
  findRegulation: () =>
    getRequest<{ content: string; imageList: LinkedPicture[] }>({
      url: '/qzapi/app/user/v1/regulation',
    }),
  // Takes no argument, so the request itself does not say which version of the regulation was
  // read.
  regularAgree: () => putRequest<null>({ url: '/qzapi/app/user/v1/regulation/read' }),
  findPrivacy: (params: { type: string; language: string }) =>
    getRequest<{ content: string }>({ url: '/qzapi/app/user/v1/privacy', params }),
  // Sends the same request as `getTopicDetail` in `postApi`, so a change to one probably concerns
  // the other.
  getPreList: (data: Id[]) => postRequest<Post[]>({ url: '/qzapi/app/user/v1/posts/list', data }),
  getRedirectUrl: (params: Query) =>
    getRequest<{ redirectUrl: string }>({
      url: '/qzapi/app/user/v1/posts/redirect/url',
      params,
    }),
  // Not interchangeable with `getRedirectUrl`: both expect a `redirectUrl`, but they ask different
  // endpoints.
  getRedirectUrlById: (params: Query) =>
    getRequest<{ redirectUrl: string }>({ url: '/qzapi/app/v1/content/redirect/url', params }),
  searchMask: (maskName: string) =>
    getRequest<MaskSearchItem[]>({
      url: '/qzperson/app/user/v1/fuzzy/query/masks/list',
      params: { maskName },
    }),
  searchTopic: (key: string, size: number) =>
    getRequest<{ id: Id; name: string }[]>({
      url: '/qzapi/app/user/v1/topics/search',
      params: { key, size },
    }),
  getEmojiPackages: () => getRequest<EmojiPackage[]>({ url: '/qzapi/app/user/v1/emoji/packages' }),
  getEmojiList: (packageId: Id) =>
    getRequest<EmojiItem[]>({ url: '/qzapi/app/user/v1/emoji/list', params: { packageId } }),
  // `on` is the wanted state, not the current one: true calls `follow`. Leaving it out calls
  // `unfollow`, so pass it explicitly.
  follow: (maskId: Id, on?: boolean) =>
    postRequest<null>({
      url: `/qzperson/app/user/v1/individual/mask/${on ? 'follow' : 'unfollow'}`,
      data: { maskId },
    }),
  getRecentEmoji: () =>
    getRequest<EmojiItem[]>({ url: '/qzperson/app/user/v1/default/emoji/recent/list' }),
  // Sends the id of the emoji just used; `getRecentEmoji` reads the list of recent ones from a
  // separate endpoint.
  recordRecentUsed: (emojiId: Id) =>
    putRequest<null>({ url: '/qzperson/app/user/v1/default/emoji/use', data: { emojiId } }),
  switchConfig: () => getRequest<unknown>({ url: '/qzapi/app/user/v1/birthday/switch/config' }),
}
