import { listenVideoBus } from '../content/editor/busVideos'
import { onAppAudio } from '../content/player/appAudio'
import { initOnlyPlay } from '../content/player/onlyPlay'
import { startAnalytics } from '../core/analytics'
import { onBusAudio, onBusNewFeature } from '../core/host/appBus'
import { pexaHost } from '../core/host/pexaHost'
import { watchPageVisibility } from '../core/page/visibility'
import { retryUntilLoaded } from '../core/retry/retryUntilLoaded'
import { onAppNewFeatures } from '../core/user/newFeatures'
import { checkSignIn } from '../core/user/user'

/** Starts what the first screen does not need. `appBus` keeps the app's messages until then. */
export function startBackgroundServices(): void {
  initOnlyPlay()
  onBusAudio(onAppAudio)
  listenVideoBus()
  onBusNewFeature(onAppNewFeatures)
  pexaHost.initPexaUpdateManager()
  startAnalytics()
  watchPageVisibility({ onShow: checkSignIn })
  // Have the code that opens pages ready before the first tap.
  retryUntilLoaded(() => import('../core/navigation/openPage'))
}
