/*
 * Checks the label of the vote button and what `submitVote` does with incomplete, excessive and
 * valid choices. Each test fills the shared post state through `open`, waits a moment and then
 * reads the state or votes. The host's messages and the vote request are replaced by spies in the
 * sending tests.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '#host'
import { postApi } from '../../core/api/postApi'
import { topic, topicFields } from '../../core/post'
import { voteList } from '../../core/post/vote'
import type { Post, PostField } from '../../core/records'
import { isGuest } from '../../core/state/session'
import { submitVote, voteButtonState } from './voteButton'

/**
 * Each letter in `checked` marks an option as chosen already: `question('1', 1, 'a')` marks the
 * option `1a`.
 */
const question = (id: string, optionNum: number, checked = '') => ({
  id,
  subject: `题${id}`,
  optionNum,
  options: ['a', 'b', 'c'].map((name) => ({ id: id + name, isChecked: checked.includes(name) })),
})

/**
 * The questions are passed as JSON in a post field, and the random `uuid` makes each call a
 * different post.
 */
function open(votes: object[], deadline = ''): void {
  topicFields.value = [
    { fieldType: 'VOTE', fieldValue: JSON.stringify({ votes }) },
    { fieldType: 'VALIDITY_PERIOD_CUSTOMIZED', fieldValue: deadline },
  ] as PostField[]
  topic.value = { uuid: String(Math.random()) } as Post
}

beforeEach(() => {
  isGuest.value = false
  // Removes the spies of the previous test, so that its calls aren't counted again.
  vi.restoreAllMocks()
})

test.each([
  { name: 'nothing chosen', votes: [question('1', 1)], label: 'detail.vote' },
  {
    name: 'deadline passed',
    votes: [question('1', 1)],
    deadline: '2020-01-01 18:00:30',
    label: 'detail.ended',
  },
  { name: 'voted', votes: [question('1', 1, 'a')], label: 'detail.hadVote' },
])('the button label is $label ($name)', async ({ votes, deadline, label }) => {
  open(votes, deadline)
  await Promise.resolve()
  expect(voteButtonState.value.label).toBe(label)
})

// A single choice is a string and a multiple choice an array. Question 2 allows two options, so
// three are too many.
test.each([
  { name: 'an unanswered question shows a message', choices: ['1a', []], toast: '请' },
  { name: 'too many options show a message', choices: ['1a', ['2a', '2b', '2c']], toast: '题2' },
  { name: 'a complete vote is sent', choices: ['1a', ['2a', '2b']], toast: '' },
])('$name', async ({ choices, toast }) => {
  const toasts = vi.spyOn(host, 'showToastMessage').mockImplementation(() => {})
  const send = vi.spyOn(postApi, 'postVote').mockResolvedValue({ status: '1' })
  open([question('1', 1), question('2', 2)])
  await Promise.resolve()
  choices.forEach((choice, index) => {
    voteList.value[index].voteGroup = choice
  })
  await submitVote()
  if (toast) expect(toasts.mock.calls[0][0].message).toContain(toast)
  // A row that expects a message must send nothing. In the valid row, the string `1a` is sent as a
  // list of one.
  expect(send.mock.calls.map(([, answers]) => answers)).toEqual(
    toast
      ? []
      : [
          [
            { voteId: '1', optionIdList: ['1a'] },
            { voteId: '2', optionIdList: ['2a', '2b'] },
          ],
        ],
  )
})
