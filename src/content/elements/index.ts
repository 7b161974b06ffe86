import { type App, defineCustomElement } from 'vue'
import { directivesPlugin } from '../../components/directives'
import LazyImage from '../../components/images/LazyImage.vue'
import SvgIcon from '../../components/SvgIcon.vue'
import { i18n } from '../../locales'
import ContentImage from '../media/ContentImage.vue'
import ContentVideo from '../media/ContentVideo.vue'
import ContentEmoji from './ContentEmoji.vue'
import { wakeNearScreen } from './wakeNearScreen'

const elements = {
  'qz-content-img': ContentImage,
  'qz-content-video': ContentVideo,
  'qz-content-emoji': ContentEmoji,
}

/** Each element is an application of its own and has at hand what the page's components have. */
function configureApp(app: App): void {
  app.use(i18n).use(directivesPlugin)
  // At once: a picture that comes later than its element would let the text jump.
  app.component('svg-icon', SvgIcon).component('lazyImage', LazyImage)
}

/** Makes the media in inserted texts come alive, those that are in the page already too. */
export function defineContentElements(): void {
  for (const [name, component] of Object.entries(elements)) {
    if (customElements.get(name)) continue
    // Without a shadow root, so that the page's styles reach them.
    const element = defineCustomElement(component, { shadowRoot: false, configureApp })
    customElements.define(name, name === 'qz-content-img' ? wakeNearScreen(element) : element)
  }
}
