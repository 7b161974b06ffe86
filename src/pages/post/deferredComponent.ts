import type { AsyncComponentLoader, Component } from 'vue'
import { afterMount } from '../../core/page/afterMount'
import { lazyComponent } from '../../core/retry/lazyComponent'

const pageStands = new Promise<void>((resolve) => afterMount(resolve))

/** A part of the page that the text does not wait for: its file loads when the page stands. */
export const deferredComponent = <T extends Component>(
  load: AsyncComponentLoader<T>,
  placeholder?: Component,
): T => lazyComponent<T>(() => pageStands.then(load), placeholder)
