import { initMain } from '../../src/app/initMain'
import { adminRoutes } from '../../src/app/routes/adminRoutes'
import { loadSvgSprite } from '../../src/app/sprites'

initMain({ routes: adminRoutes, asyncCb: () => loadSvgSprite({ name: 'admin' }) })
