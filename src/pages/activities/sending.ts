let latest: Promise<unknown> = Promise.resolve()

/** Remembers what a form sends, for the page below it. */
export function keepSending<T>(request: Promise<T>): Promise<T> {
  latest = request
  return request
}

/** Ends with the last answer: a form may be left while the service still takes it. */
export const lastSending = (): Promise<unknown> => latest
