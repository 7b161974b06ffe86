/** Removes nulls, as services send an empty field either as null or not at all. */
export function dropNulls(record: unknown): void {
  if (typeof record !== 'object' || record === null) return
  for (const [name, value] of Object.entries(record)) {
    if (value === null) Reflect.deleteProperty(record, name)
    // `mapping` has the values for the placeholders in a notice. Keep its nulls: if a key is
    // missing, the user sees the placeholder itself.
    else if (name !== 'mapping') dropNulls(value)
  }
  // Deleted array items leave gaps. Close them: an undefined item would break a page's rendering.
  if (Array.isArray(record)) record.splice(0, record.length, ...record.filter(() => true))
}
