/*
 * Checks which messages from a parent page are accepted, how file sizes are shown and how an
 * image's source URL is found.
 */
import { expect, test } from 'vitest'
import { findSourceAddress, formatImageSize } from './imageTexts'
import { readParentMessage } from './parentMessages'

const message = { from: 'pc', key: 'imgInfo', data: { img: {} } }
const site = 'https://people.qelvor.example'

// The domain must match as a whole, so look-alikes at either end are rejected. Browsers send the
// text "null" as the origin of pages without a usable one.
test.each([
  { name: 'accepted from a site of the community', origin: site, data: message, accepted: true },
  { name: 'accepted as JSON text', origin: site, data: JSON.stringify(message), accepted: true },
  {
    name: 'rejected from a domain that only starts like ours',
    origin: 'https://people.qelvor.example.evil.test',
    data: message,
  },
  {
    name: 'rejected from a domain that only ends like ours',
    origin: 'https://evilqelvor.example',
    data: message,
  },
  { name: 'rejected without an origin', origin: 'null', data: message },
  { name: 'rejected if not sent by the PC site', origin: site, data: { ...message, from: 'h5' } },
  { name: 'rejected if the data is not an object', origin: site, data: { ...message, data: 'x' } },
])('a message is $name', ({ origin, data, accepted = false }) => {
  expect(Boolean(readParentMessage({ origin, data }))).toBe(accepted)
})

// 1048576 / 1024 is exactly 1024 KB and already counts as 1.0MB; 100 bytes are below 0.1 KB and
// stay bytes.
test.each([
  [1048576, '1.0MB'],
  [2048, '2.0KB'],
  [100, '100B'],
  [undefined, '0B'],
])('%s bytes are shown as %s', (bytes, shown) => {
  expect(formatImageSize(bytes)).toBe(shown)
})

/**
 * "x-22-y" contains "22", the second of `imgIds`, so the second source id "two" selects the
 * address.
 */
const addresses = 'https://a.example/one,https://a.example/two'
test.each([
  { name: 'is the one that contains its source id', id: 'x-22-y', source: 'https://a.example/two' },
  { name: 'is the first one if the image is unknown', id: '99', source: 'https://a.example/one' },
])('the source URL of an image $name', ({ id, source }) => {
  const image = { id, imgIds: ['11', '22'], sourceImgIds: ['one', 'two'] }
  expect(findSourceAddress(image, addresses)).toBe(source)
})
