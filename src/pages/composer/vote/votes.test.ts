/*
 * Checks which problem of a vote is reported first, how removing an option changes the allowed
 * number of choices, and when a voting period ends.
 */
import { expect, test } from 'vitest'
import { findLastDay } from '../periods'
import { newOption, newSubject, removeOption, type VoteSubjectInput, voteProblem } from './votes'

const vote = (subject: string, ...texts: string[]): VoteSubjectInput => ({
  ...newSubject(),
  subject,
  options: texts.map((text) => ({ ...newOption(), text })),
})

// Subjects are compared without outer spaces, so "去哪 " repeats "去哪", but options are compared
// exactly, so "海边 " differs from "海边". Lengths of exactly 100 and 50 still pass.
test.each([
  [[], '投票主题不能为空'],
  [[vote('去哪', '海边', '山里')], ''],
  [[vote(' ', '海边', '海边')], '投票主题不能为空'],
  [[vote('去哪', '海边', ' '), vote('', '', '')], '投票选项不能为空'],
  [[vote('去哪', 'a', 'b'), vote('去哪 ', 'a', 'b')], '投票主题不能重复'],
  [[vote('去哪', '海边', '海边')], '投票选项不能重复'],
  [[vote('去哪', '海边', '海边 ')], ''],
  [[vote('字'.repeat(100), '字'.repeat(50), 'b')], ''],
  [[vote('字'.repeat(101), 'a', 'b')], '主题最多输入100字'],
  [[vote('去哪', 'a', '字'.repeat(51))], '选项最多输入50字'],
])('the first problem of a vote is reported (%#)', (subjects, problem) => {
  expect(voteProblem(subjects)).toBe(problem)
})

// With two options nothing is removed. From three to two, a maximum of 2 still fits, while 3 drops
// to 2 and the function returns true.
test.each([
  { options: 2, most: 2, left: 2, newMost: 2, isTold: false },
  { options: 3, most: 2, left: 2, newMost: 2, isTold: false },
  { options: 3, most: 3, left: 2, newMost: 2, isTold: true },
])('removing one of $options options adapts the maximum of $most choices', (given) => {
  const subject = vote('去哪', ...'abc'.slice(0, given.options))
  Object.assign(subject, { idRadio: 2, optionNum: given.most })
  expect(removeOption(subject, 0)).toBe(given.isTold)
  expect([subject.options.length, subject.optionNum]).toEqual([given.left, given.newMost])
})

test.each([
  { optionValue: '7_DAY', day: 8 },
  { optionValue: '1_MONTH', day: 31 },
  { optionValue: '1767225600000', day: undefined },
])('the period $optionValue from 1 January ends on day $day', ({ optionValue, day }) => {
  // Months count from 0: this is noon on 1 January in local time, which `getDate` reads too.
  const start = new Date(2027, 0, 1, 12).getTime()
  expect(findLastDay(optionValue, start)?.getDate()).toBe(day)
})
