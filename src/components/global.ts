import { type App, h } from 'vue'
import { lazyComponent } from '../core/retry/lazyComponent'
import type LazyImage from './images/LazyImage.vue'
import SvgIcon from './SvgIcon.vue'

/** As large as the parent's styles make the picture. */
const PicturePlaceholder = () =>
  h('span', { style: { display: 'inline-block', verticalAlign: 'middle' } })

/** What every application of the pages has at hand without importing it. */
export function registerGlobalComponents(app: App): void {
  app.component('svg-icon', SvgIcon)
  // Posts are read before their pictures come; packages of lists bring it along with the program.
  const lazyImage = lazyComponent(() => import('./images/LazyImage.vue'), PicturePlaceholder)
  app.component('lazyImage', lazyImage)
}

declare module 'vue' {
  interface GlobalComponents {
    SvgIcon: typeof SvgIcon
    LazyImage: typeof LazyImage
  }
}
