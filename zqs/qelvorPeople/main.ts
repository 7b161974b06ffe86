import { initDetailPackage, loadComments } from '../../src/app/detailStart'
import { initMain } from '../../src/app/initMain'
import { allRoutes } from '../../src/app/routes/allRoutes'
import { loadSvgSprite } from '../../src/app/sprites'
import { highlightPlugin } from '../../src/components/text/highlight'
import { topic } from '../../src/core/post'
import '../../src/components/images/LazyImage.vue'

initMain({
  routes: allRoutes,
  cb(app) {
    app.use(highlightPlugin)
    return initDetailPackage()
  },
  next: loadComments,
  isPostShown: () => Boolean(topic.value),
  asyncCb: () => loadSvgSprite({ name: ['detail', 'index', 'space', 'admin'] }),
})
