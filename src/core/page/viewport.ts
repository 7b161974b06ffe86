/*
 * Keeps the viewport size in shared state and runs the registered callbacks from one window resize
 * listener.
 */
import { viewportHeight, viewportWidth } from '../state/display'
import { stopOnUnmount } from '../state/stopOnUnmount'

function updateViewportSize(): void {
  viewportWidth.value = document.documentElement.clientWidth
  viewportHeight.value = document.documentElement.clientHeight
}

/**
 * The size update stays first, so that callbacks added later read the new width and height.
 */
const resizeCallbacks: (() => void)[] = [updateViewportSize]

export function onWindowResize(run: () => void): () => void {
  if (typeof run !== 'function') return () => {}
  resizeCallbacks.push(run)
  return stopOnUnmount(() => {
    const place = resizeCallbacks.indexOf(run)
    if (place >= 0) resizeCallbacks.splice(place, 1)
  })
}

let listening = false

export function initResizeListener(): void {
  if (listening) return
  listening = true
  window.addEventListener('resize', () => {
    // Loops over a copy: a callback that removes itself would otherwise make the loop skip its
    // successor.
    for (const run of [...resizeCallbacks]) run()
  })
}
