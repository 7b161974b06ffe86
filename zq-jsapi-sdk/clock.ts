export const highResNow = (): number =>
  typeof performance?.now === 'function' ? performance.now() : 0

export const timeOrigin = (): number =>
  performance?.timeOrigin ?? performance?.timing?.navigationStart ?? 0
