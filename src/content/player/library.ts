import type { LibraryPlayer } from './types'

type Library = (
  element: Element,
  options: Record<string, unknown>,
  ready?: () => void,
) => LibraryPlayer

/** A load that hangs must not leave the reader before a spinner for ever. */
const LONGEST_LOAD = 30000

let loading: Promise<Library> | undefined

/** The player library, loaded once per page; after a failure the next call tries again. */
export function loadLibrary(): Promise<Library> {
  loading ??= new Promise<Library>((resolve, reject) => {
    const timer = window.setTimeout(
      () => reject(new Error('player library: time-out')),
      LONGEST_LOAD,
    )
    import('video.js')
      // cast: of the library's own types only what LibraryPlayer names is used
      .then((library) => resolve(library.default as unknown as Library), reject)
      .finally(() => window.clearTimeout(timer))
  }).catch((error) => {
    loading = undefined
    throw error
  })
  return loading
}
