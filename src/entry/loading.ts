import { addressHas } from './firstScreen'
import { parseQuery } from './state'

/** List pages show it from the first moment on; others give a quick page the time to come first. */
const routes = [
  '#/hot',
  '#/list?',
  '#/newpaper/',
  '#/group?',
  '#/subject?',
  '#/topic?',
  '#/basicMode',
  '#/videoList/',
]
const userModules = ['message', 'post', 'reply', 'follow', 'maskmng', 'privilege', 'collect']

interface OverlayWindow {
  qzFullLoadingShow?: () => void
  qzFullLoadingHide?: () => void
}

/** The overlay that covers the time until the program draws its own, however long that takes. */
export function addLoading(win: OverlayWindow, images: { light?: string; dark?: string }): void {
  const { darkmode, module } = parseQuery()
  const mode = darkmode === '1' ? 'dark' : 'light'
  document.body.classList.add(`${mode}-mode`)
  const image = images[mode]
  const overlay = document.querySelector<HTMLElement>('.htmlfullLoading')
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
  const address = window.location.href
  const lists = routes.concat(userModules.includes(module) ? '#/user?' : [])
  if (!lists.some((key) => addressHas(address, key))) overlay.classList.add('patient')
  win.qzFullLoadingShow()
}
