import { watch } from 'vue'
import { getRoutePath } from '../core/page/url'
import { loadingPageState as loading } from '../core/state/loadingPage'
import { appBridge } from './bridge/appBridge'

/** Pages under which there is nothing to see before their first answer. */
const waiting = ['/index', '/list', '/recommend', '/selectExisting', '/attachPreview']

const hasContent = () => !loading.visible || loading.failed || !waiting.includes(getRoutePath())

/** The app's own loading animation lies over the page until then. */
export function endLoadingAnimation(): void {
  const end = () => void appBridge.hideGIF()
  if (hasContent()) end()
  else watch(hasContent, end, { once: true })
}
