import { host } from '#host'
import { renderPresetPost } from '../app/detailStart'
import { parseStored } from '../core/host/localStorage'
import { appBridge } from './bridge/appBridge'
import { isLocalPage } from './localPage'

/** The app stores the list entry that the user tapped. Shows its data until the post has loaded. */
export async function prefetchCachedListItem(): Promise<void> {
  if (!isLocalPage()) return
  const item = (await appBridge.getStorage('getQZAPPCacheFromListItem')) as {
    data?: unknown
  } | null
  const post = parseStored(item?.data)
  host.logInfo('getQZAPPCacheFromListItem', Boolean(post))
  if (typeof post === 'object' && post !== null) renderPresetPost(post)
}
