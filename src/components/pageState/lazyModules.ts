// biome-ignore lint/style/noRestrictedImports: a module that fails to load has an error view here.
import { type Component, defineAsyncComponent, h } from 'vue'
import { networkAvailable } from '../../core/state/network'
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
        loader: loader as () => Promise<Component>,
        loadingComponent: ArrivingPage,
        delay: 0,
        errorComponent,
      }),
    ]),
  )
