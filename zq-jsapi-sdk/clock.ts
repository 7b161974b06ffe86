/** Milliseconds since the page started to load; 0 if the browser can't measure them. */
export const highResNow = (): number =>
  typeof performance?.now === 'function' ? performance.now() : 0

/** Start of the page as a Unix time in milliseconds. */
export const timeOrigin = (): number =>
  performance?.timeOrigin ?? performance?.timing?.navigationStart ?? 0
