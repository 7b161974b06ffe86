/*
 * Registers the icon and the lazy picture component for the whole app, and declares both for type
 * checks in templates.
 */
import { type App, h } from 'vue'
import { lazyComponent } from '../core/retry/lazyComponent'
import type LazyImage from './images/LazyImage.vue'
import SvgIcon from './SvgIcon.vue'

const PicturePlaceholder = () =>
  h('span', { style: { display: 'inline-block', verticalAlign: 'middle' } })

export function registerGlobalComponents(app: App): void {
  app.component('svg-icon', SvgIcon)
  // Loaded lazily, since users can read a post before its pictures are shown.
  const lazyImage = lazyComponent(() => import('./images/LazyImage.vue'), PicturePlaceholder)
  app.component('lazyImage', lazyImage)
}

/**
 * Types only: without this, templates would not know the props of components registered at run
 * time.
 */
declare module 'vue' {
  interface GlobalComponents {
    SvgIcon: typeof SvgIcon
    LazyImage: typeof LazyImage
  }
}
