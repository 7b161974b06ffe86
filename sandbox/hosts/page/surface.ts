/*
 * Draws the simulated phone's bars, toasts and loading notice above the page, and asks the
 * surrounding window to turn the phone. Everything visible goes through `draw`, which appends to
 * one shadow root that the first call creates. Toasts remove themselves after a delay, while the
 * single loading notice stays until it is hidden or replaced.
 */
import { root } from './calls'
import { hasRuntime, phoneFrame } from './options'

export const statusBarHeight = 28
export const homeBarHeight = 20

let shadow: ShadowRoot | undefined

const style = `
:host { position: fixed; top: 0; left: 0; width: 100%; height: 100%; z-index: 2147483600; pointer-events: none; font: 14px/1.4 system-ui, sans-serif; color: #1c1c1e }
:host(.dark) { color: #f2f2f2 }
.status { position: absolute; top: 0; left: 0; right: 0; height: ${statusBarHeight}px; padding: 0 20px; display: flex; align-items: center; justify-content: space-between; font-size: 13px; font-weight: 600 }
.home { position: absolute; left: 50%; bottom: 7px; width: 120px; height: 4px; margin-left: -60px; border-radius: 2px; background: currentColor; opacity: .5 }
.toast { position: absolute; left: 50%; top: 45%; transform: translate(-50%, -50%); max-width: 70%; padding: 10px 16px; border-radius: 8px; background: rgba(0, 0, 0, .76); color: #fff }
`

/** The simulated phone draws in a shadow root, so that its styles and the page's don't mix. */
function surface(): ShadowRoot {
  if (shadow) return shadow
  const element = document.createElement('sandbox-host')
  shadow = element.attachShadow({ mode: 'open' })
  const css = document.createElement('style')
  css.textContent = style
  shadow.append(css)
  document.documentElement.append(element)
  // The page's styles and classes don't reach into the shadow root, so its `dark-mode` class is
  // mirrored on the host element, where `:host(.dark)` matches it.
  const followMode = () =>
    element.classList.toggle('dark', document.documentElement.classList.contains('dark-mode'))
  // The observer reports only later changes, so the current mode has to be applied once here.
  followMode()
  new MutationObserver(followMode).observe(document.documentElement, { attributeFilter: ['class'] })
  return shadow
}

function draw(className: string, text = ''): HTMLElement {
  const element = document.createElement('div')
  element.className = className
  element.textContent = text
  surface().append(element)
  return element
}

export function showToast(text: string, duration = 1500): void {
  const toast = draw('toast', text)
  setTimeout(() => toast.remove(), duration)
}

let loading: HTMLElement | undefined
export function hideLoading(): void {
  loading?.remove()
  loading = undefined
}
export function showLoading(): void {
  // Without this, a second call would overwrite the reference and the first notice could no longer
  // be removed.
  hideLoading()
  loading = draw('toast', '加载中…')
}

export function drawPhoneBars(): void {
  if (!hasRuntime) return
  const bar = draw('status')
  const time = document.createElement('span')
  // The string starts like "09:41:07", so this keeps "09:41". It is set once and doesn't advance.
  time.textContent = new Date().toTimeString().slice(0, 5)
  const signs = document.createElement('span')
  signs.textContent = '5G  88%'
  bar.append(time, signs)
  draw('home')
}

/** Only works if the sandbox's home page shows the phone in a frame, which it then turns. */
export function turnPhone(landscape: boolean): void {
  // A top-level window is its own parent, so then there is nothing around it to notify.
  if (root.parent !== root && (phoneFrame || root !== window)) {
    root.parent.postMessage({ type: 'sandbox-turn', landscape }, window.origin)
  }
}
