import type { Plugin } from 'vite'

/** The font with its format, and the maker's server as a second source. */
const sources = /src:url\(data:font\/woff2[^,]*,([^)]+)\)[^;}]*/

/**
 * The widgets' icons are a font inside their styles, which each page with a widget waits for. As a
 * file of its own it is loaded where an icon shows.
 */
export const iconFont = (): Plugin => ({
  name: 'icon-font',
  apply: 'build',
  transform(code, id) {
    if (!id.endsWith('/vant/es/icon/index.css')) return
    return code.replace(sources, (_, data: string) => {
      const source = Buffer.from(data, 'base64')
      const file = this.emitFile({ type: 'asset', name: 'icons.woff2', source })
      return `src:url(__VITE_ASSET__${file}__) format("woff2")`
    })
  },
})
