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

/** All of the start that the first screen can do without. The bus keeps what came before. */
export function startBackgroundServices(): void {
  initOnlyPlay()
  onBusAudio(onAppAudio)
  listenVideoBus()
  onBusNewFeature(onAppNewFeatures)
  pexaHost.initPexaUpdateManager()
  startAnalytics()
  watchPageVisibility({ onShow: checkSignIn })
  // Ready before the first tap.
  retryUntilLoaded(() => import('../core/navigation/openPage'))
}
