import { hostManagesPages } from '#host'
import { isPexa } from '../env'
import { pexaHost } from '../host/pexaHost'
import { isInIframe } from '../page/userAgent'
import { ignoreOpenOverlays } from '../state/backHandlers'

/** Where nothing around the page has a way back. */
export const needsBackButton = (): boolean => hostManagesPages || isInIframe()

export function leavePage(): void {
  if (isPexa) pexaHost.closeWebview()
  else if (!isInIframe() || !removeOverlayIframe()) {
    ignoreOpenOverlays()
    window.history.back()
  }
}

/** Answers whether the page around this one had laid it over itself. */
function removeOverlayIframe(): boolean {
  try {
    const overlay = window.parent.document.body.querySelector('.reply-iframe')
    overlay?.remove()
    return Boolean(overlay)
  } catch {
    // A parent of another origin laid no page over itself.
    return false
  }
}
