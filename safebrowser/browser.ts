import { _App } from './app'
import { listImages } from './images'
import { uris } from './uris'

const app = new _App('Android')
const globals: Record<string, unknown> = {
  ...uris,
  getImages: (minWidth: number) => JSON.stringify(listImages(minWidth)),
  _App,
  App: app,
}

// Keeps the page's own globals, and on a second run also `App`, which may have pending callbacks.
for (const name of Object.keys(globals)) {
  if (Object.prototype.hasOwnProperty.call(window, name)) continue
  Object.defineProperty(window, name, {
    value: globals[name],
    configurable: true,
    writable: true,
  })
}

/**
 * The native side calls this global object. A page may have declared its own with `const App`, and
 * then it isn't `window.App`.
 */
declare const App: Record<string, unknown>

if (App instanceof Object) {
  for (const name of Object.getOwnPropertyNames(_App.prototype)) {
    if (name in App) continue
    const value = app[name as 'share'].bind(app)
    Reflect.defineProperty(App, name, { value, configurable: true, writable: true })
  }
}
