/** Removes nulls, as services send an empty field either as null or not at all. */
export function dropNulls(record: unknown): void {
  if (typeof record !== 'object' || record === null) return
  for (const [name, value] of Object.entries(record)) {
    if (value === null) Reflect.deleteProperty(record, name)
    // A notice needs the keys of `mapping`, or it would show the placeholders in its text.
    else if (name !== 'mapping') dropNulls(value)
  }
  // Remove the gaps in arrays: an undefined item would stop the rendering of the whole post.
  if (Array.isArray(record)) record.splice(0, record.length, ...record.filter(() => true))
}
