// biome-ignore lint/suspicious/noExplicitAny: functions of the page with whatever signature they have
export type AnyFunction = (this: any, ...args: any[]) => any

const undos: (() => void)[] = []

/** Replaces a function member by a wrapper that calls it; returns what puts it back. */
export function wrapMethod(
  owner: object,
  name: string,
  makeWrapper: (previous: AnyFunction) => AnyFunction,
): () => void {
  const members = owner as Record<string, AnyFunction>
  const previous = members[name]
  const wrapper = makeWrapper(previous)
  members[name] = wrapper
  const undo = () => {
    // Somebody may have wrapped it once more; theirs must not get lost.
    if (members[name] === wrapper) members[name] = previous
  }
  undos.push(undo)
  return undo
}

/** Gives the page all its own functions back. */
export function unwrapAll(): void {
  for (const undo of undos.splice(0).reverse()) undo()
}
