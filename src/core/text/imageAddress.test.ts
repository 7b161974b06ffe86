/*
 * Checks which addresses get a size suffix, with which numbers, and how oversized requests are
 * reduced.
 */
import { expect, test } from 'vitest'
import { clampImageSize, getThumbnailUrl } from './imageAddress'

const folder = 'https://people.example/qzmedia/tinyimage'
const photo = `${folder}/photo_1200x800`
/**
 * Names no size, so the missing side can't be derived: scaling needs both width and height.
 */
const original = 'https://people.example/files/77/origin_file'

// Sizes are doubled, as `size` defaults to 2: the width 375 becomes 750, and 1200x800 in the name
// gives the height 500. The width 1000 would need 2000 pixels, so the stored 1200x800 is requested
// instead.
test.each([
  { what: 'a width', src: `${photo}.jpg`, width: 375, url: `${photo}.jpg@750-500-90-f.jpg` },
  {
    what: 'a width above that of the image',
    src: `${photo}.jpg`,
    width: 1000,
    url: `${photo}.jpg@1200-800-90-f.jpg`,
  },
  {
    what: 'a URL that already has a size',
    src: `${photo}.jpg@90-60-90-f.jpg`,
    width: 150,
    url: `${photo}.jpg@300-200-90-f.jpg`,
  },
  {
    what: 'a file name that ends with "--org"',
    src: `${photo}--org.png`,
    width: 150,
    url: `${photo}.png@300-200-90-f.png`,
  },
  { what: 'an animation', src: `${photo}.gif`, width: 150, url: `${photo}.gif` },
  {
    what: 'an image on another server',
    src: 'https://x.example/a_9x9.jpg',
    width: 5,
    url: 'https://x.example/a_9x9.jpg',
  },
  { what: 'unknown size', src: `${folder}/photo.jpg`, width: 150, url: `${folder}/photo.jpg` },
  { what: 'an original', src: original, width: 100, height: 50, url: `${original}@200-100-90-f` },
  { what: 'an original without height', src: original, width: 100, url: original },
])('the thumbnail URL is right for $what', ({ url, what, ...request }) => {
  expect(getThumbnailUrl(request)).toBe(url)
})

// The width is limited first, which gives 20000 x 40000, then the height, which gives 10000 x
// 20000.
test('requested sizes stay within the limit and keep their proportions', () => {
  expect(clampImageSize({ w: 40000, h: 80000 })).toEqual({ nw: 10000, nh: 20000 })
})
