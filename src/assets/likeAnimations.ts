/**
 * Data for the animation player: the outlined thumb tips over, then the filled one swings up. Drawn
 * on the same 24-unit grid as the icons.
 */

type Color = [number, number, number]
/**
 * `value` is a plain number for an angle or an opacity and a list for a position or a scale.
 */
type Key = [frame: number, value: number | number[]]
/** Coordinates, then the Bézier handles before and after the point, relative to it. */
type Point = [x: number, y: number, ...handles: number[]]

/**
 * The channels run from 0 to 1, not to 255: 0.91 stands for about 232.
 */
const accent: Color = [0.91, 0.459, 0.137]
const grey: Color = [0.55, 0.55, 0.55]
const black: Color = [0.15, 0.15, 0.15]
const white: Color = [0.87, 0.87, 0.87]

/** `x`: left edge of the hand. The filled icon has a gap between hand and cuff. */
const hand = (x: number): Point[] => [
  [x, 10.5],
  [11, 4.2, -0.3, 0.6, 0.3, -0.6],
  [12.6, 3.4, -0.7, -0.1, 1.5, 0.2],
  [14.7, 6.4, 0.3, -1.4],
  [14, 9.7],
  [18.5, 9.7, 0, 0, 1.5, 0],
  [20.7, 12.6, 0.4, -1.5],
  [19.2, 18, 0, 0, -0.3, 1.2],
  [16.7, 20, 1.2, 0],
  [x, 20],
]
/**
 * `x`: right edge of the cuff. Only its left corners are rounded.
 */
const cuff = (x: number): Point[] => [
  [x, 10.5],
  [4.5, 10.5, 0, 0, -0.55, 0],
  [3.5, 11.5, 0, -0.55],
  [3.5, 19, 0, 0, 0, 0.55],
  [4.5, 20, -0.55, 0],
  [x, 20],
]
/**
 * Three open lines: the two bars of the plus, then the 1.
 */
const plusOne: Point[][] = [
  [
    [9, 12],
    [12, 12],
  ],
  [
    [10.5, 10.5],
    [10.5, 13.5],
  ],
  [
    [13.7, 10.7],
    [15, 9.9],
    [15, 14.1],
  ],
]

/**
 * A property with one value for the whole animation, as opposed to `moving`.
 */
const still = (k: unknown) => ({ a: 0, k })

/**
 * `flat` turns a single number into a list, 50 into [50], and leaves lists as they are. The
 * handles `i` and `o` make each change start and end gently.
 */
const moving = (...keys: Key[]) => ({
  a: 1,
  k: keys.map(([t, value]) => ({
    t,
    s: [value].flat(),
    i: { x: [0.4], y: [1] },
    o: { x: [0.3], y: [0] },
  })),
})

/**
 * Splits each point into vertex, handle before and handle after: [11, 4.2, -0.3, 0.6, 0.3, -0.6]
 * gives [11, 4.2], [-0.3, 0.6] and [0.3, -0.6]. Omitted handles become 0, which makes a corner.
 */
function path(points: Point[], closed: boolean) {
  const pairs = (from: number) => points.map((p) => [p[from] ?? 0, p[from + 1] ?? 0])
  return { ty: 'sh', ks: still({ c: closed, v: pairs(0), i: pairs(2), o: pairs(4) }) }
}

const stroke = (color: Color, width: number) => {
  return { ty: 'st', c: still([...color, 1]), o: still(100), w: still(width), lc: 2, lj: 2 }
}
const fill = { ty: 'fl', c: still([...accent, 1]), o: still(100), r: 1 }

interface Options {
  /** Version of the animation format. */
  v: string
  size: number
  fps: number
  first: number
  last: number
  outline: Color
  /** Width of the button's icon divided by that of the animation, which is shown in its place. */
  share: number
  withPlusOne: boolean
}

