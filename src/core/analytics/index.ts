import { watchEffect } from 'vue'
import { locale } from '../../locales'
import { isGuest, isUserKnown } from '../state/session'
import { isBasicMode, oxmConfig, sensorsDistinctId, sensorsUrl } from '../user/user'
import { initSensors } from './events'
import { initOxm } from './pageViews'

export { trackEvent, trackViewDetail } from './events'
export { callOxm, reportNewspaperPageView, reportPageView } from './pageViews'

/** Starts each service once, as soon as the user is known and the configuration names it. */
export function startAnalytics(): void {
  let monitoring = false
  let events = false
  watchEffect(() => {
    if (!isUserKnown()) return
    const userId = sensorsDistinctId.value
    if (oxmConfig.value && !monitoring) {
      monitoring = true
      initOxm(oxmConfig.value, userId)
    }
    if (sensorsUrl.value && !events && !isBasicMode.value) {
      events = true
      initSensors({
        isGuest: Boolean(isGuest.value),
        sensorsUrl: sensorsUrl.value,
        sensorsDistinctId: userId,
        lang: locale.value,
        showLog: false,
      })
    }
  })
}
