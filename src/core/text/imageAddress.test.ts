import { expect, test } from 'vitest'
import { clampImageSize, getThumbnailUrl } from './imageAddress'

const folder = 'https://people.example/qzmedia/tinyimage'
const photo = `${folder}/photo_1200x800`
const original = 'https://people.example/files/77/origin_file'

test.each([
  { what: 'one side', src: `${photo}.jpg`, width: 375, url: `${photo}.jpg@750-500-90-f.jpg` },
  {
    what: 'more than stored',
    src: `${photo}.jpg`,
    width: 1000,
    url: `${photo}.jpg@1200-800-90-f.jpg`,
  },
  {
    what: 'an address with a size',
    src: `${photo}.jpg@90-60-90-f.jpg`,
    width: 150,
    url: `${photo}.jpg@300-200-90-f.jpg`,
  },
  {
    what: 'a name with a mark',
    src: `${photo}--org.png`,
    width: 150,
    url: `${photo}.png@300-200-90-f.png`,
  },
  { what: 'a moving picture', src: `${photo}.gif`, width: 150, url: `${photo}.gif` },
  {
    what: 'another server',
    src: 'https://x.example/a_9x9.jpg',
    width: 5,
    url: 'https://x.example/a_9x9.jpg',
  },
  { what: 'no known size', src: `${folder}/photo.jpg`, width: 150, url: `${folder}/photo.jpg` },
  { what: 'an original', src: original, width: 100, height: 50, url: `${original}@200-100-90-f` },
  { what: 'an original without height', src: original, width: 100, url: original },
])('a thumbnail of $what', ({ url, what, ...request }) => {
  expect(getThumbnailUrl(request)).toBe(url)
})

test('sizes stay within the limit and keep their proportions', () => {
  expect(clampImageSize({ w: 40000, h: 80000 })).toEqual({ nw: 10000, nh: 20000 })
})
