import { isApp } from '../../core/page/userAgent'
import { addPolyfills } from '../../entry/polyfills'
import { isLocalPage } from '../localPage'
import { openPage } from './app'
import { watchLoadErrors } from './loadErrors'
import { preFetch } from './preFetch'

export { isLocalPage }

/** Milliseconds. If the page isn't ready by then, `openPage` makes the app show an error page. */
const LOAD_TIMEOUT = 7000

/**
 * The app calls these functions, perhaps before the main program has started. The main program
 * defines only some of them. Calls to the others must do nothing instead of throwing an error.
 */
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

/** URL of the newer version (`new.html`) of an older page, for browsers outside the app. */
export const currentAddress = (address: string): string =>
  address.replace(/^([^?#]*\/)(?:index\.html)?(\?[^#]*)?(?:$|#$|#\/)/, '$1new.html$2#/')

/** Runs before the main program loads. */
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
  }, LOAD_TIMEOUT)
  Object.assign(window, { LazyLoadTimeOutId })
}
