/*
 * Turns a place in the list into the address that opens it, with the currently chosen host,
 * colours and text size. Placeholders such as `{post}` in a path are filled with sample ids on the
 * way.
 */
import { chosen } from './choices'
import { samples } from './samples'

export interface Target {
  title: string
  package: string
  path: string
  user?: string
}

function encodeId(name: string, id: string): string {
  // A complete URL: the page `/guest` only accepts links with the community's own origin.
  if (name === 'postLink') return encodeURIComponent(window.location.origin + id)
  // For an attachment, the URL contains a record with its name, encoded in Base64.
  if (name !== 'attachment') return encodeURIComponent(id)
  // The name is percent-encoded first because `btoa` throws on characters beyond Latin-1, such as
  // the Chinese ones here.
  const record = { attachId: id, attachName: encodeURIComponent('附件.pdf'), watermark: 0 }
  return encodeURIComponent(btoa(JSON.stringify(record)))
}

/**
 * `/index?uuid={post}` becomes `/index?uuid=1001`. A name without a sample id is replaced by an
 * empty text.
 */
export const fillPath = (path: string): string =>
  path.replace(/\{(\w+)\}/g, (_, name) => encodeId(name, samples.ids[name] ?? ''))

export function addressOf({ package: packageName, path }: Target): string {
  if (!packageName) return path
  const { dark, font } = chosen
  const isOlder = chosen.host === 'legacy-app'
  const hasOlderPage =
    packageName === 'detail' ||
    /^\/(hot|user|setting\?module=(personal|party|sdk|permissions))\b/.test(path)
  // The old app has pages of its own only for some paths. For the others it changes to "app-web",
  // which selects `new.html` instead of `index.html`.
  const host = isOlder && !hasOlderPage ? 'app-web' : chosen.host
  const files: Record<string, string> = { browser: 'new', 'app-web': 'new', 'legacy-app': 'index' }
  const file = `${files[host] ?? 'pexa'}.html`
  const mode = dark === '1' ? `${path.includes('?') ? '&' : '?'}darkmode=1` : ''
  const options = new URLSearchParams({ host, dark, font })
  // For the package "detail", the path `/index?uuid=1001`, the old app and dark mode, this gives
  // `/h5/detail/index.html?host=legacy-app&dark=1&font=1#/index?uuid=1001&darkmode=1`.
  return `/h5/${packageName}/${file}?${options}#${fillPath(path)}${mode}`
}

export function englishAddress(path: string): string {
  const { protocol, port } = window.location
  return `${protocol}//people-en-x.localhost${port && `:${port}`}/h5/index/new.html?host=browser#${path}`
}
