// biome-ignore lint/style/noRestrictedImports: a module that fails to load has an error view here.
import { type Component, defineAsyncComponent, h } from 'vue'
import { retryUntilLoaded } from '../../core/retry/retryUntilLoaded'
import { networkAvailable } from '../../core/state/network'
import { LOADING_TIMEOUT } from '../loadingTimes'
import ErrorView from './ErrorView.vue'
import PageFilesLoading from './PageFilesLoading.vue'

type Loader = () => Promise<{ default: unknown }>

const errorComponent = () =>
  h(ErrorView, { permission: networkAvailable.value ? 'timeout' : 'netWorkError' })

export const lazyModules = (loaders: Record<string, Loader>): Map<unknown, Component> =>
  new Map(
    Object.entries(loaders).map(([name, loader]) => [
      name,
      defineAsyncComponent({
        loader: () => retryUntilLoaded(loader as () => Promise<Component>),
        loadingComponent: PageFilesLoading,
        delay: 0,
        errorComponent,
        // The error view disappears if the module still loads later.
        timeout: LOADING_TIMEOUT,
      }),
    ]),
  )
