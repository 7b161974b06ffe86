/*
 * Shows the chosen page in a simulated phone that is scaled to the window. `openInPhone` replaces
 * the iframe and remembers the target; `reloadPhone` opens the same target again with the current
 * choices. The page can report back by messages that it was closed or wants to be turned, and the
 * toolbar acts on the page through its `__host` object.
 */
import { addressOf, type Target } from './addresses'
import { chosen } from './choices'
import { bilingual, byId, create, recall, remember } from './dom'

const size = { width: 390, height: 844 }
const bezel = 12
const aside = byId('phone')

/** False on narrow screens: the simulated phone doesn't fit, so pages open in the whole window. */
export const hasPhone = (): boolean => getComputedStyle(aside).display !== 'none'

const device = create('div', { className: 'device' })
const title = create('span', { className: 'title' })
const inTab = create('a', { target: '_blank', rel: 'noopener' }, ...bilingual('新标签 ↗ / New tab'))
let frame: HTMLIFrameElement | undefined
let current = recall<Target>('current', { title: '热榜', package: 'index', path: '/hot' })
let landscape = false

/**
 * Clearing `frame` makes `phonePages` return an empty list, so the back button and the fault form
 * find no page. `current` stays, so "Reload" can bring the page back.
 */
function showEmpty(): void {
  frame = undefined
  title.textContent = ''
  inTab.hidden = true
  const text = create(
    'p',
    {},
    ...bilingual('点左边任何一个页面，它会在这部手机里打开。 / Choose a page on the left.'),
  )
  device.replaceChildren(create('div', { className: 'empty' }, text))
}

function fit(): void {
  const [width, height] = landscape ? [size.height, size.width] : [size.width, size.height]
  // In landscape the column is wider, or the phone's text would be too small to read.
  aside.style.width = landscape ? `min(${size.height + 2 * bezel}px, 60vw)` : ''
  const room = window.innerHeight - 84
  // The smallest ratio wins, and 1 prevents enlarging. In portrait, with 700 px of room and a
  // column of 414 px, the scale is min(1, 700 / 868, 414 / 414), about 0.81. A hidden column has a
  // width of 0, so the phone's own width is used instead.
  const scale = Math.min(
    1,
    room / (height + 2 * bezel),
    (aside.clientWidth || width) / (width + 2 * bezel),
  )
  // The device keeps its full size and is only transformed, so the page inside still lays itself
  // out for 390 × 844.
  device.style.width = `${width}px`
  device.style.height = `${height}px`
  device.style.transform = `scale(${scale})`
  // A transform doesn't change the space an element takes up, so the stage is given the scaled
  // size. This requires the device to be in its stage already.
  const stage = device.parentElement!
  stage.style.width = `${(width + 2 * bezel) * scale}px`
  stage.style.height = `${(height + 2 * bezel) * scale}px`
}

function turn(on: boolean): void {
  landscape = on
  fit()
  // Tells the page about the turn if it has a simulated host; a page without one only sees its new
  // size.
  frame?.contentWindow?.__host?.fire('orientation', { value: on ? 'landscape' : 'portrait' })
}

export function openInPhone(target: Target): void {
  current = target
  remember('current', target)
  const address = addressOf(target)
  // A new frame each time: if only the part after "#" changed, the page would not reload.
  frame = create('iframe', { src: address, title: target.title, allow: 'fullscreen; autoplay' })
  frame.dataset.host = chosen.host
  device.replaceChildren(frame)
  title.textContent = target.title
  inTab.href = address
  inTab.hidden = false
  // A new page starts upright, even if the one before was turned.
  landscape = false
  fit()
}

export function reloadPhone(): void {
  if (hasPhone()) openInPhone(current)
}

/** All pages that are open in the phone, the topmost last. */
export const phonePages = (): Window[] => {
  // Without `__hostPages`, the frame's own window is the only page. Callers rely on the order: the
  // first is the bottom page, the last the one in front.
  const bottom = frame?.contentWindow
  return bottom ? (bottom.__hostPages?.all() ?? [bottom]) : []
}

function pressBack(): void {
  const pages = phonePages()
  pages[pages.length - 1]?.__host?.back()
}

export function showPhone(): void {
  const button = (text: string, label: string, onclick: () => void) =>
    create('button', { type: 'button', title: label, onclick }, ...bilingual(text))
  const tools = create(
    'div',
    { className: 'tools' },
    button('‹ 返回 / Back', '手机的返回键', pressBack),
    button('刷新 / Reload', '重新打开这个页面', reloadPhone),
    button('横屏 / Rotate', '把手机横过来', () => turn(!landscape)),
    title,
    inTab,
  )
  aside.append(tools, create('div', { className: 'stage' }, device))
  window.addEventListener('resize', fit)
  window.addEventListener('message', ({ data, source, origin }) => {
    // Only the frame that is shown now may close or turn the phone; late messages from a replaced
    // frame are ignored.
    if (origin !== window.origin || source !== frame?.contentWindow) return
    if (data?.type === 'sandbox-closed') showEmpty()
    if (data?.type === 'sandbox-turn') turn(data.landscape)
  })
  // The empty phone is drawn first and stays if the window is too narrow, because `reloadPhone`
  // then does nothing.
  showEmpty()
  fit()
  reloadPhone()
}
