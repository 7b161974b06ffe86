/*
 * Checks that a text is cut at the typed words regardless of case, with special characters taken
 * literally, longer words preferred and blank input cutting nothing.
 */
import { expect, test } from 'vitest'
import { splitAtHits } from './hits'

test.each([
  { text: '学 c++ 的一天', typed: 'C++', parts: ['学 ', 'c++', ' 的一天'] },
  { text: '[公告] 100% 完成', typed: '100%  [公告]', parts: ['', '[公告]', ' ', '100%', ' 完成'] },
  { text: 'JavaScript', typed: 'java javascript', parts: ['', 'JavaScript', ''] },
  { text: '食堂', typed: ' ', parts: ['食堂'] },
])('splitAtHits cuts "$text" at the words of "$typed"', ({ text, typed, parts }) => {
  expect(splitAtHits(text, typed)).toEqual(parts)
})
