/** Letters, digits, the underscore and the Chinese characters that all services can store. */
const ALLOWED = /^[\u4e00-\u9fa5_a-zA-Z0-9]+$/

interface Limits {
  maxLength: number
  /** Names of the user's nicknames. */
  taken?: string[]
  /** The name that is to be replaced. */
  old?: string
}

type Problem = 'empty' | 'tooLong' | 'unchanged' | 'badSign' | 'taken'

/** What is wrong with a new nickname; undefined when nothing is. */
export function nicknameProblem(name: string, { maxLength, taken, old }: Limits) {
  const trimmed = name.trim()
  const problems: [Problem, boolean][] = [
    ['empty', !trimmed],
    ['tooLong', trimmed.length > maxLength],
    ['unchanged', trimmed === old],
    ['badSign', !ALLOWED.test(trimmed)],
    ['taken', Boolean(taken?.includes(trimmed))],
  ]
  return problems.find(([, isSo]) => isSo)?.[0]
}
