import { hostManagesPages } from '#host'
import { isPexa } from '../env'
import { pexaHost } from '../host/pexaHost'
import { isInIframe } from '../page/userAgent'
import { ignoreOpenOverlays } from '../state/backHandlers'

/** Browsers have a back button. In a native app and on the PC site, the page must show its own. */
export const needsBackButton = (): boolean => hostManagesPages || isInIframe()

export function leavePage(): void {
  if (isPexa) pexaHost.closeWebview()
  else if (!isInIframe() || !removeOverlayIframe()) {
    ignoreOpenOverlays()
    window.history.back()
  }
}

function removeOverlayIframe(): boolean {
  try {
    const overlay = window.parent.document.body.querySelector('.reply-iframe')
    overlay?.remove()
    return Boolean(overlay)
  } catch {
    // The parent has another origin, so it is not one of our pages.
    return false
  }
}
