/**
 * `showCounter` and `isShowPlaOp` only control the display, but are also stored in drafts and sent
 * to the services: do not rename them.
 */
export interface VoteOptionInput {
  text: string
  showCounter: boolean
  /** Shows the message that the option is empty. */
  isShowPlaOp: boolean
}

export interface VoteSubjectInput {
  type: 'TEXT'
  subject: string
  /** Maximum number of options that a voter can choose. */
  optionNum: number
  /** 1 single choice, 2 multiple choice. */
  idRadio: 1 | 2
  isShowSetting: boolean
  isShowCounter: boolean
  /** Shows the message that the subject is empty. */
  isShowPla: boolean
  options: VoteOptionInput[]
}

export const MAX_SUBJECT_LENGTH = 100
export const MAX_OPTION_LENGTH = 50
export const MIN_OPTIONS = 2
export const MAX_OPTIONS = 10

export const newOption = (): VoteOptionInput => ({
  text: '',
  showCounter: false,
  isShowPlaOp: false,
})

export const newSubject = (): VoteSubjectInput => ({
  type: 'TEXT',
  subject: '',
  optionNum: 1,
  idRadio: 1,
  isShowSetting: false,
  isShowCounter: false,
  isShowPla: false,
  options: [newOption(), newOption()],
})

/**
 * Returns copies, so that the user's input doesn't change the draft: the page compares both to find
 * unsaved changes.
 */
export function readSubjects(draft: unknown): VoteSubjectInput[] {
  if (!Array.isArray(draft)) return [newSubject()]
  return (draft as VoteSubjectInput[]).map((subject) => ({
    ...subject,
    options: (subject.options ?? []).map((option) => ({ ...newOption(), ...option })),
  }))
}

const isBlank = (text: string): boolean => !text.trim()

export const isUntouched = ({ subject, options }: VoteSubjectInput): boolean =>
  isBlank(subject) && options.every(({ text }) => isBlank(text))

function subjectProblem(subject: string, earlier: VoteSubjectInput[]): string {
  if (isBlank(subject)) return '投票主题不能为空'
  if (earlier.some((other) => other.subject.trim() === subject.trim())) return '投票主题不能重复'
  return subject.length > MAX_SUBJECT_LENGTH ? `主题最多输入${MAX_SUBJECT_LENGTH}字` : ''
}

function optionProblem(text: string, earlier: VoteOptionInput[]): string {
  if (isBlank(text)) return '投票选项不能为空'
  if (earlier.some((other) => other.text === text)) return '投票选项不能重复'
  return text.length > MAX_OPTION_LENGTH ? `选项最多输入${MAX_OPTION_LENGTH}字` : ''
}

export function voteProblem(subjects: VoteSubjectInput[]): string {
  if (!subjects.length) return '投票主题不能为空'
  const problems = subjects.flatMap(({ subject, options }, index) => [
    subjectProblem(subject, subjects.slice(0, index)),
    ...options.map(({ text }, index) => optionProblem(text, options.slice(0, index))),
  ])
  return problems.find(Boolean) ?? ''
}

export function warnOfBlanks(subjects: VoteSubjectInput[]): void {
  for (const subject of subjects) {
    subject.isShowPla = isBlank(subject.subject)
    for (const option of subject.options) option.isShowPlaOp = isBlank(option.text)
  }
}

export function removeOption(subject: VoteSubjectInput, index: number): boolean {
  const { options, optionNum } = subject
  if (options.length <= MIN_OPTIONS) return false
  const isReduced = optionNum === options.length
  if (isReduced) subject.optionNum--
  options.splice(index, 1)
  return isReduced
}
