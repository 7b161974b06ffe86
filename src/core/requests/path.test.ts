/*
 * Checks that an id stays one encoded segment and that ".." gives no path.
 */
import { expect, test } from 'vitest'
import { path } from './path'

test.each([
  { id: '1001', sent: '/posts/1001/vote' },
  { id: 'a/b?c', sent: '/posts/a%2Fb%3Fc/vote' },
  { id: '..', sent: '' },
])('with the id "$id" the path is "$sent"', ({ id, sent }) => {
  expect(path`/posts/${id}/vote`).toBe(sent)
})
