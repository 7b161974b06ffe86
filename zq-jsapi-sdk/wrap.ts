// biome-ignore lint/suspicious/noExplicitAny: functions of the page with whatever signature they have
export type AnyFunction = (this: any, ...args: any[]) => any

const undos: (() => void)[] = []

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
    // Another script may have wrapped the method again: keep its wrapper.
    if (members[name] === wrapper) members[name] = previous
  }
  undos.push(undo)
  return undo
}

export function unwrapAll(): void {
  for (const undo of undos.splice(0).reverse()) undo()
}
