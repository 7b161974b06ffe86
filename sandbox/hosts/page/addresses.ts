/*
 * Redirects media addresses of the phone's files and the company's hosts to the sandbox.
 * `toSandbox` maps a single address; the overrides apply it when scripts set one, and the observer
 * repairs elements and styles that arrive another way.
 */
import { COMPANY_DOMAIN } from '../../../src/core/settings'
import { findFile } from './files'

export function toSandbox(address: string): string {
  if (address.startsWith('zqfile://')) return findFile(address)?.url ?? address
  if (!address.includes(COMPANY_DOMAIN)) return address
  try {
    const url = new URL(address, window.location.href)
    // The domain may occur elsewhere in the text, such as in a query, so the parsed host decides.
    if (!url.hostname.endsWith(COMPANY_DOMAIN)) return address
    // Only the origin changes, so the sandbox must serve the same path.
    return window.location.origin + url.pathname + url.search + url.hash
  } catch {
    return address
  }
}

const isForeign = (text: string) => text.includes('zqfile://') || text.includes(COMPANY_DOMAIN)

const mapStyle = (text: string) =>
  text.replace(
    /url\((["']?)([^"')]+)\1\)/g,
    (_, quote, url) => `url(${quote}${toSandbox(url)}${quote})`,
  )

const sources = ['src', 'poster']

function correct(element: Element): void {
  for (const name of sources) {
    const value = element.getAttribute(name)
    if (value && isForeign(value)) element.setAttribute(name, toSandbox(value))
  }
  const style = element.getAttribute('style')
  if (style && isForeign(style)) element.setAttribute('style', mapStyle(style))
}

/** Pictures and videos in the phone's files or on company servers load from the sandbox instead. */
export function installAddresses(): void {
  for (const type of [HTMLImageElement, HTMLMediaElement, HTMLSourceElement]) {
    const descriptor = Object.getOwnPropertyDescriptor(type.prototype, 'src')
    if (!descriptor?.set) continue
    const { set } = descriptor
    Object.defineProperty(type.prototype, 'src', {
      ...descriptor,
      set(value: string) {
        // The native setter works only with the element as `this`.
        set.call(this, toSandbox(String(value)))
      },
    })
  }
  // The override needs the original method, because calling `this.setAttribute` inside it would
  // never end.
  const setAttribute = Element.prototype.setAttribute
  Element.prototype.setAttribute = function (name, value) {
    const text = String(value)
    setAttribute.call(
      this,
      name,
      sources.includes(name) && isForeign(text) ? toSandbox(text) : text,
    )
  }
  // Elements created from HTML, and pictures in styles, bypass the two overrides above.
  const options = { childList: true, subtree: true, attributes: true, attributeFilter: ['style'] }
  new MutationObserver((changes) => {
    for (const change of changes) {
      // The filter below limits attribute changes to `style`.
      if (change.type === 'attributes') correct(change.target as Element)
      for (const node of change.addedNodes) {
        if (!(node instanceof Element)) continue
        correct(node)
        // A change lists only the top node of an inserted tree, so its descendants must be
        // searched for.
        for (const inner of node.querySelectorAll('[src], [poster], [style]')) correct(inner)
      }
    }
  }).observe(document, options)
}
