/*
 * Checks which trigger and keyword findTrigger reads backwards from a caret at the end of a line.
 */
import { expect, test } from 'vitest'
import { collapsedRange } from './caret'
import { findTrigger } from './suggestions'

// The nearest trigger wins, so a closed #午餐# yields its last # with an empty keyword. With @ as
// the sole trigger, # is an ordinary character of the keyword.
test.each([
  ['你好@林', ['@', '#'], '@林'],
  ['a@b#c', ['@', '#'], '#c'],
  ['a@b#c', ['@'], '@b#c'],
  ['#午餐#', ['@', '#'], '#'],
  ['@林 在', ['@', '#'], undefined],
  ['@林&nbsp;在', ['@', '#'], undefined],
  ['@林<img>', ['@', '#'], undefined],
])('"%s" with the triggers %j starts the search "%s"', (html, triggers, search) => {
  const line = document.createElement('p')
  line.innerHTML = html
  const end = line.lastChild instanceof Text ? line.lastChild : line
  const caret = collapsedRange(end, Number.POSITIVE_INFINITY)
  const trigger = findTrigger(caret, triggers)
  expect(trigger && `${trigger.char}${trigger.keyword}`).toBe(search)
})
