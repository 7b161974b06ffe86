import { isApp } from '../../core/page/userAgent'
import { addPolyfills } from '../../entry/polyfills'
import { isLocalPage } from '../localPage'
import { openPage } from './app'
import { watchLoadErrors } from './loadErrors'
import { preFetch } from './preFetch'

export { isLocalPage }

/** After this time without a page the app shows its own error page. */
const PATIENCE = 7000

/** What the app may call before the program has put its own functions there. */
const appCalls = [
  'setFontStyle',
  'clearQZAPPAllCache',
  'audioPlayPauseCloseEnd',
  'returnHandler',
  'foldsScreenChange',
  'pauseH5VideoForQZApp',
  'destroyedH5VideoForQZApp',
  'getQZAPPNetWorkStatus',
  'imageDownloadCount',
  'nativeCheckJSFunIsExist',
  'awakeningQZH5Statu',
  'setImageLoadMode',
  'toggleAdminSwitch',
  'imageSizeAuto',
  'getQZAPPUserAttachDownloadList',
  'getQZAPPUserInfo',
  'goHeadline',
  'setLoginInfo',
  'reviewContentImg',
  'videoDetailOpenMoreButton',
  'awakeningQZH5Status',
  'pageRefresh',
  'orientationChanged',
]

/** Where visitors without the app read the same page. */
export const currentAddress = (address: string): string =>
  address.replace(/^([^?#]*\/)(?:index\.html)?(\?[^#]*)?(?:$|#$|#\/)/, '$1new.html$2#/')

/** Runs inside the page before everything else. */
export function init({ redirects = true, preFetches = true } = {}): void {
  const { href } = window.location
  const address = currentAddress(href)
  if (redirects && !isApp() && address !== href) {
    window.location.replace(address)
    return
  }
  addPolyfills()
  for (const name of appCalls) Object.assign(window, { [name]: () => {} })
  watchLoadErrors()
  if (preFetches) preFetch()
  const LazyLoadTimeOutId = window.setTimeout(() => {
    console.log('超时打开原生页面')
    openPage()
  }, PATIENCE)
  Object.assign(window, { LazyLoadTimeOutId })
}
