import { checkAppMount, watchOwnFiles } from './mountCheck'
import { redirectWithoutRoute } from './noRoute'
import { addPolyfills } from './polyfills'
import { preFetch } from './preFetch'
import { preloadNext, preloadRoute, type RouteFiles } from './routeFiles'
import { type BuildConfig, type Entry, hostObject, isDevServer, readEntry } from './state'

export { addLoading } from './loading'

/** The HTML pages call this before the main program. If it throws, other scripts still run. */
export function init(
  win: Window,
  packageName: string,
  config?: BuildConfig,
  routeFiles: RouteFiles = {},
  nextFiles: RouteFiles = {},
): void {
  addPolyfills()
  const entry = readEntry(packageName, config)
  if (entry.platform === 'h5') redirectWithoutRoute(packageName)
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
 * Without stored scroll positions, the router throws and catches an error. Its stack trace takes
 * 200 ms on a slow phone, because the browser parses the whole main program again.
 */
function prepareRouterStorage(): void {
  const key = 'vue-router:scroll'
  try {
    if (!window.sessionStorage.getItem(key)) window.sessionStorage.setItem(key, '{}')
  } catch {
    // The storage is blocked or full. The router works without it.
  }
}

interface DebugConsole {
  new (options: { onReady: () => void }): unknown
}

/** The web views of testers contain a debug console. Shows package and version on its button. */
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
