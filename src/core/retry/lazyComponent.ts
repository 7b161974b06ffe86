// biome-ignore lint/style/noRestrictedImports: this is the wrapper that retries.
import { type AsyncComponentLoader, type Component, defineAsyncComponent } from 'vue'
import { retryUntilLoaded } from './retryUntilLoaded'

/** `placeholder` gets the same props and keeps the component's space free while it loads. */
export const lazyComponent = <T extends Component>(
  load: AsyncComponentLoader<T>,
  placeholder?: Component,
): T =>
  defineAsyncComponent<T>({
    loader: () => retryUntilLoaded(load as () => Promise<T>),
    loadingComponent: placeholder,
    delay: 0,
  })
