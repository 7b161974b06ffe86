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
  const own = Object.getOwnPropertyDescriptor(Document.prototype, 'hidden')
  const isHidden = () => covered || own?.get?.call(document) === true
  Object.defineProperty(document, 'hidden', { configurable: true, get: isHidden })
  Object.defineProperty(document, 'visibilityState', {
    configurable: true,
    get: () => (isHidden() ? 'hidden' : 'visible'),
  })
}

function setCovered(value: boolean): void {
  if (covered === value) return
  covered = value
  document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
}

/** In the messenger the page says whether it leaves the key to the host. */
function back(): void {
  if (kind === 'app') pressBack()
  else if (isLegacyApp) pressOlderBack()
  else if (kind !== 'messenger') history.back()
  else if (fire('back').every((free) => free !== false)) closeThisPage()
}

/** As a phone reports that it lost or found its network. */
function followNetwork(): void {
  const tell = () =>
    fire('netStatusChange', navigator.onLine ? { ip: '10.0.0.7', type: 'wifi' } : { type: 'none' })
  window.addEventListener('online', tell)
  window.addEventListener('offline', tell)
}

function install(): void {
  installUserAgent()
  installTopWindow()
  installHistory()
  installSessionStorage()
  installDeployment()
  storeAddressSettings()
  forgetStoredOptions()
  installAddresses()
  if (kind !== 'pc') installTouch()
  if (isLegacyApp) {
    installVisibility()
    installOlderBridge()
  }
  if (hasRuntime) {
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
