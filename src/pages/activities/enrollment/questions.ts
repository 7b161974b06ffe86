import type { EnrollAnswer, EnrollmentProperty, Id } from '../../../core/records'
import { text } from '../../../locales'

/** Contains the ids of selected options. The service sends their names, but expects their ids. */
export interface EnrollmentQuestion extends Omit<EnrollmentProperty, 'propertiesValue'> {
  propertiesValue: string | number
  /** Selected options of a CHECKBOX. Its `propertiesValue` is not updated. */
  propertiesArr?: Id[]
}

export function normalizeEnrollmentProperties(
  properties: EnrollmentProperty[] = [],
): EnrollmentQuestion[] {
  return properties.map((property) => {
    const { propertiesType, propertiesValue = '', options = [] } = property
    const question = { ...property, propertiesValue: propertiesValue ?? '' }
    const names = String(propertiesValue).split(',')
    if (propertiesType === 'CHECKBOX') {
      const ticked = options.filter(({ optionName }) => names.includes(optionName))
      return { ...question, propertiesArr: ticked.map(({ id }) => id) }
    }
    if (propertiesType === 'RADIO_BUTTON') {
      const chosen = options.find(({ optionName }) => optionName === propertiesValue)
      return { ...question, propertiesValue: chosen?.id ?? '' }
    }
    // Start with 1. Otherwise the number field sets it, and the page saves it as the user's input.
    const isCount = propertiesType === 'JOIN_NUMBER'
    return isCount ? { ...question, propertiesValue: question.propertiesValue || 1 } : question
  })
}

const isPositiveWhole = (value: string | number) => /^\+?[1-9]\d*$/.test(String(Number(value)))

function isEmpty({ propertiesType, propertiesValue, propertiesArr }: EnrollmentQuestion): boolean {
  // In a full activity, `clampJoinNumber` has set the text "0", which counts as true.
  if (propertiesType === 'JOIN_NUMBER') return !Number(propertiesValue)
  return !propertiesValue && !propertiesArr?.length
}

export function enrollmentProblem(questions: EnrollmentQuestion[]): string {
  const empty = questions.find(isEmpty)
  if (empty) {
    const isChoice = ['CHECKBOX', 'RADIO_BUTTON', 'DATE'].includes(empty.propertiesType)
    return text(isChoice ? 'detail.pleaseChoose' : 'detail.pleaseEnter', [empty.propertiesName])
  }
  const wrong = questions.find(
    ({ propertiesType, propertiesValue }) =>
      propertiesType === 'NUMBER' && !isPositiveWhole(propertiesValue),
  )
  return wrong ? text('detail.numberErrorTip', [wrong.propertiesName]) : ''
}

export const enrollmentAnswers = (questions: EnrollmentQuestion[]): EnrollAnswer[] =>
  questions.map(({ id, propertiesType, propertiesValue, propertiesArr = [] }) => ({
    activityPropertiesId: id,
    propertiesValue: propertiesType === 'CHECKBOX' ? propertiesArr.join() : propertiesValue,
  }))

export function clampJoinNumber(value: string | number, max: number) {
  const count = Number(value)
  if (count > max) return { value: String(max), isWrong: true }
  if (count < 1) return { value: '1', isWrong: true }
  return { value: Number.isNaN(count) ? '1' : value, isWrong: false }
}
