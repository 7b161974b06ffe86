import { expect, test } from 'vitest'
import { nicknameProblem } from './nicknameRules'

test.each([
  ['', 'empty'],
  ['   ', 'empty'],
  ['一二三四五六七八', undefined],
  [' 一二三四五六七八 ', undefined],
  ['一二三四五六七八九', 'tooLong'],
  ['A_9橘', undefined],
  ['a b', 'badSign'],
  ['a-b', 'badSign'],
  ['笑😀', 'badSign'],
  ['\u9fa6', 'badSign'],
  ['夜行的猫', 'taken'],
  ['旧名字', 'unchanged'],
])('nicknameProblem("%s") returns %s', (name, problem) => {
  const limits = { maxLength: 8, taken: ['夜行的猫'], old: '旧名字' }
  expect(nicknameProblem(name, limits)).toBe(problem)
})
