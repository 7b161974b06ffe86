/*
 * Checks the enrollment rules with tables of cases: limits and deadline, the conversion of
 * answers, error messages and the correction of the entered number of people. Questions pass
 * through `normalizeEnrollmentProperties` first, because the functions after it expect option ids
 * instead of names.
 */
import { expect, test } from 'vitest'
import type { EnrollmentActivity, EnrollmentProperty } from '../../../core/records'
import { enrollmentLimits } from './limits'
import {
  clampJoinNumber,
  enrollmentAnswers,
  enrollmentProblem,
  normalizeEnrollmentProperties,
} from './questions'

// A limit sent as text is shown without the unit and doesn't cap the free places: 99999999 - 48 =
// 99999951.
test.each([
  [{ enroleLimitNumber: 50, enrolledNumber: 48 }, '50人', 2, false],
  [{ enroleLimitNumber: 50, enrolledNumber: 50 }, '50人', 0, true],
  [{ enroleLimitNumber: '50', enrolledNumber: 48 }, '50', 99999951, false],
  [{ enroleLimitNumber: 0, enrolledNumber: 3 }, '不限', 99999996, false],
  [{}, '不限', 99999999, false],
])('%j has the quota %s, %s free places, full: %s', (activity, quota, joinNumberMax, isFull) => {
  // Cast: the service also sends limits as text.
  const limits = enrollmentLimits(activity as unknown as EnrollmentActivity)
  expect(limits).toMatchObject({ quota, joinNumberMax, isFull })
})

// Without a deadline, as 0 or empty text, enrollment stays open. Times come as numbers or as text.
test.each([
  [0, false],
  ['', false],
  [Date.now() - 1000, true],
  [String(Date.now() - 1000), true],
  [Date.now() + 60000, false],
])('enrolment with the deadline "%s" has ended: %s', (enroleLimitTime, isEnded) => {
  const activity = { enroleLimitTime } as EnrollmentActivity
  expect(enrollmentLimits(activity).isEnded).toBe(isEnded)
})

/**
 * The ids are "1", "2" and "3", so the answer "乙" must be sent as "2".
 */
const options = ['甲', '乙', '丙'].map((optionName, i) => ({ id: `${i + 1}`, optionName }))
const property = (propertiesType: string, propertiesValue?: string): EnrollmentProperty =>
  ({
    id: propertiesType,
    propertiesType,
    propertiesName: propertiesType,
    propertiesValue,
    options,
  }) as EnrollmentProperty

test.each([
  ['TEXT', '甲', '甲'],
  ['TEXT', undefined, ''],
  ['RADIO_BUTTON', '乙', '2'],
  ['RADIO_BUTTON', '丁', ''],
  ['CHECKBOX', '甲,丙', '1,3'],
  ['CHECKBOX', undefined, ''],
])('the form field %s with the answer %s is sent as "%s"', (type, value, sent) => {
  const [answer] = enrollmentAnswers(normalizeEnrollmentProperties([property(type, value)]))
  expect(answer.propertiesValue).toBe(sent)
})

// A number is judged by its converted value: "007" becomes 7 and " 0x10 " becomes 16, while "1e21"
// keeps its exponent when written as text and fails.
test.each([
  [[property('TEXT'), property('RADIO_BUTTON')], '请输入TEXT'],
  [[property('TEXT', 'x'), property('CHECKBOX')], '请选择CHECKBOX'],
  [[property('JOIN_NUMBER', '0')], '请输入JOIN_NUMBER'],
  ...['0', '-3', '2.5', 'abc', '1e21'].map((value) => [[property('NUMBER', value)], '非正整数']),
  ...['12', '007', '+5', '1e3', ' 0x10 '].map((value) => [[property('NUMBER', value)], '']),
] as [EnrollmentProperty[], string][])('answers %j cause the error "%s"', (properties, problem) => {
  const found = enrollmentProblem(normalizeEnrollmentProperties(properties))
  // Every text contains the empty one, so cases without an error need the exact comparison.
  if (problem) expect(found).toContain(problem)
  else expect(found).toBe('')
})

// Text that is no number becomes "1" without counting as wrong. An accepted value keeps its type,
// here the number 2.
test.each([
  [5, 2, '2', true],
  ['', 2, '1', true],
  ['x', 2, '1', false],
  [2, 2, 2, false],
])('the entered number %s with the limit %s becomes %s', (value, max, kept, isWrong) => {
  expect(clampJoinNumber(value, max)).toEqual({ value: kept, isWrong })
})
