import { storeBackData } from '../backData'
import { platform } from '../env'
import { pexaHost } from '../host/pexaHost'
import { isInIframe } from '../userAgent'
import { within } from '../within'
import { isVideoFullscreen, setVideoFullscreen } from './videoFullscreen'

/** Leaves the page and hands `data` to the page that opened it, if that one waits for it. */
export async function closePage(data?: unknown): Promise<void> {
  if (isVideoFullscreen.value) {
    setVideoFullscreen(false)
    return
  }
  await within(storeBackData(data))
  // Hosts tell the opener as soon as this page is gone; the result has to be there by then.
  await new Promise((resolve) => window.setTimeout(resolve, 100))
  leave()
}

function leave(): void {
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
