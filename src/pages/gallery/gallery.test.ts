import { expect, test } from 'vitest'
import { findSourceAddress, formatImageSize } from './imageTexts'
import { readParentMessage } from './parentMessages'

const message = { from: 'pc', key: 'imgInfo', data: { img: {} } }
const site = 'https://people.qelvor.example'

test.each([
  { name: 'a site of the community', origin: site, data: message, taken: true },
  { name: 'the same as text', origin: site, data: JSON.stringify(message), taken: true },
  { name: 'a longer name', origin: 'https://people.qelvor.example.evil.test', data: message },
  { name: 'a name that only ends alike', origin: 'https://evilqelvor.example', data: message },
  { name: 'a page without an origin', origin: 'null', data: message },
  { name: 'another sender', origin: site, data: { ...message, from: 'h5' } },
  { name: 'no record', origin: site, data: { ...message, data: 'x' } },
])('a message from $name', ({ origin, data, taken = false }) => {
  expect(Boolean(readParentMessage({ origin, data }))).toBe(taken)
})

test.each([
  [1048576, '1.0MB'],
  [2048, '2.0KB'],
  [100, '100B'],
  [undefined, '0B'],
])('%s bytes show as %s', (bytes, shown) => {
  expect(formatImageSize(bytes)).toBe(shown)
})

const addresses = 'https://a.example/one,https://a.example/two'
test.each([
  { name: 'by its key', id: 'x-22-y', source: 'https://a.example/two' },
  { name: 'the first for an unknown image', id: '99', source: 'https://a.example/one' },
])('the source address: $name', ({ id, source }) => {
  const image = { id, imgIds: ['11', '22'], sourceImgIds: ['one', 'two'] }
  expect(findSourceAddress(image, addresses)).toBe(source)
})
