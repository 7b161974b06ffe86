/*
 * Entry point that starts the app with the space routes.
 */
import { initMain } from '../../src/app/initMain'
import { spaceRoutes } from '../../src/app/routes/spaceRoutes'
import { loadSvgSprite } from '../../src/app/sprites'
import '../../src/components/images/LazyImage.vue'

// The arrow function defers sprite loading until asyncCb is called.
initMain({ routes: spaceRoutes, asyncCb: () => loadSvgSprite({ name: 'space' }) })
