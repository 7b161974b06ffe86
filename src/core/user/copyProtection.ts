import { ref, watch } from 'vue'
import { host } from '#host'
import { PACKAGENAME } from '../env'
import { setNoCopy } from '../page/copying'
import { isInIframe } from '../page/userAgent'
import { appInfo } from '../state/app'
import { isGuest } from '../state/session'

const KEY = 'qz_app_common_admin_data'

/** Pages that show a post: that decides whether it may be copied. All others forbid it. */
const postPages = [
  '#/index?uuid=',
  '#/floor?commentId=',
  '#/attachPreview?attach=',
  '#/shortVideo?uuid=',
]

function showsPost(): boolean {
  const { href } = window.location
  return PACKAGENAME === 'detail' && (isInIframe() || postPages.some((part) => href.includes(part)))
}

const isPostGuarded = ref(false)

/** For the post on screen: whether its author forbids copying it. */
export function setCopyProtection(on: boolean): void {
  isPostGuarded.value = on
}

/** Moderators and guests may take screenshots of what nobody may copy. */
function guardPage(): void {
  const isGuarded = isPostGuarded.value || !showsPost()
  const mayCapture = appInfo.isAdmin || Boolean(isGuest.value)
  host.setCaptureProtection(isGuarded && !mayCapture)
  if (isGuarded) setNoCopy(true)
}

export function applyAdminFlag(flag: unknown): void {
  host.logInfo('callback-admin', { isAdmin: Boolean(flag), isGuest: isGuest.value })
  appInfo.isAdmin = Boolean(flag)
  guardPage()
}

// A guarded post may lie under the page that opens now, or come to light again.
window.addEventListener('hashchange', guardPage)
watch([isGuest, isPostGuarded], guardPage)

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
