import { postRules } from '#postRules'
import { isPexa, PACKAGENAME } from '../env'
import { navigateTo } from '../navigation'
import { getRoutePath, openUrl } from '../page/url'
import { isApp, isInIframe, isMobile, isOstrel } from '../page/userAgent'
import type { Post } from '../records'
import { retryUntilLoaded } from '../retry/retryUntilLoaded'
import { appInfo } from '../state/app'
import { topic, topicUuid } from './screen'

/** Where the services lead from a post: to its page, from a link post to its target. */
export const redirectAddress = (uuid: string, origin = appInfo.baseUrl) =>
  `${origin}/qzapi/user/v1/posts/redirect?uuid=${encodeURIComponent(uuid)}`

/** The public address of the post on screen. */
export const postAddress = (): string =>
  topic.value?.shareUrl || redirectAddress(topic.value?.uuid ?? topicUuid.value)

const hasField = (post: Partial<Post>, type: string) =>
  Array.isArray(post.fields) && post.fields.some(({ fieldType }) => fieldType === type)

/** The services lead a link post on to its target. */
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

/** The PC site's frame counts as a host: users sign in there too. */
export const isPlainBrowser = () => !isPexa && !isApp() && !isOstrel() && !isInIframe()

/** Whether the full answer will lead away from this page: nothing of the post may flash up before. */
export const willRedirect = (post: Partial<Post>): boolean =>
  hasField(post, 'STORE_BOX') || (Boolean(post.isHide) && isPlainBrowser())

/** What only staff may see opens in a host; answers whether this browser was sent to the way there. */
export function redirectHiddenToGuest(isHide: unknown, address = postAddress()): boolean {
  if (!isHide || !isPlainBrowser()) return false
  const query = { url: encodeURIComponent(address), from: 'h5' }
  const openGuestPage = () => openUrl({ path: '/guest', query }, 'replace')
  // The guest page leads desktops back to this address: where the PC site has the page, go there.
  const leaveDesktop = async () => {
    const { redirectPcPage } = await retryUntilLoaded(() => import('../navigation/pcRedirect'))
    if (!redirectPcPage()) openGuestPage()
  }
  if (isMobile()) openGuestPage()
  else void leaveDesktop()
  return true
}
