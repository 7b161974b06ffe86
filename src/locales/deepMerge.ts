/**
 * Copies the sources into the target itself, in order, so later sources win. Where both sides hold
 * objects, it merges them key by key.
 */
type Dict = Record<string, unknown>
const isObject = (value: unknown): value is Dict => typeof value === 'object' && value !== null

export function deepMerge<T extends object>(target: T, ...sources: object[]): T {
  const into = target as Dict
  for (const source of sources as Dict[]) {
    for (const key of Object.keys(source)) {
      // Assigning this key would replace the prototype instead of adding a property.
      if (key === '__proto__') continue
      const value = source[key]
      // A null from the source leaves an existing object unchanged.
      if (isObject(into[key]) && typeof value === 'object') deepMerge(into[key], value ?? {})
      else into[key] = value
    }
  }
  return target
}
