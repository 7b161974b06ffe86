/*
 * Loads a picture into the page's hidden image and shows a copy of it in an overlay that can be
 * zoomed and moved. Until the first picture has loaded there is no overlay, and double clicks and
 * resizes change nothing.
 */
import { handleDoubleClick, watchDoubleClick, watchGestures } from './gestures'
import { record } from './picture'

let overlay: HTMLElement | undefined
let rebuildTimer: number | undefined

const pageImage = () => document.getElementById('image') as HTMLImageElement

/**
 * Never enlarges: 1600 × 900 in a window of 800 × 600 gives 0.5, while 400 × 300 keeps 1.
 */
const adaptScale = (width: number, height: number): number =>
  Math.min(1, window.innerWidth / width, window.innerHeight / height)

/** Shows a copy of the page's picture, centred and reduced to fit the window. */
function open(image: HTMLImageElement): void {
  // Cleared before cloning, because the copy takes over inline styles and would be transparent
  // when the overlay is rebuilt.
  image.style.opacity = ''
  const copy = image.cloneNode(true) as HTMLImageElement
  copy.removeAttribute('id')
  copy.draggable = false
  image.style.opacity = '0'

  overlay?.remove()
  overlay = document.createElement('div')
  overlay.className = 'modal'
  overlay.appendChild(copy)
  document.body.appendChild(overlay)
  watchGestures(overlay)

  const fit = adaptScale(image.offsetWidth, image.offsetHeight)
  const [width, height] = [image.offsetWidth * fit, image.offsetHeight * fit]
  copy.style.width = `${width}px`
  record(copy, (window.innerWidth - width) / 2, (window.innerHeight - height) / 2)
}

export function showImage(link: string, done: (isLoaded: boolean) => void): void {
  const image = pageImage()
  document.getElementById('iframe')!.style.display = 'none'
  // The original needs a layout, because the copy gets its size from it. It stays invisible.
  const { style } = document.getElementById('container')!
  style.display = 'flex'
  style.visibility = 'hidden'
  image.onload = () => {
    open(image)
    done(true)
  }
  image.onerror = () => done(false)
  image.src = link
}

// Registered once for the window, whereas the gesture listeners belong to an overlay and are added
// again with each new one.
watchDoubleClick((event) => {
  if (overlay) handleDoubleClick(event)
})

window.addEventListener('resize', () => {
  console.log(`窗口宽度: ${window.innerWidth}, 窗口高度: ${window.innerHeight}`)
  clearTimeout(rebuildTimer)
  // Rebuilds only after 200 ms without another resize, which also resets zoom and position.
  rebuildTimer = window.setTimeout(() => {
    if (overlay) open(pageImage())
  }, 200)
})
