import { _App } from './app'
import { listImages } from './images'
import { uris } from './uris'

const globals: Record<string, unknown> = {
  ...uris,
  getImages: (minWidth: number) => JSON.stringify(listImages(minWidth)),
  _App,
  App: new _App('Android'),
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
