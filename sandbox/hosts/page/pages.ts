import { toSandbox } from './addresses'
import { root } from './calls'
import { inApp, kind, phoneFrame } from './options'
import { isDark } from './settings'
import type { HostKind } from './types'

interface PageRequest {
  address: string
  kind: HostKind
  /** Shows a title bar with a close button, for pages that have none. */
  title?: string
  replace?: boolean
  /** JSON data that the placeholder of a native page displays. It may be too long for the URL. */
  asked?: string
}

/** All open pages. The first one manages them, and shows the others above itself in frames. */
export interface PageStack {
  open(request: PageRequest): void
  close(page: Window): void
  all(): Window[]
}

interface Layer {
  element: HTMLElement
  frame: HTMLIFrameElement
}

const barHeight = 44

function titleBar(title: string, close: () => void): HTMLElement {
  const bar = document.createElement('div')
  bar.style.cssText = `position:absolute;top:0;left:0;right:0;height:${barHeight}px;display:flex;align-items:center;background:#f7f7f9;color:#222;font:500 16px/1 system-ui,sans-serif;border-bottom:1px solid #e6e6ea`
  const button = document.createElement('button')
  button.type = 'button'
  button.textContent = '✕'
  button.setAttribute('aria-label', '关闭')
  button.style.cssText = `width:48px;height:${barHeight}px;border:0;background:none;font-size:18px;color:inherit`
  button.onclick = close
  const text = document.createElement('span')
  text.textContent = title
  text.style.cssText =
    'flex:1;margin-right:48px;text-align:center;overflow:hidden;white-space:nowrap;text-overflow:ellipsis'
  bar.append(button, text)
  return bar
}

function createStack(): PageStack {
  const layers: Layer[] = []
  const last = () => layers[layers.length - 1]
  const top = () => last()?.frame.contentWindow ?? window

  function remove(layer: Layer): void {
    layers.splice(layers.indexOf(layer), 1)
    layer.element.remove()
  }

  function closeLayer(layer: Layer): void {
    const wasTop = layer === last()
    remove(layer)
    if (wasTop) top().__host?.setCovered(false)
  }

  function open({ address, kind: pageKind, title, replace, asked }: PageRequest): void {
    const replaced = replace ? last() : undefined
    if (replace && !replaced) {
      const { pathname, search } = new URL(address, window.location.href)
      const isSameFile = pathname + search === window.location.pathname + window.location.search
      window.location.replace(address)
      // The browser doesn't load a page again if only the hash changes.
      if (isSameFile) window.location.reload()
      return
    }
    const opener = top()
    const element = document.createElement('div')
    element.style.cssText =
      'position:fixed;top:0;left:0;width:100%;height:100%;overflow:hidden;z-index:2147483000'
    const frame = document.createElement('iframe')
    frame.dataset.host = pageKind
    frame.dataset.hostPage = String(layers.length + 1)
    if (asked) frame.dataset.asked = asked
    frame.allow = 'fullscreen; autoplay; clipboard-write'
    const offset = title === undefined ? 0 : barHeight
    frame.style.cssText = `position:absolute;top:${offset}px;left:0;width:100%;height:calc(100% - ${offset}px);border:0;background:${isDark() ? '#1a1a1a' : '#fff'}`
    frame.src = address
    const layer = { element, frame }
    element.append(frame)
    if (title !== undefined) element.append(titleBar(title, () => closeLayer(layer)))
    document.documentElement.append(element)
    layers.push(layer)
    // Animates the frame, not the layer: phones zoom out if the layer is beyond the screen's edge.
    frame.animate?.([{ transform: 'translateX(100%)' }, { transform: 'none' }], {
      duration: 180,
      easing: 'ease-out',
    })
    frame.focus()
    if (replaced) remove(replaced)
    else opener.__host?.setCovered(true)
  }

  function close(page: Window): void {
    const layer = layers.find(({ frame }) => frame.contentWindow === page)
    if (layer) closeLayer(layer)
    else if (phoneFrame) window.parent.postMessage({ type: 'sandbox-closed' }, window.origin)
    else window.location.replace('/sandbox/hosts/sheet?name=closed')
  }

  return {
    open,
    close,
    all: () => [window, ...layers.map(({ frame }) => frame.contentWindow!)],
  }
}

const stack = (window.__hostPages = root === window ? createStack() : root.__hostPages!)

const webView: HostKind = inApp ? 'app-web' : 'messenger-web'

export function openPackagePage(packageName: string, path: string, replace = false): void {
  const route = path.startsWith('/') ? path : `/${path.replace(/^#?\/?/, '')}`
  const dark = isDark() && !/[?&]darkmode=/.test(route)
  const query = dark ? `${route.includes('?') ? '&' : '?'}darkmode=1` : ''
  const address = `/h5/${packageName}/pexa.html?host=${kind}#${route}${query}`
  stack.open({ address, kind, replace })
}

/** Opens a placeholder for a native page of the app, which displays the data passed to it. */
export function openPlaceholder(name: string, data?: unknown): void {
  const address = `/sandbox/hosts/sheet?${new URLSearchParams({ name })}`
  stack.open({ address, kind: webView, asked: JSON.stringify(data) })
}

/** Pages for the old app draw their own title bar. Other URLs open as web pages, with a bar. */
export function openOlderPage(address: string): void {
  const url = new URL(toSandbox(address), window.location.href)
  const isOlder = /^\/h5\/\w+\/(index\.html)?$/.test(url.pathname)
  if (!isOlder || url.origin !== window.location.origin) {
    openAddress(address)
    return
  }
  url.searchParams.set('host', kind)
  stack.open({ address: url.href, kind })
}

export function openAddress(address: string, title = '', replace = false): void {
  const url = new URL(toSandbox(address), window.location.href)
  if (url.origin === window.location.origin) {
    url.searchParams.set('host', webView)
    stack.open({ address: url.href, kind: webView, title, replace })
  } else openPlaceholder('web', { address })
}

let beforeClose = () => {}
export function onClose(work: () => void): void {
  beforeClose = work
}

/** Closes the page asynchronously, so that the caller still gets a response. */
export function closeThisPage(): void {
  setTimeout(() => {
    beforeClose()
    stack.close(window)
  })
}

export const allPages = (): Window[] => stack.all()

/**
 * Makes `history.back` close the page at its first history entry. Otherwise the browser could go
 * back in the page around the simulated phone.
 */
export function installHistory(): void {
  if (!phoneFrame) return
  const back = history.back.bind(history)
  history.back = () => {
    const { navigation } = window as { navigation?: { canGoBack: boolean } }
    if (navigation && !navigation.canGoBack) closeThisPage()
    else back()
  }
}

/** Hides the frame from the page: in a frame, the client assumes that the PC site embeds it. */
export function installTopWindow(): void {
  if (!phoneFrame) return
  const outermost = window.top
  Object.defineProperty(window, 'self', { configurable: true, get: () => outermost })
}
