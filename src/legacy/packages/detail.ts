import { initDetailPackage } from '../../app/detailStart'
import { initMain } from '../../app/initMain'
import { loadSvgSprite } from '../../app/sprites'
import { highlightPlugin } from '../../components/text/highlight'
import { topic } from '../../core/post'
import { prefetchCachedListItem } from '../cachedPost'
import { legacyDetailRoutes } from '../routes'
import { endWatchdog } from '../watchdog'
import '../../pages/post/PostPage.vue'

initMain({
  routes: legacyDetailRoutes,
  cb(app) {
    endWatchdog(app)
    initDetailPackage()
    prefetchCachedListItem()
    app.use(highlightPlugin)
  },
  isPostShown: () => Boolean(topic.value),
  asyncCb: () => loadSvgSprite({ name: 'detail' }),
})
