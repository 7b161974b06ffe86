import { initDetailPackage, loadComments } from '../../src/app/detailStart'
import { initMain } from '../../src/app/initMain'
import { detailRoutes } from '../../src/app/routes/detailRoutes'
import { loadSvgSprite } from '../../src/app/sprites'
import { highlightPlugin } from '../../src/components/text/highlight'
import { topic } from '../../src/core/post'
// Included in the main bundle, because most users open a post.
import '../../src/pages/post/PostPage.vue'

initMain({
  routes: detailRoutes,
  cb(app) {
    app.use(highlightPlugin)
    return initDetailPackage()
  },
  next: loadComments,
  isPostShown: () => Boolean(topic.value),
  asyncCb: () => loadSvgSprite({ name: 'detail' }),
})
