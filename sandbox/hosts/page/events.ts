/**
 * Keeps this page's listeners by type. `fire` calls the matching ones in order of registration and
 * returns their results.
 */
type Listener = (value: unknown) => unknown

const listeners: { type: string; func: Listener }[] = []

export function addListener(entry: { type: string; func: Listener }): void {
  listeners.push(entry)
}

export function removeListener({ type, func }: { type: string; func?: Listener }): void {
  // Runs backwards because `splice` shifts the entries after the removed one.
  for (let place = listeners.length - 1; place >= 0; place--) {
    const entry = listeners[place]
    if (entry.type === type && (!func || entry.func === func)) listeners.splice(place, 1)
  }
}

export const fire = (type: string, value?: unknown): unknown[] =>
  listeners.filter((entry) => entry.type === type).map(({ func }) => func(value))
