import type { LibraryPlayer } from './types'

type Library = (
  element: Element,
  options: Record<string, unknown>,
  ready?: () => void,
) => LibraryPlayer

/** Milliseconds. Without a timeout, a load that never ends would show the spinner forever. */
const LOAD_TIMEOUT = 30000

let loading: Promise<Library> | undefined

export function loadLibrary(): Promise<Library> {
  loading ??= new Promise<Library>((resolve, reject) => {
    const timer = window.setTimeout(
      () => reject(new Error('player library: time-out')),
      LOAD_TIMEOUT,
    )
    import('video.js')
      // Cast: `LibraryPlayer` contains only the methods that are used.
      .then((library) => resolve(library.default as unknown as Library), reject)
      .finally(() => window.clearTimeout(timer))
  }).catch((error) => {
    loading = undefined
    throw error
  })
  return loading
}
