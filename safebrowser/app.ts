/*
 * Turns calls from the page into JSON messages for the surrounding app and brings the app's
 * replies back. `request` puts a new id behind the `?` of the URI and stores the callback under
 * it; `send` then picks the bridge that fits `os`. The app answers by calling `nativeCallback`
 * with the same id. Messages about pictures and sharing carry no id, so they get no reply through
 * a callback.
 */
import {
  findThumbnail,
  firstTitle,
  isShown,
  isWide,
  isWideAndLarge,
  lastDescription,
  lastTitle,
  longestDescription,
  metaContents,
} from './article'
import { listImages, openGalleryOnTap } from './images'
import { callAndroid, callIOS, message } from './native'
import { uris } from './uris'
import { drawWatermark, type WatermarkSettings } from './watermark'

interface Reply {
  id: string
}
type Callback = (reply: Reply) => void

/**
 * The product is at least 65536 and below 131072, so its hex form has five digits and starts with
 * 1. Cutting off that 1 keeps leading zeros: 65541 is `10005` and gives `0005`.
 */
const fourDigits = (): string =>
  Math.floor((1 + Math.random()) * 65536)
    .toString(16)
    .slice(1)

function request(
  app: _App,
  uri: string,
  callback?: Callback,
  members?: Record<string, unknown>,
): string {
  // The callback is stored before the caller sends the text, so even a reply that arrives during
  // sending finds it.
  const id = app.guid()
  if (typeof callback === 'function') app.callbacks.set(id, callback)
  return message(`${uri}?${id}`, members)
}

function send(app: _App, text: string): void {
  // Any other value of `os` sends nothing.
  if (app.os === 'iOS') app.callIOS(text)
  else if (app.os === 'Android') app.callAndroid(text)
}

/** The browser app and the page that it shows call each other through these functions. */
export class _App {
  os: string
  callbacks: Map<string, Callback>

  constructor(os: string) {
    this.os = os
    this.callbacks = new Map()
  }

  callIOS(text: string): void {
    callIOS(text)
  }

  callAndroid(text: string): void {
    callAndroid(text)
  }

  nativeCallback(reply: Reply): void {
    const callback = this.callbacks.get(reply.id)
    // Deleting before the call makes a callback run at most once, even if it throws. An unknown
    // id, or one from a request without a callback, is ignored.
    this.callbacks.delete(reply.id)
    callback?.(reply)
  }

  guid(): string {
    // Counts blocks of four digits, which gives groups of 8, 4, 4, 4 and 12 digits.
    const groups = [2, 1, 1, 1, 3]
    return groups.map((size) => Array.from({ length: size }, fourDigits).join('')).join('-')
  }

  /** Does nothing, but older pages still call it. */
  inlcude(_file: string): void {}

  openCamera(callback: Callback): void {
    send(this, request(this, uris.open_camera_uri, callback))
  }

  openAlbum(callback: Callback): void {
    send(this, request(this, uris.open_album_uri, callback))
  }

  getTimeZone(callback: Callback): void {
    send(this, request(this, uris.app_ostrel_zone, callback))
  }

  systemCurrentLang(callback: Callback): void {
    send(this, request(this, uris.app_ostrel_system_lang, callback))
  }

  openSchema(schema: string, callback: Callback): void {
    send(this, request(this, uris.app_ostrel_uri, callback, { data: schema }))
  }

  openShare(
    title: string,
    url: string,
    thumbnail: string,
    description: string,
    callback: Callback,
  ): void {
    const link = { url, title, thumbnail, description }
    // Uses the Android bridge whatever `os` is.
    this.callAndroid(request(this, uris.app_shareurl_uri, callback, link))
  }

  webviewBack(): void {
    send(this, request(this, uris.app_ostrel_webview_back))
  }

  webviewClose(): void {
    send(this, request(this, uris.app_ostrel_webview_close))
  }

  maxSize(): void {
    // Without a filled meta tag this is undefined, which `message` sends as an empty text.
    const data = metaContents('mobile-web-app-capable').find(Boolean)
    send(this, request(this, uris.app_maxBrowser_uri, undefined, { data }))
  }

  clickPicture(_url?: string, _title?: string): void {
    // The arguments have no effect. `listImages` also sets the tap handlers of the pictures that
    // it returns.
    this.callAndroid(message(uris.app_allimgs_uri, { urls: listImages(160) }))
  }

  getPreviewImgs(): void {
    const article = document.getElementById('js_content')
    if (article) openGalleryOnTap(article)
  }

  onCollection(_url: string, title: string): void {
    const page = { content: longestDescription(), netAddr: findThumbnail(isWide), title }
    this.callAndroid(message(uris.app_collection_uri, page))
  }

  share(url: string, title: string): void {
    const image = findThumbnail(isWide)
    const page = { netAddr: url, title, image, content: lastDescription() }
    send(this, message(uris.app_share_uri, page))
  }

  wechatshare(_url?: string): void {
    const image = findThumbnail(isWideAndLarge)
    const page = { image, content: lastDescription(), title: firstTitle() }
    send(this, message(uris.app_wechatshareUrl_uri, page))
  }

  getShareInfo(url: string): void {
    const image = findThumbnail(isShown)
    const page = { image, content: lastDescription(), title: lastTitle(), url }
    send(this, message(uris.app_get_pageinfo_uri, page))
  }

  watermark(...settings: unknown[]): void {
    const [given] = settings
    // Counting the arguments needs the rest parameter: `watermark({ … }, 1)` draws the defaults,
    // just like a text or null.
    const isSet = settings.length === 1 && typeof given === 'object' && given !== null
    drawWatermark(isSet ? (given as WatermarkSettings) : {})
  }
}
