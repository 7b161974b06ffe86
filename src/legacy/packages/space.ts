// Must be the first import: it sets the language of texts that other modules read while they load.
import '../language'
import { initMain } from '../../app/initMain'
import { loadSvgSprite } from '../../app/sprites'
import { legacySpaceRoutes } from '../routes'
import { cancelLoadTimeout } from '../watchdog'
import '../../components/images/LazyImage.vue'

initMain({
  routes: legacySpaceRoutes,
  cb: cancelLoadTimeout,
  asyncCb: () => loadSvgSprite({ name: 'space' }),
})
