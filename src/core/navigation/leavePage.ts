import { isInHost } from '#host'
import { platform } from '../env'
import { pexaHost } from '../host/pexaHost'
import { isInIframe } from '../page/userAgent'

/** Where nothing around the page has a way back. */
export const needsBackButton = (): boolean => isInHost || isInIframe()

export function leavePage(): void {
  if (platform === 'pexa') pexaHost.closeWebview()
  else if (isInIframe()) removeOverlayIframe()
  else window.history.back()
}

function removeOverlayIframe(): void {
  try {
    window.parent.document.body.querySelector('.reply-iframe')?.remove()
  } catch {
    // A parent of another origin laid no page over itself.
  }
}
