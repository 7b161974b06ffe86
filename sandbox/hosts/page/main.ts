/*
 * Turns the page into a simulated host as soon as the module is loaded. `install` first patches
 * browser objects such as the history and the session storage, then puts the bridge objects that
 * belong to `kind` on `window`. Last it publishes `window.__host`, through which other pages and
 * the sandbox's controls can reach this one. `covered` links two of the parts: `setCovered`
 * changes it, and the patched visibility getters read it.
 */
import { installAddresses } from './addresses'
import { createAppBridge, pressBack, sendBusMessage } from './appBridge'
import { fire } from './events'
import { chooseNext } from './files'
import { installOlderBridge, pressOlderBack } from './olderBridge'
import { forgetStoredOptions, hasRuntime, isLegacyApp, kind } from './options'
import { closeThisPage, installHistory, installTopWindow } from './pages'
import { createRuntime } from './runtime'
import { installSessionStorage } from './sessionStorage'
import { installDeployment, storeAddressSettings } from './settings'
import { storage } from './storage'
import { drawPhoneBars } from './surface'
import { installTouch } from './touch'
import { installUserAgent } from './userAgent'
import { messengerWebView } from './webView'

let covered = false

function installVisibility(): void {
  const descriptor = Object.getOwnPropertyDescriptor(Document.prototype, 'hidden')
  // The getter comes from the prototype because the property defined below on `document` itself
  // hides it. Reading `document.hidden` here would call this function again without end.
  const isHidden = () => covered || descriptor?.get?.call(document) === true
  Object.defineProperty(document, 'hidden', { configurable: true, get: isHidden })
  Object.defineProperty(document, 'visibilityState', {
    configurable: true,
    get: () => (isHidden() ? 'hidden' : 'visible'),
  })
}

function setCovered(value: boolean): void {
  // Without this check, listeners would get an event although the visibility hasn't changed.
  if (covered === value) return
  covered = value
  document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
}

/** The phone's back key. Messenger pages handle it themselves if their listener returns false. */
function back(): void {
  // Kinds without a bridge use `history.back`, which `installHistory` may have replaced. For the
  // messenger, one `false` among the listeners' results keeps the page open. An empty list passes
  // `every`, so the page closes.
  if (kind === 'app') pressBack()
  else if (isLegacyApp) pressOlderBack()
  else if (kind !== 'messenger') history.back()
  else if (fire('back').every((free) => free !== false)) closeThisPage()
}

function followNetwork(): void {
  const report = () =>
    fire('netStatusChange', navigator.onLine ? { ip: '10.0.0.7', type: 'wifi' } : { type: 'none' })
  window.addEventListener('online', report)
  window.addEventListener('offline', report)
}

function install(): void {
  installUserAgent()
  installTopWindow()
  installHistory()
  installSessionStorage()
  installDeployment()
  storeAddressSettings()
  // Must come after `storeAddressSettings`, because it deletes the options that are read there.
  forgetStoredOptions()
  installAddresses()
  if (kind !== 'pc') installTouch()
  if (isLegacyApp) {
    installVisibility()
    installOlderBridge()
  }
  if (hasRuntime) {
    // `isLegacyApp` and `hasRuntime` are never both true, so the getters are installed once at
    // most.
    installVisibility()
    followNetwork()
    Object.assign(window, { ZQ: createRuntime() })
    if (kind === 'app') Object.assign(window, { ZQEXT: createAppBridge() })
  }
  if (kind === 'messenger-web') Object.assign(window, { velmora: messengerWebView })
  window.__host = {
    kind,
    storage,
    fire: (type, value) => void fire(type, value),
    bus: sendBusMessage,
    back,
    pick: (...names) => chooseNext(names),
    setCovered,
  }
  drawPhoneBars()
}

install()
