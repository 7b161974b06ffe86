/*
 * Checks how member counts are shortened and who sees the join button. 10,001 becomes "1.0001" and
 * is cut to "1.0", while 20,000 divides evenly and gets no decimal.
 */
import { expect, test } from 'vitest'
import type { Group } from '../../core/records'
import { formatGroupCount, hasJoinButton } from './groupRules'

test.each([
  [0, '0'],
  [9999, '9999'],
  [10000, '1万'],
  [10001, '1.0万'],
  [12999, '1.2万'],
  [20000, '2万'],
  [123456, '12.3万'],
])('%i members are shown as %s', (count, shown) => {
  expect(formatGroupCount(count)).toBe(shown)
})

// An empty `groupType` hides the button, although it differs from 'PRIVATE'.
test.each([
  { groupType: 'PUBLIC', isJoined: 0, shown: true },
  { groupType: 'PRIVATE', isJoined: 0, shown: false },
  { groupType: 'PRIVATE', isJoined: 1, shown: true },
  { groupType: '', isJoined: 0, shown: false },
])('join button for "$groupType", joined $isJoined: $shown', ({ groupType, isJoined, shown }) => {
  expect(hasJoinButton({ groupType, isJoined } as Group)).toBe(shown)
})
