/*
 * Puts a component into a new container element, as a Vue application of its own, and returns the
 * handles to it. Calls share nothing here but the z-index counter. `remove` waits for what is left
 * of `minTime`, then `close` unmounts the application and takes the container out of the document.
 */
import { type App, type Component, type ComponentPublicInstance, createApp, h } from 'vue'
import { i18n } from '../../locales'
import { reportErrors } from '../reportErrors'
import SvgIcon from '../SvgIcon.vue'

export interface MountOptions {
  component: Component
  props?: Record<string, unknown>
  className?: string
  appendFn?: (container: HTMLElement) => void
  /** Minimum time in milliseconds before the overlay closes, so that it does not flash. */
  minTime?: number
  components?: Record<string, Component>
}

export interface MountedOverlay {
  parentNode: HTMLElement
  aaa: ComponentPublicInstance
  remove: () => void
  instance: App
}

/**
 * Counted up before use, so the first overlay gets 3001 and a later one lies above it.
 */
let overlayZIndexCounter = 3000

/** Opens an overlay as a separate Vue application. Its prop `removeNode` lets it close itself. */
export function mountComponent({
  component,
  props = {},
  className = 'zeffora-custo-component',
  appendFn = (container) => document.body.appendChild(container),
  minTime = 0,
  components = {},
}: MountOptions): MountedOverlay {
  const container = document.createElement('div')
  container.className = className
  container.style.position = 'relative'
  container.style.zIndex = String(++overlayZIndexCounter)

  const mountedAt = performance.now()
  let closed = false
  const close = () => {
    // Several calls of `remove` may each have set a timer. Only the first one to get here may
    // unmount.
    if (closed) return
    closed = true
    instance.unmount()
    container.remove()
  }
  const remove = () => {
    // With a `minTime` of 1500 and a call after 200 ms, 1300 ms are left.
    const rest = minTime - (performance.now() - mountedAt)
    if (rest > 0) window.setTimeout(close, rest)
    else close()
  }

  // `removeNode` comes last, so it wins over an entry of that name in `props`.
  const instance = createApp({ render: () => h(component, { ...props, removeNode: remove }) })
  reportErrors(instance)
  instance.use(i18n)
  instance.component('svg-icon', SvgIcon)
  for (const [name, extra] of Object.entries(components)) instance.component(name, extra)

  appendFn(container)
  return { parentNode: container, aaa: instance.mount(container), remove, instance }
}
