/*
 * Fills the loading overlay that the HTML already contains with a picture and shows it. The window
 * gets two functions with which other code hides the overlay or shows it again.
 */
import { isListPage } from './firstScreen'
import { parseQuery } from './state'

interface OverlayWindow {
  qzFullLoadingShow?: () => void
  qzFullLoadingHide?: () => void
}

export function addLoading(win: OverlayWindow, images: { light?: string; dark?: string }): void {
  const query = parseQuery()
  const mode = query.darkmode === '1' ? 'dark' : 'light'
  document.body.classList.add(`${mode}-mode`)
  const image = images[mode]
  const overlay = document.querySelector<HTMLElement>('.htmlfullLoading')
  // The mode class is set by now, so a page without overlay or picture still gets it, but not the
  // two functions.
  if (!image || !overlay) return

  overlay.innerHTML =
    '<img alt="" style="width:12px;height:12px;transform:scale(2)">' +
    '<p style="margin:8px 0 0;height:22px;font-size:14px;line-height:22px;text-align:center"></p>'
  overlay.querySelector('img')!.src = image

  win.qzFullLoadingHide = () => {
    overlay.style.display = 'none'
  }
  win.qzFullLoadingShow = () => {
    overlay.style.display = 'flex'
  }
  if (!isListPage(window.location.href, query)) overlay.classList.add('patient')
  win.qzFullLoadingShow()
}
