import { leavePage } from '#leavePage'
import { storeBackData } from '../backData'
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
  leavePage()
}
