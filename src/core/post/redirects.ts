import { postRules } from '#postRules'
import { isPexa, PACKAGENAME } from '../env'
import { navigateTo } from '../navigation'
import { getRoutePath, openUrl } from '../page/url'
import { isApp, isInIframe, isMobile, isOstrel } from '../page/userAgent'
import type { Post } from '../records'
import { retryUntilLoaded } from '../retry/retryUntilLoaded'
import { appInfo } from '../state/app'
import { topic, topicUuid } from './screen'

/** A URL that redirects to the page of the post or, if the post is only a link, to its target. */
export const redirectAddress = (uuid: string, origin = appInfo.baseUrl) =>
  `${origin}/qzapi/user/v1/posts/redirect?uuid=${encodeURIComponent(uuid)}`

export const postAddress = (): string =>
  topic.value?.shareUrl || redirectAddress(topic.value?.uuid ?? topicUuid.value)

const hasField = (post: Partial<Post>, type: string) =>
  Array.isArray(post.fields) && post.fields.some(({ fieldType }) => fieldType === type)

/**
 * Opens the target of a post that is only a link: on desktops, and in old versions of the app. On
 * other phones `linkPostOrigin` is empty, and the user opens the target by tapping the post.
 */
export function redirectSpecialUrl(post: Post): void {
  if (PACKAGENAME !== 'detail' || /^\/?comment$/.test(getRoutePath())) return
  const origin = postRules.linkPostOrigin()
  if (origin && hasField(post, 'SPECIAL_URL'))
    openUrl(redirectAddress(post.uuid, origin), 'replace')
}

export function redirectStoreBox(post: Post): void {
  if (!hasField(post, 'STORE_BOX')) return
  const query = { boxid: post.uuid }
  navigateTo({ url: '/storebox', packageName: 'index', query, routerType: 'replace' })
}

/** An ordinary browser window. Not the iframe of the PC site, whose users are signed in. */
export const isPlainBrowser = () => !isPexa && !isApp() && !isOstrel() && !isInIframe()

/** If true, the page will redirect as soon as the whole post has loaded: show no part of it. */
export const willRedirect = (post: Partial<Post>): boolean =>
  hasField(post, 'STORE_BOX') || (Boolean(post.isHide) && isPlainBrowser())

/** If a post is hidden from guests, redirects phones to a page that opens the community app. */
export function redirectHiddenToGuest(isHide: unknown, address = postAddress()): boolean {
  if (!isHide || !isPlainBrowser()) return false
  const query = { url: encodeURIComponent(address), from: 'h5' }
  const openGuestPage = () => openUrl({ path: '/guest', query }, 'replace')
  // On desktops, open the same page on the PC site. If it has no such page, the guest page opens
  // the post itself, which the PC site always has.
  const redirectDesktop = async () => {
    const { redirectPcPage } = await retryUntilLoaded(() => import('../navigation/pcRedirect'))
    if (!redirectPcPage()) openGuestPage()
  }
  if (isMobile()) openGuestPage()
  else void redirectDesktop()
  return true
}
