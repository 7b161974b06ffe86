import { appendQuery, getHashQuery } from '../page/url'
import { appInfo } from '../state/app'

interface TopWindowMessage {
  key: string
  data?: unknown
}

/** The PC site, which shows this page in an iframe, has dialogs of its own for these URLs. */
const dialogs = [
  { mark: '/#/denounce?uuid', type: 'denounce' },
  { mark: '/#/applydel?uuid', type: 'applydel' },
]

export function postToTopWindow({ key, data }: TopWindowMessage): void {
  const dialog =
    key === 'url' && typeof data === 'string' && dialogs.find(({ mark }) => data.includes(mark))
  const message = dialog
    ? { key: 'dialog', data: { type: dialog.type, params: data } }
    : { key, data }
  window.top?.postMessage({ ...message, from: 'h5' }, window.location.origin)
}

/** The PC site opens its own versions of these phone pages. */
const pcPages = [
  { packageName: 'space', mark: '#/mask', path: '/next/space/#/mask' },
  { packageName: 'plus', mark: '/gallery', path: '/next/plus/#/gallery' },
]

export function postUrlToTopWindow(link: { href: string; packageName?: string }): void {
  const { href, packageName } = link
  const page = pcPages.find((own) => own.packageName === packageName && href.includes(own.mark))
  const data = page ? appendQuery(appInfo.baseUrl + page.path, getHashQuery(href)) : href
  postToTopWindow({ key: 'url', data })
}

/** Shows a page in an iframe over this one. That page calls `leavePage` to remove the iframe. */
export function openReplyIframe(address: string): void {
  if (!/^https?:\/\//.test(address)) return
  const frame = document.createElement('iframe')
  frame.src = address
  frame.allowFullscreen = true
  frame.className = 'reply-iframe'
  document.body.appendChild(frame)
}
