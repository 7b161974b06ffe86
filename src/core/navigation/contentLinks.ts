/*
 * Decides what a tap on a link inside displayed content opens. `handleContentLinkClick` takes the
 * tap away from the browser, deals with special links first and hands the remaining addresses to
 * `navigateTo`. Links to a mask go through `openMaskSpace`, which sends known guests to the login
 * where author pages need one, and waits first if the user isn't known yet.
 */
import { authorPagesNeedLogin } from '#goTo'
import { host, hostManagesPages } from '#host'
import type { TextKey } from '../../locales'
import { samePageCheck } from '../page/samePageCheck'
import { getDataHref } from '../page/url'
import { isApp } from '../page/userAgent'
import { withLoadingSign } from '../requests/withLoadingSign'
import { isKnownGuest, isUserKnown } from '../state/session'
import { isBasicMode, isStandaloneWeb } from '../user/user'
import { waitForUser } from '../user/whenUserKnown'
import { navigateTo } from './navigateTo'

const openMask = (maskId: string) =>
  navigateTo({ url: '/mask', packageName: 'space', query: { maskId } })

async function openMaskWhenUserKnown(maskId: string): Promise<unknown> {
  // Created before the wait, since it has to refer to the page of the tap. If the user leaves
  // meanwhile, neither the login nor the mask page opens.
  const isStillHere = samePageCheck()
  await withLoadingSign(waitForUser(), isStillHere)
  if (!isStillHere()) return undefined
  return isKnownGuest.value ? host.goLogin() : openMask(maskId)
}

export function openMaskSpace(maskId?: string | null): Promise<unknown> | undefined {
  if (isBasicMode.value || !maskId || isStandaloneWeb) return undefined
  if (!authorPagesNeedLogin) return openMask(maskId)
  if (!isUserKnown()) return openMaskWhenUserKnown(maskId)
  if (!isKnownGuest.value) return openMask(maskId)
  host.goLogin()
  return undefined
}

export function handleContentLinkClick(
  event: Event,
  { t }: { t: (key: TextKey) => string },
): boolean {
  // The tap may hit an element inside the link, such as a picture, so this searches upwards.
  const link = (event.target as Element | null)?.closest?.('a')
  if (!link) return false
  event.stopPropagation()
  event.preventDefault()

  const dataHref = getDataHref(link) ?? ''
  if (dataHref.includes('#/newpaper/add')) {
    host.showToastMessage({ message: t('detail.moveToPC') })
    return true
  }
  const maskId = link.getAttribute('maskid')
  if (link.classList.contains('system_user_at_link') && maskId) {
    return Boolean(openMaskSpace(maskId))
  }
  const isTopic = link.classList.contains('subject') && dataHref.includes('topics')
  if (isTopic && isBasicMode.value) return false

  // Trimmed because the patterns below only look at the start of the address.
  const address = (dataHref || link.getAttribute('href') || '').trim()
  if (!address) return false
  // Only mail has a page of its own in the app. A `tel:` address goes on to the next branch there
  // too.
  if (/^mailto:/i.test(address) && hostManagesPages && isApp()) {
    navigateTo({ qzPage: { name: 'sysmail', address } })
  } else if (/^(mailto|tel):/i.test(address)) {
    // These open apps of the phone. Allow no other scheme: `javascript:` would run a script.
    window.location.href = address
  } else if (/^www\./i.test(address)) {
    // Without a scheme, the address would be resolved as a path relative to this page.
    navigateTo({ url: `https://${address}` })
  } else {
    // Links in campaigns can be relative to the page. Those in posts have a complete `data-href`.
    navigateTo({ url: dataHref || address.startsWith('/') ? address : link.href })
  }
  return true
}
