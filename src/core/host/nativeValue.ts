const fixedValues: Record<string, unknown> = { null: null, undefined: undefined }

/** Members that are records again, or say "nothing", are opened; other texts stay texts. */
function openMembers(value: object): void {
  const members = value as Record<string, unknown>
  for (const key of Object.keys(members)) {
    if (typeof members[key] !== 'string') continue
    const opened = parseNativeValue(members[key])
    if (typeof opened === 'object' || opened === undefined || opened === '') members[key] = opened
  }
}

/** An answer of the community app as pages use it: the app writes "nothing" in many ways. */
export function parseNativeValue(value: unknown): unknown {
  if (typeof value !== 'string') return value
  if (['""', "''", '{}'].includes(value)) return ''
  const word = value.replace(/^(["'])(.*)\1$/, '$2')
  if (word === 'null' || word === 'undefined') return fixedValues[word]
  try {
    const parsed: unknown = JSON.parse(value)
    if (typeof parsed === 'object' && parsed !== null) openMembers(parsed)
    return parsed
  } catch {
    return value
  }
}
