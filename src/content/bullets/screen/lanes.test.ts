/*
 * Checks the arithmetic that places bullets and their report popup, using plain numbers and no
 * DOM. The cases follow a bullet's way: how many lanes a video has, the gap to the bullet ahead,
 * the order in which lanes are tried, and finally where the popup opens.
 */
import { expect, test } from 'vitest'
import { bulletSpeed, countLanes, gapBehind, laneFits, lanesToTry } from './lanes'
import { placePopup } from './reportPopup'

const options = { area: 1, hasSecurity: false, hasFirstMargintop: true, margin: [10, 30] } as const
/**
 * A bullet of 17 px, the height also used in the popup cases, plus the lane margin of 10.
 */
const PITCH = 27

// `offered` and `drawn` differ at 111 px: floor((101 + 10) / 27) gives 4 lanes, but the last one
// would end at 3 * 27 + 10 + 17 = 108, below the usable 101.
test.each([
  { height: 0, offered: 0, drawn: 0 },
  { height: 111, offered: 4, drawn: 3 },
  { height: 119, offered: 4, drawn: 4 },
  { height: 238, offered: 8, drawn: 8 },
  { height: 119, area: 0.5, offered: 2, drawn: 2 },
  { height: 200, hasSecurity: true, offered: 6, drawn: 6 },
])('a video of $height px has $drawn lanes for bullets', ({ height, offered, drawn, ...more }) => {
  const settings = { ...options, ...more }
  const lanes = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]
  expect(countLanes(height, PITCH, settings)).toBe(offered)
  expect(lanes.filter((lane) => laneFits(lane, height, PITCH, settings))).toHaveLength(drawn)
})

const flight = (width: number, factor = 1) => ({
  width,
  factor,
  speed: bulletSpeed(width, 10, factor),
  screenWidth: 375,
})

// The gap of 51 comes from speeds of about 102.1 and 116.0: the bullet ahead needs 375 / 102.1 =
// 3.67 s, in which the next one moves about 425.9 px, 50.9 more than the screen's width. At width
// 110 the excess is only about 7, so the minimum of 30 applies.
test.each([
  { what: 'the first bullet of a lane', width: 200, gap: 0 },
  { what: 'a much faster bullet', ahead: flight(100), width: 200, gap: 51 },
  { what: 'a slightly faster bullet', ahead: flight(100), width: 110, gap: 30 },
  { what: 'a slower bullet', ahead: flight(200), width: 100, gap: 30 },
  { what: 'a bullet with another speed setting', ahead: flight(100, 2), width: 200, gap: 30 },
])('$what keeps a gap of $gap px to the one ahead', ({ ahead, width, gap }) => {
  expect(gapBehind(ahead, flight(width), options.margin)).toBe(gap)
})

test.each([
  { what: 'the first lane for the first bullet', tails: [], lanes: [0] },
  { what: 'a new lane while bullets enter in all others', tails: [null, null], lanes: [2] },
  { what: 'the fullest lanes first', tails: [120, null, 300, 120], lanes: [2, 0, 3] },
  { what: 'no lane below an empty one', tails: [200, 0, 300], lanes: [0, 1] },
  { what: 'none while bullets enter in all', tails: [null, null, null, null], lanes: [] },
  { what: 'no lane outside a video that shrank', tails: [null, null, null, null, 50], lanes: [] },
])('a new bullet tries these lanes: $what', ({ tails, lanes }) => {
  expect(lanesToTry(tails, 4)).toEqual(lanes)
})

// At the edges only the visible part of the bullet counts. For left 360 it spans 360 to 375, which
// would centre the popup at 337.5, so it is limited to 375 - 60 = 315.
test.each([
  { what: 'below the bullet', left: 100, top: 10, place: { side: 'bottom', left: 120, top: 37 } },
  { what: 'above a low bullet', left: 100, top: 90, place: { side: 'top', left: 120, top: 56 } },
  { what: 'at the left edge', left: -90, top: 10, place: { side: 'bottom', left: 0, top: 37 } },
  { what: 'at the right edge', left: 360, top: 10, place: { side: 'bottom', left: 315, top: 37 } },
])('the report popup is shown $what', ({ left, top, place }) => {
  const bullet = { left, top, width: 100, height: 17 }
  expect(placePopup(bullet, { width: 375, height: 111 }, { width: 60, height: 24 })).toEqual(place)
})
