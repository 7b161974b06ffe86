import { host } from '#host'
import { renderPresetPost } from '../app/detailStart'
import { parseStored } from '../core/host/localStorage'
import { appBridge } from './bridge/appBridge'
import { isLocalPage } from './localPage'

/** Shows the data from the app's own list until the post has loaded. */
export async function prefetchCachedListItem(): Promise<void> {
  if (!isLocalPage()) return
  const item = (await appBridge.getStorage('getQZAPPCacheFromListItem')) as {
    data?: unknown
  } | null
  const post = parseStored(item?.data)
  host.logInfo('getQZAPPCacheFromListItem', Boolean(post))
  if (typeof post === 'object' && post !== null) renderPresetPost(post)
}
