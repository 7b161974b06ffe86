/*
 * Starts the gallery app with the theme, translations, directives and global components of the
 * main source. Plugins and components are registered before `mount`, because the first render
 * already needs them.
 */
import '../../src/theme/theme.css'
import { createApp } from 'vue'
import { directivesPlugin } from '../../src/components/directives'
import { registerGlobalComponents } from '../../src/components/global'
import { loadScript } from '../../src/core/page/timing'
import { initResizeListener } from '../../src/core/page/viewport'
import { i18n } from '../../src/locales'
import GalleryApp from './GalleryApp.vue'

// The sprites load side by side, and mounting doesn't wait for them.
for (const sprite of ['common', 'detail', 'index', 'space', 'admin', 'activity']) {
  void loadScript(`/h5/detail/svg/qz-pexa-${sprite}.svg.js`)
}
initResizeListener()

const app = createApp(GalleryApp)
app.use(i18n)
app.use(directivesPlugin)
registerGlobalComponents(app)
app.mount('#app')
