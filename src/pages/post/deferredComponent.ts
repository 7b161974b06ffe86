import type { AsyncComponentLoader, Component } from 'vue'
import { afterMount } from '../../core/page/afterMount'
import { lazyComponent } from '../../core/retry/lazyComponent'

const pageMounted = new Promise<void>((resolve) => afterMount(resolve))

/** The component loads after the page is mounted, so that the text of the post is shown first. */
export const deferredComponent = <T extends Component>(
  load: AsyncComponentLoader<T>,
  placeholder?: Component,
): T => lazyComponent<T>(() => pageMounted.then(load), placeholder)
