/*
 * Shows messages through a single Vue application, which the first call creates and later calls
 * reuse. A new message therefore takes the place of the old one.
 */
import { createApp } from 'vue'
import type { ToastOptions } from '../../core/host/slots'
import ToastPopup from './ToastPopup.vue'

let container: HTMLElement | undefined
let toast: InstanceType<typeof ToastPopup> | undefined

export function showToastPopup(options: ToastOptions): void {
  if (!container || !toast) {
    container = document.createElement('div')
    toast = createApp(ToastPopup).mount(container) as InstanceType<typeof ToastPopup>
  }
  // In the browser's full screen, only the full-screen element is visible.
  const parent = document.fullscreenElement ?? document.body
  // The parent differs from last time if full screen has begun or ended since.
  if (container.parentNode !== parent) parent.appendChild(container)
  container.className = `qz-toast ${options.position || 'bottom'}`
  // Far above the values that `mountComponent` counts up from 3000.
  container.style.zIndex = String(Date.now())
  toast.show(container, options)
}
