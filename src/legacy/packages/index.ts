// Must be the first import: it sets the language of texts that other modules read while they load.
import '../language'
import { initMain } from '../../app/initMain'
import { loadSvgSprite } from '../../app/sprites'
import { isMobile } from '../../core/page/userAgent'
import OlderHotPage from '../hot/OlderHotPage.vue'
import { isLocalPage } from '../localPage'
import { cancelLoadTimeout } from '../watchdog'
import '../../components/images/LazyImage.vue'

/** The pages of groups have moved to the package "plus". */
function groupAddress(): string {
  const { href } = window.location
  const isGroup = href.includes('/group') && (isMobile() || isLocalPage())
  return isGroup ? href.replace('/index/', '/plus/') : href
}

const address = groupAddress()
if (address !== window.location.href) window.location.replace(address)
else {
  initMain({
    routes: [{ path: '/:route(.*)*', name: 'hot', component: OlderHotPage }],
    cb: cancelLoadTimeout,
    asyncCb: () => loadSvgSprite({ name: 'index' }),
  })
}
