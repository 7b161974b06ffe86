import { expect, test } from 'vitest'
import { doubleTapOffset, edgeRule, pinchOffset } from './gestureMath'

const wide = { left: 0, top: 272, width: 400, height: 300 }
const tall = { left: 0, top: 0, width: 400, height: 1200 }

test.each([
  { name: 'the tapped point stays under the finger', box: wide, tap: [150, 400], to: [50, 0] },
  { name: 'near the right edge the edges meet', box: wide, tap: [380, 400], to: [-200, 0] },
  { name: 'near the left edge too', box: wide, tap: [20, 400], to: [200, 0] },
  { name: 'a tall picture also moves up', box: tall, tap: [200, 700], to: [0, -100] },
  { name: 'but not past its end', box: tall, tap: [200, 1190], to: [0, -440] },
])('a double tap: $name', ({ box, tap, to }) => {
  const offset = doubleTapOffset(box, { x: tap[0], y: tap[1] }, 800)
  expect([offset.x, offset.y]).toEqual(to)
})

test.each([
  { name: 'around its middle it stays', growth: 2, from: [200, 422], to: [200, 422], at: [0, 0] },
  { name: 'elsewhere the point stays', growth: 2, from: [300, 422], to: [300, 422], at: [-100, 0] },
  { name: 'it follows the fingers', growth: 1, from: [200, 422], to: [230, 412], at: [30, -10] },
])('a pinch: $name', ({ growth, from, to, at }) => {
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

// A picture of 800 on a screen of 400 can be dragged by 200 to either side.
test.each([
  { name: 'inside it stays', x: -150, ends: { x: -150 } },
  { name: '79 past the edge comes back', x: -279, ends: { x: -200 } },
  { name: '80 past the right edge turns on', x: -280, ends: { x: 0, turn: 1 } },
  { name: '80 past the left edge turns back', x: 280, ends: { x: 0, turn: -1 } },
  { name: 'where nothing follows it comes back', x: -400, isLast: true, ends: { x: -200 } },
  { name: 'a narrow picture rests in the middle', x: -30, width: 300, ends: { x: 0 } },
])('a drag: $name', ({ x, width = 800, isLast = false, ends }) => {
  const canTurn = () => !isLast
  expect(edgeRule({ x, pictureWidth: width, screenWidth: 400, canTurn })).toEqual(ends)
})
