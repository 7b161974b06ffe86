import { afterEach, expect, test, vi } from 'vitest'
import type { PostField } from '../records'
import { topicFields } from './screen'
import { chooseOption, isVoteEnded, type VoteChoice } from './vote'

const show = (deadline: string) => {
  const fields = [{ fieldType: 'VALIDITY_PERIOD_CUSTOMIZED', fieldValue: deadline }]
  topicFields.value = fields as PostField[]
}

afterEach(() => vi.useRealTimers())

test.each([
  { deadline: '', ended: false },
  { deadline: 'someday', ended: false },
  { deadline: '2027-03-05 18:00:30', ended: true },
  { deadline: '2027-03-05 18:01', ended: false },
  { deadline: '2027-03-05', ended: false },
  { deadline: '2027-03-04', ended: true },
])('at 18:00:10 a vote until "$deadline" has ended: $ended', ({ deadline, ended }) => {
  vi.useFakeTimers({ now: new Date(2027, 2, 5, 18, 0, 10) })
  show(deadline)
  expect(isVoteEnded.value).toBe(ended)
})

test('a vote closes when the post is loaded again, not under the hands of the reader', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 5, 17, 0) })
  show('2027-03-05 18:00')
  expect(isVoteEnded.value).toBe(false)
  vi.setSystemTime(new Date(2027, 2, 5, 19, 0))
  expect(isVoteEnded.value).toBe(false)
  show('2027-03-05 18:00')
  expect(isVoteEnded.value).toBe(true)
})

test.each([
  { start: '', taps: ['a', 'b'], chosen: 'b' },
  { start: [], taps: ['a', 'b', 'a'], chosen: ['b'] },
])('after tapping $taps, $chosen is chosen', ({ start, taps, chosen }) => {
  const vote = { voteGroup: start } as unknown as VoteChoice
  for (const id of taps) chooseOption(vote, id)
  expect(vote.voteGroup).toEqual(chosen)
})
