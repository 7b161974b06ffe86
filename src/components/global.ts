import type { App } from 'vue'
import { lateComponent } from '../core/page/loadAgain'
import type LazyImage from './images/LazyImage.vue'
import SvgIcon from './SvgIcon.vue'

/** What every application of the pages has at hand without importing it. */
export function registerGlobalComponents(app: App): void {
  app.component('svg-icon', SvgIcon)
  // Posts are read before their pictures come; packages of lists bring it along with the program.
  const lazyImage = lateComponent(() => import('./images/LazyImage.vue'))
  app.component('lazyImage', lazyImage)
}

declare module 'vue' {
  interface GlobalComponents {
    SvgIcon: typeof SvgIcon
    LazyImage: typeof LazyImage
  }
}
