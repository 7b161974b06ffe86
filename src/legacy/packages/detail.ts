// Must be the first import: it sets the language of texts that other modules read while they load.
import '../language'
import { watch } from 'vue'
import { initDetailPackage } from '../../app/detailStart'
import { initMain } from '../../app/initMain'
import { loadSvgSprite } from '../../app/sprites'
import { highlightPlugin } from '../../components/text/highlight'
import { fillMediaSlots } from '../../content/mediaSlots'
import { onPostLoaded, topic, videoField } from '../../core/post'
import { setCommentFunctions } from '../../pages/comments'
import { appBridge } from '../bridge/appBridge'
import { prefetchCachedListItem } from '../cachedPost'
import { openPictureInApp } from '../pictures'
import { openAppReplyField } from '../reply'
import { legacyDetailRoutes } from '../routes'
import { cancelLoadTimeout } from '../watchdog'
import '../post/OlderPostPage.vue'

// These settings and the functions below are registered before `initMain` starts the page.
fillMediaSlots({
  openPicture: openPictureInApp,
  asksReasons: true,
  offersCommentFiles: true,
  firstTapBringsControls: true,
})
setCommentFunctions({ openHostComposer: openAppReplyField })
// `watch` doesn't run for the initial value, so the app hears of a video once the field gets
// filled.
watch(videoField, (field) => field && appBridge.videoQZ({ isLive: false }))
// The app's history expects the address as `url`, hence the copy of `shareUrl` beside the post's
// own fields.
onPostLoaded((post) => appBridge.browseHistory({ ...post, url: post.shareUrl, type: 'forum' }))

initMain({
  routes: legacyDetailRoutes,
  // Unlike the other packages, this one has more to do here than to cancel the load timeout, which
  // still comes first.
  cb(app) {
    cancelLoadTimeout(app)
    initDetailPackage()
    prefetchCachedListItem()
    app.use(highlightPlugin)
  },
  // Without a loaded post, `topic` is empty and this is false.
  isPostShown: () => Boolean(topic.value),
  asyncCb: () => loadSvgSprite({ name: 'detail' }),
})
