// biome-ignore lint/style/noRestrictedImports: this is the wrapper that retries.
import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'
import { retryUntilLoaded } from './retryUntilLoaded'

/**
 * A component that loads when it is first rendered, with retries until that succeeds. Meanwhile
 * `placeholder`, which gets the same props, keeps its space free.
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
