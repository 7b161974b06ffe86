import { preloadFile } from '../core/page/preloadFiles'

/** Files of the pages by route path, as the build lists them. */
export type RouteFiles = Record<string, string[]>

/** What a page draws second has the line to itself once the program has come. */
export function preloadNext(files: RouteFiles): void {
  const program = document.querySelector('link[rel="modulepreload"]')
  program?.addEventListener('load', () => preloadRoute(files), { once: true })
}

/** Asks for the files of the address's page at once, so that they load beside the program. */
export function preloadRoute(files: RouteFiles): void {
  const path = window.location.hash.slice(1).split('?')[0].toLowerCase()
  const route = Object.keys(files).find((key) => path === key.toLowerCase())
  // The program asks again for those that don't come.
  for (const file of route ? files[route] : [])
    preloadFile(new URL(file, window.location.href).href).catch(() => {})
}
