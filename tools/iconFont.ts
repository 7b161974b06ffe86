import type { Plugin } from 'vite'

/** Both sources of the font: inline data, and a URL of its maker. A separate file replaces them. */
const sources = /src:url\(data:font\/woff2[^,]*,([^)]+)\)[^;}]*/

/**
 * Moves the icon font of the widget library from its styles to a separate file. Every page with a
 * widget waits for the styles, but browsers load the file only when an icon is shown.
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
