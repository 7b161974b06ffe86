import { _App } from './app'
import { listImages } from './images'
import { uris } from './uris'

const own = new _App('Android')
const globals: Record<string, unknown> = {
  ...uris,
  getImages: (minWidth: number) => JSON.stringify(listImages(minWidth)),
  _App,
  App: own,
}

// The page is somebody else's: what it calls by these names stays its own, and it may take a name
// later. So a second run of this script changes nothing either, and waiting callbacks live on.
for (const name of Object.keys(globals)) {
  if (Object.prototype.hasOwnProperty.call(window, name)) continue
  Object.defineProperty(window, name, {
    value: globals[name],
    configurable: true,
    writable: true,
  })
}

/** What the native side finds under this name, also where a page's script declares it for itself. */
declare const App: Record<string, unknown>

// A page's own `App` lacks what the secure browser calls, and gets that from ours.
if (App instanceof Object) {
  for (const name of Object.getOwnPropertyNames(_App.prototype)) {
    if (name in App) continue
    const value = own[name as 'share'].bind(own)
    Reflect.defineProperty(App, name, { value, configurable: true, writable: true })
  }
}
