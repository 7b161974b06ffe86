/*
 * Chooses the pictures that belong to a page's content and reports taps on them to the native
 * side. `listImages` filters by size and surroundings and makes a tap send one address;
 * `openGalleryOnTap` takes the pictures of an article and makes a tap send the whole list. Both
 * set `onclick` through `onTap`, so the later call decides what a tap does.
 */
import { callAndroid, message } from './native'
import { uris } from './uris'

interface ImageListEntry {
  url: string
  width: string
  /** The native side expects this spelling. */
  hight: string
}

/**
 * Remembers the handlers set here. Otherwise, a second `listImages` would take its own pictures
 * for clickable ones and leave them out.
 */
const ownHandlers = new WeakSet<object>()

function onTap(image: HTMLImageElement, report: () => void): void {
  ownHandlers.add(report)
  image.onclick = report
}

export const pageImages = (place: Document | Element = document): HTMLImageElement[] =>
  Array.from(place.getElementsByTagName('img'))

const hasClass = (element: Element, text: string): boolean =>
  (element.getAttribute('class') ?? '').includes(text)

const isLink = (element: Element | null): boolean => Boolean(element?.matches('a, span[data-link]'))

function isDecoration(image: HTMLImageElement): boolean {
  if (
    image.closest('a') ||
    isLink(image.nextElementSibling) ||
    isLink(image.previousElementSibling)
  )
    return true
  // An `onclick` attribute in the HTML sets this property too, but handlers from
  // `addEventListener` don't show up here.
  if (image.onclick && !ownHandlers.has(image.onclick)) return true
  // The address must end this way: `/our-logo.png` matches, `/logo.png?v=2` doesn't.
  if (/(logo|background)\.(png|jpg)$/.test(image.src)) return true
  if (image.hasAttribute('usemap') || hasClass(image, 'sharePic hide')) return true

  const parent = image.parentElement
  if (!parent) return false
  const style = parent.getAttribute('style') ?? ''
  const above = parent.parentElement
  return Boolean(
    parent.onclick ||
      Array.from(parent.children).some((child) => child.matches('video')) ||
      style.includes('display:none') ||
      style.includes('position: absolute') ||
      hasClass(parent, 'cloud_list') ||
      hasClass(parent, 'quan_list') ||
      above?.matches('footer') ||
      above?.parentElement?.matches('footer'),
  )
}

function hasContentSize({ width, height }: HTMLImageElement, minWidth: number): boolean {
  // Neither side may be more than twice the other: 300 × 200 passes, 400 × 150 doesn't.
  return width > minWidth && height > 120 && width <= 2 * height && height <= 2 * width
}

/** Returns the pictures of the content, and reports later taps on them to the native side. */
export function listImages(minWidth: number): ImageListEntry[] {
  const listed = pageImages().filter(
    (image) => hasContentSize(image, minWidth) && !isDecoration(image),
  )
  return listed.map((image) => {
    onTap(image, () => callAndroid(message(uris.app_nimbobrowser_imgclick, { image: image.src })))
    return {
      url: image.getAttribute('data-ks-lazyload') ?? image.src,
      width: String(image.width),
      hight: String(image.height),
    }
  })
}

export function openGalleryOnTap(article: Element): void {
  const images = pageImages(article).filter((image) => image.src.includes('http'))
  const list = images.map((image) => image.src)
  for (const image of images) {
    onTap(image, () => {
      // Reads the address again, as it may have changed since `list` was made.
      const current = image.src
      if (!current.includes('http')) return
      callAndroid(message(uris.app_nimbobrowser_imgclick, { current, list }))
    })
  }
}
