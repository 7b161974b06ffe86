import { createApp } from 'vue'
import type { ToastOptions } from '../../core/host/slots'
import ToastPopup from './ToastPopup.vue'

let container: HTMLElement | undefined
let toast: InstanceType<typeof ToastPopup> | undefined

export function showToastPopup(options: ToastOptions): void {
  if (!container || !toast) {
    container = document.createElement('div')
    document.body.appendChild(container)
    toast = createApp(ToastPopup).mount(container) as InstanceType<typeof ToastPopup>
  }
  container.className = `qz-toast ${options.position || 'bottom'}`
  container.style.zIndex = String(Date.now())
  toast.show(container, options)
}