function thumbUp({ v, size, fps, first, last, outline, share, withPlusOne }: Options) {
  // Turns a part of the duration into a whole frame: with frames 4 to 26, `at(0.3)` is 10.6,
  // rounded to 11.
  const at = (part: number) => Math.round(first + (last - first) * part)
  // Percentage that enlarges the 24-unit grid to the size of the icon. For size 96 and share 16 /
  // 28 it is about 229, so 24 units become about 55 pixels.
  const scale = (size * share * 100) / 24
  const scaled = (factor: number) => [scale * factor, scale * factor, 100]

  // `motion` comes last in `ks` and so replaces the still defaults. The anchor [12, 12] is the
  // middle of the grid and lies on the middle of the picture, so the hand turns and grows around
  // its centre. The layer ends one frame after `last` so that it still shows on that frame.
  const layer = (ind: number, shapes: unknown[], motion: object) => {
    const ks = {
      o: still(100),
      r: still(0),
      p: still([size / 2, size / 2, 0]),
      a: still([12, 12, 0]),
      s: still(scaled(1)),
      ...motion,
    }
    const transform = { ty: 'tr', p: still([0, 0]), a: still([0, 0]), s: still([100, 100]) }
    const group = { ty: 'gr', it: [...shapes, { ...transform, r: still(0), o: still(100) }] }
    return { ind, ty: 4, sr: 1, ks, ao: 0, shapes: [group], ip: first, op: last + 1, st: 0, bm: 0 }
  }

  const swing = {
    r: moving([first, 0], [at(0.3), 50], [at(0.6), -13], [at(0.85), 0]),
    s: moving(
      [first, scaled(1)],
      [at(0.3), scaled(0.88)],
      [at(0.6), scaled(1.12)],
      [at(0.85), scaled(1)],
    ),
  }
  // Both layers swing alike while one fades in and the other out over the same frames, 7 to 13 of
  // 28, so they look like one hand.
  const appear = moving([at(0.25), 0], [at(0.45), 100])
  const vanish = moving([at(0.25), 100], [at(0.45), 0])
  // Moves upwards, as y grows downwards: for size 200 from 60 to 24.
  const rise = {
    p: moving([at(0.25), [size * 0.8, size * 0.3, 0]], [last, [size * 0.8, size * 0.12, 0]]),
    o: moving([at(0.25), 0], [at(0.4), 100], [at(0.75), 100], [last, 0]),
  }

  // Of the 2.5 units between 5.9 and 8.4 the strokes cover 0.75 on each side, so a gap of 1 stays
  // visible. The outlined shapes share their edge at 7.7.
  const filled = [path(hand(8.4), true), path(cuff(5.9), true), fill, stroke(accent, 1.5)]
  const outlined = [path(hand(7.7), true), path(cuff(7.7), true), stroke(outline, 1.5)]
  const plus = [...plusOne.map((line) => path(line, false)), stroke(accent, 1.1)]
  const layers = [
    layer(2, filled, { ...swing, o: appear }),
    layer(3, outlined, { ...swing, o: vanish }),
  ]
  // The first layer in the list is drawn on top.
  if (withPlusOne) layers.unshift(layer(1, plus, rise))
  return { v, fr: fps, ip: first, op: last, w: size, h: size, ddd: 0, assets: [], layers }
}

export const likeAnimationComment = thumbUp({
  v: '5.6.6',
  size: 96,
  fps: 25,
  first: 0,
  last: 28,
  outline: grey,
  share: 16 / 28,
  withPlusOne: true,
})
export const likeAnimationPost = thumbUp({
  v: '5.9.4',
  size: 200,
  fps: 25,
  first: 4,
  last: 26,
  outline: accent,
  share: 20 / 40,
  withPlusOne: true,
})
export const likeAnimationBottomLight = thumbUp({
  v: '5.6.9',
  size: 200,
  fps: 30,
  first: 0,
  last: 32,
  outline: black,
  share: 22 / 40,
  withPlusOne: true,
})
export const likeAnimationBottomDark = thumbUp({
  v: '5.6.9',
  size: 200,
  fps: 25,
  first: 0,
  last: 27,
  outline: white,
  share: 22 / 40,
  withPlusOne: false,
})
