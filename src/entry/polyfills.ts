/**
 * Adds newer built-in functions where the browser lacks them. Existing ones are kept, so a second
 * call changes nothing. It has to run before any code that uses these functions.
 */
export function addPolyfills(): void {
  const fill = (owner: object, name: string, value: unknown) => {
    if (!(name in owner))
      Object.defineProperty(owner, name, { value, writable: true, configurable: true })
  }
  fill(Promise, 'allSettled', (values: Iterable<unknown>) =>
    Promise.all(
      Array.from(values, (value) =>
        Promise.resolve(value).then(
          (value) => ({ status: 'fulfilled', value }),
          (reason) => ({ status: 'rejected', reason }),
        ),
      ),
    ),
  )
  function at(this: ArrayLike<unknown>, index: number) {
    // `at(-1)` on three items reads index 2. NaN counts as 0.
    const position = Math.trunc(index) || 0
    return this[position < 0 ? this.length + position : position]
  }
  fill(Array.prototype, 'at', at)
  fill(String.prototype, 'at', at)
  fill(Object, 'hasOwn', (owner: object, key: PropertyKey) =>
    Object.prototype.hasOwnProperty.call(owner, key),
  )
  fill(String.prototype, 'replaceAll', function (this: string, from: string | RegExp, to: string) {
    // Escapes special characters first, so 'a.b' matches only a real dot, not 'axb'.
    return typeof from === 'string'
      ? this.replace(new RegExp(from.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'g'), to)
      : this.replace(from, to)
  })
}
