/**
 * Hands messages to the app as JSON text through one of three possible bridges on `window`. They
 * are looked up at each call, so a bridge that appears after this module has loaded is still
 * found.
 */
interface Transports {
  QzJsCallApp?: { doSomeOpenInQzApp?: (message: string) => void }
  oc_QzJsCallApp?: (message: string) => void
  webkit?: {
    messageHandlers?: { QzJsCallApp?: { postMessage?: (message: string) => void } }
  }
}
const transports = window as Transports

const webKitHandler = () => transports.webkit?.messageHandlers?.QzJsCallApp

export const hasAppBridge = (): boolean =>
  [
    transports.oc_QzJsCallApp,
    webKitHandler()?.postMessage,
    transports.QzJsCallApp?.doSomeOpenInQzApp,
  ].some((send) => typeof send === 'function')

export function sendAppMessage(message: object): void {
  const text = JSON.stringify(message)
  const { QzJsCallApp, oc_QzJsCallApp } = transports
  // The first match gets the message. If there is no bridge, it is dropped without an error.
  if (typeof QzJsCallApp?.doSomeOpenInQzApp === 'function') QzJsCallApp.doSomeOpenInQzApp(text)
  else if (typeof oc_QzJsCallApp === 'function') oc_QzJsCallApp(text)
  else webKitHandler()?.postMessage?.(text)
}
