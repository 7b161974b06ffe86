import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'
import { afterMount } from '../../core/page/afterMount'

const pageStands = new Promise<void>((resolve) => afterMount(resolve))

/** A part of the page that the text does not wait for: its file loads when the page stands. */
export const later = <T extends Component>(load: AsyncComponentLoader<T>): T =>
  defineAsyncComponent<T>(() => pageStands.then(load))
