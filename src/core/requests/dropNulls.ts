/** Services leave out what a record lacks, or send null for it: here both are the same. */
export function dropNulls(record: unknown): void {
  if (typeof record !== 'object' || record === null) return
  for (const [name, value] of Object.entries(record)) {
    if (value === null) Reflect.deleteProperty(record, name)
    // A notice names the places in its text there; one without a name would show as it is.
    else if (name !== 'mapping') dropNulls(value)
  }
  // Lists close up: a hole would end the drawing of the whole post.
  if (Array.isArray(record)) record.splice(0, record.length, ...record.filter(() => true))
}
