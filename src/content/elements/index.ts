import { type App, defineCustomElement } from 'vue'
import { directivesPlugin } from '../../components/directives'
import LazyImage from '../../components/images/LazyImage.vue'
import { reportErrors } from '../../components/reportErrors'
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

/** Vue runs each element as a separate app, which needs the page's plugins and components too. */
function configureApp(app: App): void {
  reportErrors(app)
  app.use(i18n).use(directivesPlugin)
  // Imported at once, not on demand: a picture rendered later than its element would move the text.
  app.component('svg-icon', SvgIcon).component('lazyImage', LazyImage)
}

export function defineContentElements(): void {
  for (const [name, component] of Object.entries(elements)) {
    if (customElements.get(name)) continue
    const element = defineCustomElement(component, { shadowRoot: false, configureApp })
    customElements.define(name, name === 'qz-content-img' ? wakeNearScreen(element) : element)
  }
}
