/*
 * Checks which of the messenger's objects on `window` receives a post and in which form: an
 * object, JSON text or separate arguments. Each case first shares without any of them, which must
 * return false.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { shareByMessenger } from './messengerShare'

const receive = vi.fn()
const post = { title: 'T', digest: 'D', shareUrl: 'https://a.example/1', imgUrl: '' }
/**
 * `shareType` is `text` because `imgUrl` is empty.
 */
const record = { ...post, url: post.shareUrl, summary: 'D', imageUrl: '', shareType: 'text' }

afterEach(() => {
  // An object left over from one case could receive the post of the next.
  Object.assign(window, { webkit: undefined, velmora: undefined, App: undefined })
  receive.mockClear()
})

test.each([
  {
    view: 'an Apple web view',
    host: { webkit: { messageHandlers: { velmora: { postMessage: receive } } } },
    received: [{ funcName: 'openShareComponent', arguments: record }],
  },
  {
    view: 'another web view',
    host: { velmora: { openShareComponent: receive } },
    received: [JSON.stringify(record)],
  },
  {
    view: 'the secure browser',
    host: { App: { openShare: receive } },
    received: ['T', post.shareUrl, '', 'D', expect.any(Function)],
  },
])('$view of the messenger receives the post to share', ({ host, received }) => {
  expect(shareByMessenger(post)).toBe(false)
  Object.assign(window, host)
  expect(shareByMessenger(post)).toBe(true)
  expect(receive.mock.calls).toEqual([received])
})
