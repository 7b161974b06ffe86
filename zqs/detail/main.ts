import { initDetailPackage, loadComments } from '../../src/app/detailStart'
import { initMain } from '../../src/app/initMain'
import { detailRoutes } from '../../src/app/routes/detailRoutes'
import { loadSvgSprite } from '../../src/app/sprites'
import { highlightPlugin } from '../../src/components/text/highlight'
import { topic } from '../../src/core/post'
// Most readers come for a post: its page arrives with the program instead of after it.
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
