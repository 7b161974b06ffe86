/*
 * Checks the size that `computeImageSize` reserves for a picture on a screen 375 px wide. The
 * mocked `isAdminMode` lets a case switch the review frame on.
 */
import { expect, test, vi } from 'vitest'
import { viewportWidth } from '../../core/state/display'
import { computeImageSize } from './imageSize'

/**
 * Vitest moves `vi.mock` above the imports, so its factory can use this object only if it is
 * hoisted too.
 */
const admin = vi.hoisted(() => ({ value: false }))
vi.mock('../../core/post', () => ({ isAdminMode: admin }))

/**
 * The height is a text on purpose: sizes must be converted before the ratio is computed.
 */
const photo = { width: 1080, height: '720', status: 1 } as const
const small = { width: 400, height: 300, status: 1 } as const
const unsized = { width: 0, height: 0, status: 1 } as const

// In a post 375 - 32 = 343 px are available, and 343 × 720 / 1080 = 228.67. In a comment it is 375
// - 64 = 311, and the review frame takes 6 of the 343. With `v: 1`, the width 120 from the style
// replaces 400 but the ratio 3:4 stays, which gives 90.
test.each([
  { name: 'in a post', request: { image: photo, type: 'topic' }, size: [343, 228.67] },
  { name: 'in a comment', request: { image: photo, type: 'comment' }, size: [311, 207.33] },
  {
    name: 'framed for review',
    request: { image: { ...photo, status: 0 as const }, type: 'topic' },
    isAdmin: true,
    size: [337, 224.67],
  },
  {
    name: 'with a size only in its style',
    request: { image: unsized, stylestr: 'width:200px;height:100px' },
    size: [200, 100],
  },
  {
    name: 'with a smaller width in its style',
    request: { image: small, stylestr: 'width: 120px; v: 1' },
    size: [120, 90],
  },
  { name: 'in a table cell', request: { image: small, parentWidth: 250 }, size: [250, 187.5] },
  {
    name: 'as a cover',
    request: { image: { ...small, width: 100, height: 50 }, parentWidth: 300, isCover: true },
    size: [300, 150],
  },
  { name: 'without any size', request: { image: unsized }, size: [0, 0] },
])('the size of a picture $name', ({ request, isAdmin = false, size }) => {
  viewportWidth.value = 375
  admin.value = isAdmin
  const { imgWidth, imgHeight } = computeImageSize(request)
  expect(imgWidth).toBeCloseTo(size[0], 2)
  expect(imgHeight).toBeCloseTo(size[1], 2)
})
