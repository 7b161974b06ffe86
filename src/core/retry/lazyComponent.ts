// biome-ignore lint/style/noRestrictedImports: this is the wrapper that retries.
import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'
import { retryUntilLoaded } from './retryUntilLoaded'

/**
 * A component in a file of its own, which is requested until it has loaded. `placeholder` receives the
 * same properties and keeps the space free until then, so that nothing below it jumps.
 */
export const lazyComponent = <T extends Component>(
  load: AsyncComponentLoader<T>,
  placeholder?: Component,
): T =>
  defineAsyncComponent<T>({
    loader: () => retryUntilLoaded(load as () => Promise<T>),
    loadingComponent: placeholder,
    delay: 0,
  })
