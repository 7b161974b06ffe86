// biome-ignore lint/style/noRestrictedImports: a module that does not come has an error view here.
import { type Component, defineAsyncComponent, h } from 'vue'
import { retryUntilLoaded } from '../../core/retry/retryUntilLoaded'
import { networkAvailable } from '../../core/state/network'
import { LOADING_TIMEOUT } from '../loadingTimes'
import ArrivingPage from './ArrivingPage.vue'
import ErrorView from './ErrorView.vue'

type Loader = () => Promise<{ default: unknown }>

const errorComponent = () =>
  h(ErrorView, { permission: networkAvailable.value ? 'timeout' : 'netWorkError' })

/** The modules of a page by the names that addresses give them; each loads when it is opened. */
export const lazyModules = (loaders: Record<string, Loader>): Map<unknown, Component> =>
  new Map(
    Object.entries(loaders).map(([name, loader]) => [
      name,
      defineAsyncComponent({
        loader: () => retryUntilLoaded(loader as () => Promise<Component>),
        loadingComponent: ArrivingPage,
        delay: 0,
        errorComponent,
        // It goes as soon as the module comes after all.
        timeout: LOADING_TIMEOUT,
      }),
    ]),
  )
