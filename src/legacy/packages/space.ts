// Must be the first import: some modules look up texts while they load.
import '../language'
import { initMain } from '../../app/initMain'
import { loadSvgSprite } from '../../app/sprites'
import { legacySpaceRoutes } from '../routes'
import { endWatchdog } from '../watchdog'
import '../../components/images/LazyImage.vue'

initMain({
  routes: legacySpaceRoutes,
  cb: endWatchdog,
  asyncCb: () => loadSvgSprite({ name: 'space' }),
})
