import { host, isInHost } from '#host'
import type { TextKey } from '../../locales'
import { getDataHref } from '../page/url'
import { hasLoaded, isKnownGuest } from '../state/session'
import { isBasicMode, isStandaloneWeb } from '../user/user'
import { whenUserKnown } from '../user/whenUserKnown'
import { navigateTo } from './navigateTo'

/** Opens the public page of a mask; answers nothing where masks are not shown. */
export function openMaskSpace(maskId?: string | null): Promise<unknown> | undefined {
  if (isBasicMode.value || !maskId || isStandaloneWeb) return undefined
  if (!hasLoaded.value) {
    return new Promise((resolve) => whenUserKnown(() => resolve(openMaskSpace(maskId))))
  }
  if (isKnownGuest.value) {
    host.goLogin()
    return undefined
  }
  return navigateTo({ url: '/mask', packageName: 'space', query: { maskId } })
}

/** Handles a click on a link inside a post's or comment's text; answers whether it was one. */
export function handleContentLinkClick(
  event: Event,
  { t }: { t: (key: TextKey) => string },
): boolean {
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

  const address = dataHref || link.getAttribute('href')
  if (!address) return false
  if (address.includes('mailto:') && isInHost) {
    navigateTo({ qzPage: { name: 'sysmail', address } })
  } else navigateTo({ url: address })
  return true
}
