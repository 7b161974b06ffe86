import { checkAppMount, watchOwnFiles } from './mountCheck'
import { leaveUnknownAddress } from './noRoute'
import { addPolyfills } from './polyfills'
import { preFetch } from './preFetch'
import { preloadNext, preloadRoute, type RouteFiles } from './routeFiles'
import { type BuildConfig, type Entry, hostObject, isDevServer, readEntry } from './state'

export { addLoading } from './loading'

/** Runs inside each entry page before everything else; whatever throws here stops no page. */
export function init(
  win: Window,
  packageName: string,
  config?: BuildConfig,
  routeFiles: RouteFiles = {},
  nextFiles: RouteFiles = {},
): void {
  addPolyfills()
  const entry = readEntry(packageName, config)
  if (entry.platform === 'h5') leaveUnknownAddress(packageName)
  Object.assign(win, { _checkAppMount: () => checkAppMount(packageName) })
  addVconsole(entry)
  const mode = entry.query.darkmode === '1' ? 'dark-mode' : 'light-mode'
  document.documentElement.classList.add(mode)

  const { platform, query } = entry
  console.log('preFetch', packageName, platform, query, win.location.href)
  if (platform === 'pexa' && !isDevServer()) {
    const content = `preFetch:${packageName} ,${platform},${win.location.href}`
    hostObject()?.log?.({ type: 'i', content })
  }
  watchOwnFiles(packageName, preFetch(entry))
  preloadRoute(routeFiles)
  preloadNext(nextFiles)
  prepareRouterStorage()
}

/**
 * The router parses the scroll positions that it stored, and throws (and catches) when there are
 * none. To say where, the engine reads the whole program once more: 200 ms on a slow phone.
 */
function prepareRouterStorage(): void {
  const key = 'vue-router:scroll'
  try {
    if (!window.sessionStorage.getItem(key)) window.sessionStorage.setItem(key, '{}')
  } catch {
    // Forbidden or full; the router can do without.
  }
}

interface DebugConsole {
  new (options: { onReady: () => void }): unknown
}

/** Testers' web views bring a console along; its button then tells package and version. */
function addVconsole({ packageName, config }: Entry): void {
  const { VConsole } = window as { VConsole?: DebugConsole }
  if (!VConsole) return
  new VConsole({
    onReady() {
      const button = document.querySelector<HTMLElement>('#__vconsole .vc-switch')
      if (!button) return
      button.textContent = `${packageName}-version-v${config.versionName}`
      Object.assign(button.style, {
        background: hostObject()?.openWebview ? 'rgb(232, 117, 35)' : '#07c160',
        zIndex: '999999',
        right: '0',
        bottom: '100px',
      })
    },
  })
}
