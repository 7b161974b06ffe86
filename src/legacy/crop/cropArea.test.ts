/*
 * Each case fits a picture to a 400 × 800 page, applies one drag or pinch, and checks which part
 * of the picture ends up in the 360 × 270 crop box.
 */
import { expect, test } from 'vitest'
import { cropBox, fitPicture, movePicture, partInBox } from './cropArea'

const page = { width: 400, height: 800 }
const box = cropBox(page, { width: 360, height: 270 })
const wide = { width: 1600, height: 800 }
const small = { width: 120, height: 90 }
const at = (x: number, y: number, spread = 1) => ({ x, y, spread })

test.each([
  {
    what: 'the middle of the picture at first',
    picture: wide,
    to: at(0, 0),
    x: 266.7,
    width: 1066.7,
  },
  { what: 'the left end after a long drag to the right', picture: wide, to: at(999, 50), x: 0 },
  { what: 'the right end after a long drag to the left', picture: wide, to: at(-999, 0), x: 533.3 },
  {
    what: 'half the width after spreading the fingers to twice their distance',
    picture: wide,
    to: at(0, 0, 2),
    x: 533.3,
    width: 533.3,
  },
  {
    what: 'the whole of a small picture, even after pinching it smaller',
    picture: small,
    to: at(0, 0, 0.1),
    x: 0,
    width: 120,
  },
])('the crop box shows $what', ({ picture, to, x, width }) => {
  // Without grips, `movePicture` just enforces the minimum zoom. The wide picture fits the page at
  // scale 0.25, but must grow to 270 / 800 = 0.3375 to fill the box, which then shows 360 / 0.3375
  // = 1066.7 pixels of its width.
  const first = movePicture(fitPicture(picture, page), picture, box)
  const part = partInBox(movePicture(first, picture, box, at(0, 0), to), picture, box)
  expect(part.x).toBeCloseTo(x, 1)
  expect(part.width / part.height).toBeCloseTo(4 / 3)
  if (width) expect(part.width).toBeCloseTo(width, 1)
})
