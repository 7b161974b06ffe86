import { expect, test } from 'vitest'
import { path } from './path'

test.each([
  { id: '1001', sent: '/posts/1001/vote' },
  { id: 'a/b?c', sent: '/posts/a%2Fb%3Fc/vote' },
  { id: '..', sent: '' },
])('the id "$id" gives "$sent"', ({ id, sent }) => {
  expect(path`/posts/${id}/vote`).toBe(sent)
})
