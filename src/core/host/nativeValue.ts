const fixedValues: Record<string, unknown> = { null: null, undefined: undefined }

/**
 * Parses fields that contain JSON objects or mean "no value". Numbers stay text, because long ids
 * would lose digits.
 */
function parseTextFields(value: object): void {
  const fields = value as Record<string, unknown>
  for (const key of Object.keys(fields)) {
    if (typeof fields[key] !== 'string') continue
    const parsed = parseNativeValue(fields[key])
    if (typeof parsed === 'object' || parsed === undefined || parsed === '') fields[key] = parsed
  }
}

/** Parses a value from the community app, which has many ways to write "no value". */
export function parseNativeValue(value: unknown): unknown {
  if (typeof value !== 'string') return value
  if (['""', "''", '{}'].includes(value)) return ''
  const word = value.replace(/^(["'])(.*)\1$/, '$2')
  if (word === 'null' || word === 'undefined') return fixedValues[word]
  try {
    const parsed: unknown = JSON.parse(value)
    if (typeof parsed === 'object' && parsed !== null) parseTextFields(parsed)
    return parsed
  } catch {
    return value
  }
}
