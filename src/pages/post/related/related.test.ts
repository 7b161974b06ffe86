/*
 * Checks two size calculations: how a dragged strip gives way past its ends, and between which
 * widths the top video may be resized.
 */
import { expect, test } from 'vitest'
import { topVideoLimits } from '../../../content/player/topVideoResize'
import { rubberBand } from './rubberBand'

// With a distance of 45, `soft` is 67.5, so 45 gives 67.5 × 45 / 112.5 = 27, and 135 just reaches
// the limit of 45. -345 is 45 past the far end: -300 - 27 = -327.
test.each([
  { wanted: -100, shown: -100 },
  { wanted: 45, shown: 27 },
  { wanted: 135, shown: 45 },
  { wanted: 900, shown: 45 },
  { wanted: -345, shown: -327 },
])('a strip of 300 pixels dragged to $wanted is shown at $shown', ({ wanted, shown }) => {
  expect(rubberBand(wanted, 300, 45)).toBeCloseTo(shown)
})

test.each([
  { screen: [390, 844], limits: null },
  { screen: [844, 390], limits: { min: 231.11, max: 520 } },
  { screen: [1000, 800], limits: { min: 474.11, max: 1000 } },
])('width limits of the top video on $screen: $limits', ({ screen: [width, height], limits }) => {
  const found = topVideoLimits(width, height)
  if (!limits) expect(found).toBeNull()
  else {
    expect(found?.min).toBeCloseTo(limits.min, 1)
    expect(found?.max).toBeCloseTo(limits.max, 1)
  }
})
