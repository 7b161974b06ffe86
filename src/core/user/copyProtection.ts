import { ref, watch } from 'vue'
import { host } from '#host'
import { PACKAGENAME } from '../env'
import { setNoCopy } from '../page/copying'
import { isInIframe } from '../page/userAgent'
import { appInfo } from '../state/app'
import { isGuest } from '../state/session'

const KEY = 'qz_app_common_admin_data'

/** Pages that belong to a post. Each post has a setting that allows or forbids copying it. */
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

const isPostProtected = ref(false)

export function setCopyProtection(on: boolean): void {
  isPostProtected.value = on
}

/** Also blocks screenshots, but not for moderators, nor for guests, who see only public posts. */
function protectPage(): void {
  const isProtected = isPostProtected.value || !showsPost()
  const mayCapture = appInfo.isAdmin || Boolean(isGuest.value)
  host.setCaptureProtection(isProtected && !mayCapture)
  // The call above allows copying wherever it allows screenshots: forbid it again.
  if (isProtected) setNoCopy(true)
}

export function applyAdminFlag(flag: unknown): void {
  host.logInfo('callback-admin', { isAdmin: Boolean(flag), isGuest: isGuest.value })
  appInfo.isAdmin = Boolean(flag)
  protectPage()
}

// The next page of this document may need another protection.
window.addEventListener('hashchange', protectPage)
watch([isGuest, isPostProtected], protectPage)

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

export function onAdminSwitched(flag: unknown): void {
  applyAdminFlag(flag)
  host.setAppStorage(KEY, Boolean(flag))
}
