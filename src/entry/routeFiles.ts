/** Files of the pages by route path, as the build lists them. */
export type RouteFiles = Record<string, string[]>

/** What a page draws second has the line to itself once the program has come. */
export function preloadNext(files: RouteFiles): void {
  const program = document.querySelector('link[rel="modulepreload"]')
  program?.addEventListener('load', () => preloadRoute(files), { once: true })
}

/** Names the files of the address's page at once, so that they load beside the program. */
export function preloadRoute(files: RouteFiles): void {
  const path = window.location.hash.slice(1).split('?')[0].toLowerCase()
  const route = Object.keys(files).find((key) => path === key.toLowerCase())
  for (const file of route ? files[route] : []) {
    const link = document.createElement('link')
    const isStyle = file.endsWith('.css')
    const hasModules = link.relList.supports?.('modulepreload')
    link.rel = isStyle || !hasModules ? 'preload' : 'modulepreload'
    link.as = isStyle ? 'style' : 'script'
    // Without it the browser would load the file a second time for the program.
    link.crossOrigin = ''
    link.href = `./${file}`
    document.head.appendChild(link)
  }
}
