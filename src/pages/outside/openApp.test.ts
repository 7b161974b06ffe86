/*
 * Checks which addresses the guest page agrees to open. Expected are the page's own origin and a
 * known community origin; hosts that merely begin like one, other protocols and an empty parameter
 * give an empty string.
 */
import { expect, test } from 'vitest'
import { readGuestTarget } from './openApp'

const page = 'http://localhost:3000/h5/detail/new.html#/guest?url='
const post = 'https://people.qelvor.example/h5/detail/new.html#/index?uuid=1'
test.each([
  { url: `${encodeURIComponent(post)}&from=h5`, target: `${post}&from=h5` },
  { url: encodeURIComponent(`${window.location.origin}/x`), target: `${window.location.origin}/x` },
  { url: 'https%3A%2F%2Fpeople.qelvor.example.evil.example', target: '' },
  { url: 'https%3A%2F%2Fpeople.qelvor.example%40evil.example', target: '' },
  { url: 'ftp%3A%2F%2Fpeople.qelvor.example', target: '' },
  { url: '', target: '' },
])('the guest page with the parameter url=$url opens "$target"', ({ url, target }) => {
  // In the first case `&from=h5` is not encoded, yet it stays part of the target.
  expect(readGuestTarget(page + url)).toBe(target)
})
