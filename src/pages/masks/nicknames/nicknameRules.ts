/** Latin letters, digits, underscores and Chinese characters, except rare ones. */
const ALLOWED = /^[\u4e00-\u9fa5_a-zA-Z0-9]+$/

interface Limits {
  maxLength: number
  taken?: string[]
  old?: string
}

type Problem = 'empty' | 'tooLong' | 'unchanged' | 'badSign' | 'taken'

export function nicknameProblem(name: string, { maxLength, taken, old }: Limits) {
  const trimmed = name.trim()
  // The order matters, as only the first problem that applies is reported: with a limit of 8,
  // "a-b-c-d-e" has 9 characters and is 'tooLong', not 'badSign'.
  const problems: [Problem, boolean][] = [
    ['empty', !trimmed],
    ['tooLong', trimmed.length > maxLength],
    ['unchanged', trimmed === old],
    ['badSign', !ALLOWED.test(trimmed)],
    ['taken', Boolean(taken?.includes(trimmed))],
  ]
  // undefined means that the name can be used.
  return problems.find(([, isSo]) => isSo)?.[0]
}
