import { initMain } from '../../src/app/initMain'
import { indexRoutes } from '../../src/app/routes/indexRoutes'
import { loadSvgSprite } from '../../src/app/sprites'
import '../../src/components/images/LazyImage.vue'

initMain({ routes: indexRoutes, asyncCb: () => loadSvgSprite({ name: 'index' }) })
