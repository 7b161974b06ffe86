/*
 * Checks when a vote counts as ended, how taps change a choice, and which choices outlive a
 * reload. Deadlines and posts are fed in through the shared refs `topicFields` and `topic`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import type { Post, PostField } from '../records'
import { topic, topicFields } from './screen'
import { chooseOption, isVoteEnded, type VoteChoice, voteList } from './vote'

/**
 * Each call assigns a new array, so `isVoteEnded` is computed again even for an unchanged
 * deadline.
 */
const show = (deadline: string) => {
  const fields = [{ fieldType: 'VALIDITY_PERIOD_CUSTOMIZED', fieldValue: deadline }]
  topicFields.value = fields as PostField[]
}

afterEach(() => vi.useRealTimers())

// Seconds are cut off: 18:00:30 becomes 18:00, already past at 18:00:10. Unreadable deadlines give
// NaN, which never compares as past.
test.each([
  { deadline: '', ended: false },
  { deadline: 'someday', ended: false },
  { deadline: '2027-03-05 18:00:30', ended: true },
  { deadline: '2027-03-05 18:01', ended: false },
  { deadline: '2027-03-05', ended: false },
  { deadline: '2027-03-04', ended: true },
])('on 2027-03-05 18:00:10 a vote until "$deadline" has ended: $ended', ({ deadline, ended }) => {
  vi.useFakeTimers({ now: new Date(2027, 2, 5, 18, 0, 10) })
  show(deadline)
  expect(isVoteEnded.value).toBe(ended)
})

test('a vote that ends while the post is open is closed only after a reload', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 5, 17, 0) })
  show('2027-03-05 18:00')
  expect(isVoteEnded.value).toBe(false)
  vi.setSystemTime(new Date(2027, 2, 5, 19, 0))
  // The clock is no reactive dependency, so the cached result stays.
  expect(isVoteEnded.value).toBe(false)
  show('2027-03-05 18:00')
  expect(isVoteEnded.value).toBe(true)
})

// An array start means multiple choice, where the second tap on "a" removes it.
test.each([
  { start: '', taps: ['a', 'b'], chosen: 'b' },
  { start: [], taps: ['a', 'b', 'a'], chosen: ['b'] },
])('tapping $taps chooses $chosen', ({ start, taps, chosen }) => {
  const vote = { voteGroup: start } as unknown as VoteChoice
  for (const id of taps) chooseOption(vote, id)
  expect(vote.voteGroup).toEqual(chosen)
})

test('chosen options survive a reload of the same post, but not a change of the post', async () => {
  const open = async (uuid: string) => {
    const votes = [{ id: '1', optionNum: 1, options: [{ id: 'a' }, { id: 'b' }] }]
    topicFields.value = [
      { fieldType: 'VOTE', fieldValue: JSON.stringify({ votes }) },
    ] as PostField[]
    // A new object triggers the watcher even for the same uuid, but only asynchronously.
    topic.value = { uuid } as Post
    await nextTick()
  }
  await open('7')
  chooseOption(voteList.value[0], 'b')
  await open('7')
  expect(voteList.value[0].voteGroup).toBe('b')
  // Unsent choices are keyed by post and vote: "7 1" holds "b", "8 1" nothing.
  await open('8')
  expect(voteList.value[0].voteGroup).toBe('')
})
