import { platform } from '../env'
import { pexaHost } from '../host/pexaHost'
import { isInIframe } from '../page/userAgent'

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
