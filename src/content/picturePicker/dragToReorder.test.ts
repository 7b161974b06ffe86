/*
 * Checks `findDropIndex` for a row of four pictures, with drops before, between and behind the
 * middles of the three that are not dragged.
 */
import { expect, test } from 'vitest'
import { findDropIndex } from './dragToReorder'

const middles = [50, 140, 230, 320]

test.each([
  { dragged: 0, x: 310, swapsWith: 2 },
  { dragged: 0, x: 150, swapsWith: 1 },
  { dragged: 0, x: 60, swapsWith: 0 },
  { dragged: 3, x: 20, swapsWith: 0 },
  { dragged: 0, x: 340, swapsWith: -1 },
])('picture $dragged dropped at $x px is swapped with picture $swapsWith (-1: none)', (drop) => {
  expect(findDropIndex(middles, drop.dragged, drop.x)).toBe(drop.swapsWith)
})
