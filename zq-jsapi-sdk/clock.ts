/** Milliseconds since the page began; 0 where the page has no such clock. */
export const highResNow = (): number =>
  typeof performance?.now === 'function' ? performance.now() : 0

/** When the page began, as a date. */
export const timeOrigin = (): number =>
  performance?.timeOrigin ?? performance?.timing?.navigationStart ?? 0
