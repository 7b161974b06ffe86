/*
 * Checks the offset calculations of the picture viewer with plain numbers, without a page. The
 * tables cover double taps, pinches and released drags, including the limits at which a result
 * switches from following the finger to an edge or to another picture.
 */
import { expect, test } from 'vitest'
import { doubleTapOffset, pinchOffset, positionAfterDrag } from './gestureMath'

/**
 * Its centre is (200, 422), and that of `tall` is (200, 600).
 */
const wide = { left: 0, top: 272, width: 400, height: 300 }
const tall = { left: 0, top: 0, width: 400, height: 1200 }

// The side zones begin 400 * 3 / 8 = 150 px from the centre: a tap at 380 is 180 px away, so the
// offset becomes half the width, -200. The tall picture may move by 1200 / 2 - 0.2 * 800 = 440 px,
// which cuts 600 - 1190 = -590 to -440.
test.each([
  { name: 'the tapped point stays under the finger', box: wide, tap: [150, 400], to: [50, 0] },
  { name: 'near the right edge it shows the right end', box: wide, tap: [380, 400], to: [-200, 0] },
  { name: 'near the left edge it shows the left end', box: wide, tap: [20, 400], to: [200, 0] },
  { name: 'a tall picture also moves vertically', box: tall, tap: [200, 700], to: [0, -100] },
  { name: 'a tall picture stops at its end', box: tall, tap: [200, 1190], to: [0, -440] },
])('a double tap enlarges a picture: $name', ({ box, tap, to }) => {
  const offset = doubleTapOffset(box, { x: tap[0], y: tap[1] }, 800)
  expect([offset.x, offset.y]).toEqual(to)
})

// In the second row the fingers are 100 px right of the centre, and doubling makes that 200, so
// the picture moves by -100.
test.each([
  { name: 'at the centre moves nothing', growth: 2, from: [200, 422], to: [200, 422], at: [0, 0] },
  {
    name: 'elsewhere keeps the same point of the picture between the fingers',
    growth: 2,
    from: [300, 422],
    to: [300, 422],
    at: [-100, 0],
  },
  { name: 'can also drag', growth: 1, from: [200, 422], to: [230, 412], at: [30, -10] },
])('a pinch $name', ({ growth, from, to, at }) => {
  const point = ([x, y]: number[]) => ({ x, y })
  const offset = pinchOffset({
    box: wide,
    offset: { x: 0, y: 0 },
    growth,
    from: point(from),
    to: point(to),
  })
  expect([offset.x, offset.y]).toEqual(at)
})

// A picture 800 px wide on a 400 px screen can be dragged by 200 px to either side.
test.each([
  { name: 'inside the picture keeps the position', x: -150, ends: { x: -150 } },
  { name: '79 px past the edge returns to the edge', x: -279, ends: { x: -200 } },
  { name: '80 px past the right edge opens the next one', x: -280, ends: { x: 0, turn: 1 } },
  { name: '80 px past the left edge opens the previous one', x: 280, ends: { x: 0, turn: -1 } },
  { name: 'past the last picture returns to the edge', x: -400, isLast: true, ends: { x: -200 } },
  { name: 'of a narrow picture returns it to the centre', x: -30, width: 300, ends: { x: 0 } },
])('a drag $name', ({ x, width = 800, isLast = false, ends }) => {
  const canTurn = () => !isLast
  expect(positionAfterDrag({ x, pictureWidth: width, screenWidth: 400, canTurn })).toEqual(ends)
})
