/*
 * Connects events from the surrounding app to the state and handlers of the pages. They arrive in
 * two ways: through the `onBus…` functions, and through `ZQ`, which `onHostEvent` uses only when
 * `isPexa` is set. `registerAppCallbacks` sets up both, and also reloads settings when a page
 * becomes visible again.
 */
import { host } from '#host'
import { isPexa } from '../core/env'
import {
  onBusAdmin,
  onBusBack,
  onBusDarkMode,
  onBusDarkModeSet,
  onBusFontSize,
  onBusRefresh,
  onBusRouterToPage,
} from '../core/host/appBus'
import { loadSafeAreaInsets } from '../core/host/windowInsets'
import { ZQ } from '../core/host/zq'
import { debounce } from '../core/page/timing'
import { openUrl } from '../core/page/url'
import { isApp } from '../core/page/userAgent'
import { watchPageVisibility } from '../core/page/visibility'
import { appInfo, hostDeviceInfo } from '../core/state/app'
import { handleBack } from '../core/state/backHandlers'
import { DATA_REFRESH_EVENT, eventBus } from '../core/state/events'
import { followBrowserNetwork, networkAvailable } from '../core/state/network'
import { applyAdminFlag, onAdminSwitched } from '../core/user/copyProtection'
import { applyDarkModeChoice, loadDarkMode, setDarkMode } from '../core/user/darkMode'
import { loadFontSize, onAppFontSize } from '../core/user/displaySettings'

/**
 * Catches and logs a failed registration, so callers can ignore the promise and one failure does
 * not stop the others.
 */
async function onHostEvent(type: string, func: (event: unknown) => void): Promise<void> {
  if (!isPexa || !ZQ?.addEventListener) return
  try {
    await ZQ.addEventListener({ type, func })
  } catch (error) {
    host.logError(`${type}监听事件发生异常`, error)
  }
}

interface NetworkEvent {
  ip?: string
  type?: string
  name?: string
  /** Some versions of `ZQ` send the fields above inside this object. */
  netStatusChange?: NetworkEvent
}

function applyNetworkStatus(event: unknown): void {
  const outer = (event ?? {}) as NetworkEvent
  const inner = outer.netStatusChange
  // The inner object is used only if it has an `ip` key, and its fields then win over the outer
  // ones.
  const { ip, type, name } = inner && 'ip' in inner ? { ...outer, ...inner } : outer
  // Holds the `type`, or else the `name`, and not just true: an event with an ip and the type
  // 'wifi' gives 'wifi'. Without an ip, or for a null event, it is false.
  networkAvailable.value = (ip && (type || name)) || false
  host.logInfo('network-back', networkAvailable.value)
}

export function registerAppCallbacks(): void {
  onHostEvent('back', () => handleBack())
  onBusBack(() => handleBack('1'))
  onBusAdmin(onAdminSwitched)
  onBusDarkMode((on) => {
    host.logInfo('callback-darkmode', on)
    setDarkMode(on)
  })
  onBusDarkModeSet((choice) => {
    host.logInfo('callback-darkmodeSet', choice)
    applyDarkModeChoice(choice)
  })
  // The app also sends the font size back to the page on which the user has chosen it. Like the
  // slider on that page, apply only the last of several quick taps.
  onBusFontSize(debounce(onAppFontSize, 500))
  onBusRefresh((value) => eventBus.emit(DATA_REFRESH_EVENT, value))
  onBusRouterToPage((path) => {
    if (path) openUrl({ path }, 'replace')
  })

  watchPageVisibility({
    onShow() {
      // Stands before the check of `isApp`, because the admin flag has to be applied again in the
      // app too.
      applyAdminFlag(appInfo.isAdmin)
      if (isApp()) return
      // The settings may have changed on another page. Only the community app notifies open pages.
      void loadFontSize()
      void loadDarkMode()
    },
  })

  // A change of network can cause several events in a row; only the last of them counts.
  onHostEvent('netStatusChange', debounce(applyNetworkStatus, 1000))
  // Without `isPexa` the registration above does nothing, so the browser has to report the network
  // instead.
  if (!isPexa) followBrowserNetwork()
  onHostEvent('orientation', () => {
    host.logInfo('pexa orientation')
    loadSafeAreaInsets()
  })
  onHostEvent('foldStatusChange', (foldStatus) => {
    host.logInfo('foldStatusChange', foldStatus)
    // The spread keeps `foldDisplayMode`, which arrives in an event of its own.
    hostDeviceInfo.value = { ...hostDeviceInfo.value, foldStatus }
  })
  onHostEvent('foldDisplayModeChange', (foldDisplayMode) => {
    host.logInfo('foldDisplayModeChange', foldDisplayMode)
    hostDeviceInfo.value = { ...hostDeviceInfo.value, foldDisplayMode }
  })
  onHostEvent('resize', (event) => host.logInfo('resize', event))
}
