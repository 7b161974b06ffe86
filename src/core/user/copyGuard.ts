import { watch } from 'vue'
import { host } from '#host'
import { PACKAGENAME } from '../env'
import { setNoCopy } from '../page/copying'
import { isInIframe } from '../page/userAgent'
import { appInfo } from '../state/app'
import { isGuest } from '../state/session'

const KEY = 'qz_app_common_admin_data'

/** These pages know from their post whether it may be copied. */
const selfProtected = [
  '#/index?uuid=',
  '#/floor?commentId=',
  '#/attachPreview?attach=',
  '#/shortVideo?uuid=',
]

function protectsItself(): boolean {
  const { href } = window.location
  return (
    PACKAGENAME === 'detail' && (isInIframe() || selfProtected.some((part) => href.includes(part)))
  )
}

/** Moderators and guests may take screenshots; nobody may select text. */
export function applyAdminFlag(flag: unknown): void {
  host.logInfo('callback-admin', { isAdmin: Boolean(flag), isGuest: isGuest.value })
  appInfo.isAdmin = Boolean(flag)
  if (protectsItself()) return
  const free = appInfo.isAdmin || Boolean(isGuest.value)
  host.setCaptureProtection(!free)
  if (free) setNoCopy(true)
}

// Who the user is decides what may be copied.
watch(isGuest, () => applyAdminFlag(appInfo.isAdmin))

export function applyCachedAdminFlag(stored: unknown): void {
  if (stored === undefined || stored === null) host.setAppStorage(KEY, false)
  applyAdminFlag(stored)
}

export async function loadAdminFlag(): Promise<boolean | 0> {
  const read = await host.getAppStorage(KEY)
  host.logInfo('catch_admin', read)
  if (read.ok) applyCachedAdminFlag(read.value)
  else applyAdminFlag(false)
  return appInfo.isAdmin
}

/** A moderator switched the administration mode in another page. */
export function onAdminSwitched(flag: unknown): void {
  applyAdminFlag(flag)
  host.setAppStorage(KEY, Boolean(flag))
}
