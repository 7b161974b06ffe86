import { preloadFile } from '../core/page/preloadFiles'

/** The files that each route needs, by its path. The build creates this list. */
export type RouteFiles = Record<string, string[]>

/** After the main program has loaded, preloads the files that the page needs a little later. */
export function preloadNext(files: RouteFiles): void {
  const mainProgram = document.querySelector('link[rel="modulepreload"]')
  mainProgram?.addEventListener('load', () => preloadRoute(files), { once: true })
}

export function preloadRoute(files: RouteFiles): void {
  const path = window.location.hash.slice(1).split('?')[0].toLowerCase()
  const route = Object.keys(files).find((key) => path === key.toLowerCase())
  // The main program retries files that fail.
  for (const file of route ? files[route] : [])
    preloadFile(new URL(file, window.location.href).href).catch(() => {})
}
