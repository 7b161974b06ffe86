/*
 * Starts the two analytics services once the user is known and their settings have arrived, in
 * whatever order that happens. The rest is re-exported for callers that load analytics as one
 * module.
 */
import { watchEffect } from 'vue'
import { locale } from '../../locales'
import { isGuest, isUserKnown } from '../state/session'
import { isBasicMode, oxmConfig, sensorsDistinctId, sensorsUrl } from '../user/user'
import { initSensors } from './events'
import { initOxm } from './pageViews'

export { trackEvent, trackViewDetail } from './events'
export { callOxm, reportNewspaperPageView, reportPageView } from './pageViews'

export function startAnalytics(): void {
  let hasStartedPageViews = false
  let hasStartedEvents = false
  // Reruns when a reactive value read in its last run changes. The two flags outlive the reruns,
  // so a later change of locale or user does not start a service twice.
  watchEffect(() => {
    if (!isUserKnown()) return
    const userId = sensorsDistinctId.value
    if (oxmConfig.value && !hasStartedPageViews) {
      hasStartedPageViews = true
      initOxm(oxmConfig.value, userId)
    }
    // In basic mode the events stay off, but the flag stays false too: leaving that mode starts
    // them later.
    if (sensorsUrl.value && !hasStartedEvents && !isBasicMode.value) {
      hasStartedEvents = true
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
