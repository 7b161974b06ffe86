import type { EnrollAnswer, EnrollmentProperty, Id } from '../../../core/records'
import { text } from '../../../locales'

/** A question of the form with the answer as it is edited: of options their ids, not their names. */
export interface EnrollmentQuestion extends Omit<EnrollmentProperty, 'propertiesValue'> {
  propertiesValue: string | number
  /** The ticked options of a CHECKBOX; its `propertiesValue` stays as it came. */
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
    // As the stepper would: a form that changes itself would count as filled in.
    const isCount = propertiesType === 'JOIN_NUMBER'
    return isCount ? { ...question, propertiesValue: question.propertiesValue || 1 } : question
  })
}

const isPositiveWhole = (value: string | number) => /^\+?[1-9]\d*$/.test(String(Number(value)))

function isEmpty({ propertiesType, propertiesValue, propertiesArr }: EnrollmentQuestion): boolean {
  // Where no place is left the count of people ends at the text "0".
  if (propertiesType === 'JOIN_NUMBER') return !Number(propertiesValue)
  return !propertiesValue && !propertiesArr?.length
}

/** Why the answers cannot be sent yet; only the first reason is told. */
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

/** The count of people when its field is left: in range, and whether the reader must be told. */
export function clampJoinNumber(value: string | number, max: number) {
  const count = Number(value)
  if (count > max) return { value: String(max), isWrong: true }
  if (count < 1) return { value: '1', isWrong: true }
  return { value: Number.isNaN(count) ? '1' : value, isWrong: false }
}
