import { watch } from 'vue'
import { getRoutePath } from '../core/page/url'
import { loadingPageState as loading } from '../core/state/loadingPage'
import { appBridge } from './bridge/appBridge'

const emptyUntilLoaded = ['/index', '/list', '/recommend', '/selectExisting', '/attachPreview']

const hasContent = () =>
  !loading.visible || loading.failed || !emptyUntilLoaded.includes(getRoutePath())

/** Hides the loading animation that the app shows over the page, once the page has content. */
export function endLoadingAnimation(): void {
  const end = () => void appBridge.hideGIF()
  if (hasContent()) end()
  else watch(hasContent, end, { once: true })
}
