/*
 * Composes landscapes, interiors and objects from simple shapes, as SVG fragments for a 600 × 400
 * canvas. Each scene is a function that takes its variable colours and positions from the given
 * generator, so the order of the random calls is part of the result. Later shapes cover earlier
 * ones, so scenes are built from the background to the front. Shapes may reach beyond the canvas,
 * where the viewBox cuts them off. The keys of the scenes object also serve as the list of kinds
 * that picture names can use.
 */
import type { Random } from '../random'
import {
  box,
  circle,
  cloud,
  label,
  oval,
  person,
  repeat,
  ridge,
  shape,
  stroke,
  tower,
  tree,
  wash,
} from './shapes'

type Draw = (random: Random) => string

/**
 * Pairs of top and bottom colours for the gradient behind outdoor scenes.
 */
const skies = [
  ['#5fb4ea', '#dff3ff'],
  ['#f7a072', '#ffe8c7'],
  ['#7d8fd6', '#f6c6d8'],
  ['#4aa3a2', '#d9f2e4'],
  ['#24305e', '#7a6fb0'],
] as const
/**
 * The poster scene counts through these with % 6 and kids takes the first three by index, so the
 * length matters there.
 */
const warm = ['#ef7d3c', '#d9624f', '#f0b64a', '#3aa08c', '#3f7fd0', '#6d63c4'] as const
const greens = ['#5aa35c', '#4c9a6a', '#7ba84a', '#d99a3d', '#c8633f'] as const

const sky: Draw = (random) => {
  const [top, bottom] = random.pick(skies)
  // The sun is painted before the clouds, so a cloud at the same place covers it.
  const sun = circle(random.between(90, 510), random.between(60, 130), 30, '#fff3c4')
  return (
    wash(top, bottom) +
    sun +
    cloud(random.between(40, 500), random.between(50, 110)) +
    cloud(random.between(40, 500), 140, 0.7)
  )
}

/**
 * Fills the canvas from y = 250 down. The second box is a faint dark line that marks the edge.
 */
const table = (fill: string) => box(0, 250, 600, 150, fill) + box(0, 250, 600, 6, '#0000001a')

/**
 * Adding, renaming or reordering keys changes sceneNames, and with it the scene that an unknown
 * picture name gets.
 */
export const scenes = {
  // The water starts at y = 260 and covers the feet of the hills. The nine ripples run from y =
  // 275 to 379, so they stay on the water.
  lake: (random) => {
    const green = random.pick(greens)
    return (
      sky(random) +
      ridge(random, 250, 120, '#8fb4c9') +
      ridge(random, 262, 60, '#6c9aa8') +
      box(0, 260, 600, 140, '#7cc3dc') +
      repeat(9, (i) =>
        box(random.between(0, 520), 275 + i * 13, random.between(30, 110), 3, '#ffffff66', 2),
      ) +
      tree(60, 300, 1.5, green) +
      tree(535, 320, 1.9, green) +
      stroke('M250 316q60 26 120 0', '#8a5a3a', 9) +
      shape('M306 312V238L352 304Z', '#fff')
    )
  },
  // The ridges get lower and start further down from back to front, which gives depth. The trees
  // stand 88 units apart, shifted by up to 18 so that the row looks less regular.
  mountain: (random) =>
    sky(random) +
    ridge(random, 290, 190, '#8ea3c4') +
    ridge(random, 310, 110, '#64809f') +
    ridge(random, 350, 60, random.pick(greens)) +
    repeat(7, (i) =>
      tree(40 + i * 88 + random.between(-18, 18), 385, 0.7 + random.next() * 0.5, '#3f7a55'),
    ) +
    person(300, 350, 0.7, random.pick(warm)),
  // Towers start every 98 units and are at most 84 wide, so at least 14 units stay free between
  // them. The lawn starts 2 units above their base, so no gap can show.
  campus: (random) =>
    sky(random) +
    repeat(6, (i) =>
      tower(
        random,
        16 + i * 98,
        330,
        random.between(60, 84),
        random.between(110, 230),
        random.pick(['#5479b4', '#6c8fc2', '#86a5d2', '#b98b6a', '#6ba39a']),
      ),
    ) +
    box(0, 328, 600, 72, '#8fbf7f') +
    repeat(5, (i) => tree(50 + i * 125, 345, 0.9, random.pick(greens))) +
    person(random.between(150, 450), 385, 0.9, random.pick(warm)),
  // The stars come first, so that the moon and the towers hide those behind them. The last tower
  // starts at 520 and is at most 80 wide, so it ends at the right edge at the latest.
  night: (random) =>
    wash('#141b3c', '#4a4680') +
    repeat(40, () => circle(random.between(0, 600), random.between(0, 200), 1.4, '#fff')) +
    circle(470, 80, 28, '#f7f0d0') +
    repeat(7, (i) =>
      tower(random, 4 + i * 86, 345, random.between(56, 80), random.between(90, 240), '#26325a'),
    ) +
    box(0, 343, 600, 57, '#1a2140') +
    repeat(6, (i) => box(i * 110 + 20, 368, 54, 5, '#f7d98b', 2)),
  food: (random) => {
    const soup = random.pick(['#d8452b', '#e8b04a', '#7fae55', '#b86b3a', '#f0dcc0'])
    const bits = ['#8a4a2b', '#fff3d0', '#4fa44a', '#f0653a', '#f5d76e']
    return (
      wash('#ffe9cf', '#f7cfa2') +
      table(random.pick(['#b9743f', '#8f6a52', '#c9a27a'])) +
      oval(300, 262, 190, 92, '#00000022') +
      oval(300, 244, 186, 92, '#f4f0ea') +
      oval(300, 236, 156, 72, soup) +
      repeat(20, () => {
        // Slightly more than a full turn in radians (6.283), so the pieces can lie in any
        // direction.
        const turn = random.next() * 6.3
        // Share of the way from the centre to the rim. Equal steps in distance put the pieces
        // closer together near the middle.
        const far = random.next()
        // The soup's centre is (300, 236). A box is placed by its top left corner, so the start is
        // 8 units further left and up. The reach of 120 × 50 is smaller than the soup's 156 × 72,
        // which leaves room for the size of the pieces.
        return box(
          292 + Math.cos(turn) * 120 * far,
          228 + Math.sin(turn) * 50 * far,
          random.between(10, 30),
          random.between(8, 20),
          random.pick(bits),
          5,
        )
      }) +
      stroke(
        'M240 120q-14 -22 0 -44t0 -44M300 110q-14 -22 0 -44t0 -44M360 120q-14 -22 0 -44t0 -44',
        '#ffffffb0',
        8,
      ) +
      stroke('M470 340L580 170M486 350L596 186', '#7a4526', 7)
    )
  },
  coffee: (random) => {
    // Shared by the handle and the cup. The handle is painted first, so the cup covers both of its
    // ends.
    const cup = random.pick(warm)
    return (
      wash('#f3e6d8', '#dcc3a8') +
      box(60, 40, 200, 170, '#cfe8f5', 6) +
      box(156, 40, 8, 170, '#fff') +
      tree(108, 210, 1.4, random.pick(greens)) +
      table('#9b6b4b') +
      oval(390, 318, 130, 26, '#00000022') +
      stroke('M462 222q56 4 40 52q-10 24 -50 20', cup, 14) +
      shape('M300 190H470V260Q468 316 385 316Q302 316 300 260Z', cup) +
      oval(385, 190, 85, 20, '#fff') +
      oval(385, 191, 74, 15, '#6b4330') +
      shape('M385 198q-22 -14 -10 -18q8 -2 10 5q2 -7 10 -5q12 4 -10 18', '#f3dcc4') +
      box(80, 290, 140, 20, '#3f7fd0', 4) +
      box(92, 272, 124, 18, '#f0b64a', 4)
    )
  },
  // The lines on the screen are indented by 0, 14 or 28 units in turn. The keyboard has two rows
  // of 12 keys: key 13 is in column 1 of row 1, at x = 204.4 and y = 340.
  desk: (random) =>
    wash('#e8eef5', '#cfdbe8') +
    box(410, 60, 120, 84, '#fff', 6) +
    stroke('M428 124l26 -26l22 14l34 -36', random.pick(warm), 5) +
    table('#a9805f') +
    box(140, 96, 260, 160, '#2f3947', 10) +
    box(152, 108, 236, 130, '#1c2430', 4) +
    repeat(8, (i) =>
      box(
        166 + (i % 3) * 14,
        120 + i * 14,
        random.between(50, 170),
        6,
        random.pick(['#7fc7ff', '#ffb86b', '#a5e075', '#d0a8ff']),
        3,
      ),
    ) +
    box(240, 256, 60, 26, '#3c4858') +
    box(200, 280, 140, 9, '#3c4858', 4) +
    box(180, 318, 190, 42, '#eef2f6', 8) +
    repeat(24, (i) =>
      box(190 + (i % 12) * 14.4, 326 + Math.floor(i / 12) * 14, 11, 10, '#c4ceda', 2),
    ) +
    box(440, 262, 46, 60, random.pick(warm), 8),
  books: (random) =>
    wash('#f5ecdf', '#e5d3ba') +
    repeat(
      3,
      (row) =>
        box(30, 130 + row * 118, 540, 12, '#8a6244', 2) +
        repeat(17, (i) => {
          // Needed twice, for the top edge and for the size, so that each book stands on its
          // shelf: on the shelf at y = 248, a book of height 70 starts at 178. The space between
          // shelves is 106 units, so the tallest book, 94, still fits.
          const height = random.between(62, 94)
          // Books are at most 28 wide and start every 30 units, so they never overlap.
          return box(
            42 + i * 30,
            130 + row * 118 - height,
            random.between(18, 28),
            height,
            random.pick([...warm, '#8a7fd0', '#a9b8c6']),
            3,
          )
        }),
    ),
  // The runners alternate between y = 330 and 362, close to the lane lines at 328 and 364.
  run: (random) =>
    sky(random) +
    ridge(random, 260, 50, random.pick(greens)) +
    box(0, 256, 600, 144, '#c8634a') +
    repeat(3, (i) => box(0, 292 + i * 36, 600, 4, '#ffffffb0')) +
    repeat(4, (i) => person(90 + i * 135, 330 + (i % 2) * 32, 1.5, random.pick(warm), 9)),
  // The floor is a trapezoid that widens to 800 units at the bottom, which suggests perspective.
  // The net comes before the players, so they stand in front of it.
  court: (random) =>
    wash('#d8ecf5', '#f4f8fa') +
    shape('M0 220H600L700 400H-100Z', random.pick(['#4c9a6a', '#c98f4f', '#3f7fb8'])) +
    stroke('M60 250H540M20 340H580M300 222V400', '#ffffffcc', 5) +
    box(60, 196, 480, 46, '#ffffff88') +
    box(56, 180, 6, 74, '#555') +
    box(538, 180, 6, 74, '#555') +
    person(170, 330, 1.7, random.pick(warm), -8) +
    person(440, 320, 1.6, random.pick(warm), 8) +
    circle(random.between(230, 380), random.between(90, 150), 9, '#fff6a8'),
  cat: (random) => {
    // One colour for the tail, body, head and ears, which overlap and must look like one shape.
    // The body covers the start of the tail.
    const fur = random.pick(['#f2a154', '#8d939c', '#f4ead8', '#54473f'])
    return (
      wash('#ffe9d6', '#ffd5c0') +
      oval(300, 390, 300, 60, '#d98f76') +
      stroke('M410 340q100 -20 70 -120', fur, 30) +
      oval(300, 330, 120, 90, fur) +
      circle(300, 205, 90, fur) +
      shape('M216 180L222 88L282 126ZM384 180L378 88L318 126Z', fur) +
      circle(264, 200, 12, '#2b2b2b') +
      circle(336, 200, 12, '#2b2b2b') +
      circle(268, 196, 4, '#fff') +
      circle(340, 196, 4, '#fff') +
      shape('M290 226h20l-10 11Z', '#e2766b') +
      stroke(
        'M300 238q-12 16 -24 4M300 238q12 16 24 4M200 222l46 8M200 246l46 -4M400 222l-46 8M400 246l-46 -4',
        '#2b2b2b99',
        3,
      )
    )
  },
  flower: (random) => {
    const petal = random.pick(['#f48fb1', '#f6c445', '#b39ddb', '#ff8a65', '#ffffff'])
    return (
      wash('#cdeaf0', '#e9f5d9') +
      ridge(random, 330, 40, '#8fbf7f') +
      repeat(9, (i) => {
        // The stem, petals and centre all use this point, so the random shift has to be drawn once
        // per flower.
        const x = 40 + i * 65 + random.between(-12, 12)
        const y = random.between(130, 270)
        // Seven petals at steps of 0.9 radians reach 5.4, which leaves 0.88 to the full circle, so
        // they look evenly spread. The centre comes last and covers their inner edges.
        return (
          stroke(`M${x} ${y}Q${x + 12} 330 ${x} 400`, '#5a9a56', 5) +
          repeat(7, (k) =>
            circle(x + Math.cos(k * 0.9) * 19, y + Math.sin(k * 0.9) * 19, 13, petal),
          ) +
          circle(x, y, 11, '#d98a2b')
        )
      })
    )
  },
  // The last road mark runs from 576 to 626 and is cut off at the right edge, so the road seems to
  // continue.
  bus: (random) =>
    sky(random) +
    repeat(4, (i) => tower(random, 20 + i * 150, 290, 80, random.between(90, 180), '#86a5d2')) +
    box(0, 288, 600, 112, '#8a93a0') +
    repeat(7, (i) => box(i * 96, 372, 50, 5, '#fff')) +
    box(110, 176, 340, 142, random.pick(warm), 22) +
    repeat(5, (i) => box(130 + i * 62, 196, 50, 46, '#e9f6ff', 5)) +
    box(110, 262, 340, 10, '#ffffffcc') +
    circle(180, 320, 28, '#333b45') +
    circle(380, 320, 28, '#333b45') +
    circle(180, 320, 12, '#cfd6dd') +
    circle(380, 320, 12, '#cfd6dd') +
    box(510, 150, 8, 170, '#555f6b') +
    box(484, 134, 62, 40, '#2f6fd0', 5) +
    label('班车', 497, 161, 18, '#fff'),
  // The back of the sofa is painted before the seat that overlaps it. Their colours are picked
  // separately, so they can come from different pairs.
  room: (random) =>
    wash('#f6efe6', '#eadfce') +
    box(60, 50, 150, 130, '#bfe3f5', 4) +
    box(131, 50, 8, 130, '#fff') +
    box(0, 300, 600, 100, '#c79f78') +
    box(260, 210, 280, 80, random.pick(['#5c8fb5', '#7fa67a', '#c58a73', '#8d86b8']), 20) +
    box(240, 240, 320, 70, random.pick(['#4d7d9f', '#6d9468', '#b27963', '#7a73a6']), 18) +
    box(280, 226, 70, 50, random.pick(warm), 10) +
    box(300, 70, 90, 110, '#fff', 3) +
    box(312, 82, 66, 86, random.pick(warm), 2) +
    box(100, 250, 8, 70, '#7a5a43') +
    shape('M74 250L90 196H120L136 250Z', '#f6d58a') +
    oval(300, 356, 150, 24, '#ffffff66'),
  // The screen leaves a frame of 9 units at the sides and 12 at the top and bottom. The ear pads
  // are painted after the headband and cover its ends at x = 402 and 494.
  gadget: (random) =>
    wash(random.pick(['#dfe9f7', '#f4e4ef', '#e0f1ea', '#fbeed8']), '#ffffff') +
    oval(300, 350, 220, 24, '#0000001f') +
    box(200, 60, 150, 284, '#20262f', 24) +
    box(209, 72, 132, 260, random.pick(['#3f7fd0', '#ef7d3c', '#6d63c4', '#3aa08c']), 16) +
    circle(275, 170, 40, '#ffffff55') +
    box(226, 240, 98, 10, '#ffffffaa', 5) +
    box(226, 262, 66, 10, '#ffffff77', 5) +
    stroke('M402 300V210a46 46 0 0 1 92 0V300', '#3b4450', 14) +
    box(384, 262, 38, 72, '#3b4450', 16) +
    box(474, 262, 38, 72, '#3b4450', 16),
  // Each balloon string starts 21 units below the balloon's centre, which is its vertical radius,
  // so the two stay joined if both formulas change together.
  kids: (random) =>
    sky(random) +
    box(0, 290, 600, 110, '#8fc978') +
    stroke('M120 300L190 110L260 300M130 300L190 110M380 300L380 130L520 290', '#d9624f', 9) +
    stroke('M190 112V230M172 230H208', '#6b7480', 4) +
    person(190, 258, 0.9, random.pick(warm)) +
    person(420, 330, 1.1, random.pick(warm)) +
    person(320, 366, 1, random.pick(warm)) +
    circle(360, 356, 13, '#f0b64a') +
    repeat(
      3,
      (i) =>
        oval(440 + i * 46, 70 + i * 14, 17, 21, warm[i]) +
        stroke(`M${440 + i * 46} ${91 + i * 14}q6 40 -6 70`, '#8a93a0', 2),
    ),
  // The five people take the colours 2, 3, 4, 5 and 0 of the list, so neighbours always differ.
  poster: (random) => {
    const color = random.pick(warm)
    return (
      wash(color, '#ffffff') +
      repeat(12, () =>
        circle(random.between(0, 600), random.between(0, 400), random.between(10, 60), '#ffffff2b'),
      ) +
      label(
        random.pick(['一起出发', '好久不见', '周末见', '读书会', '开放日', '新的一年']),
        300,
        190,
        74,
        '#fff',
        'text-anchor="middle" font-weight="bold"',
      ) +
      label('园区社团联合会', 300, 240, 24, '#ffffffdd', 'text-anchor="middle"') +
      repeat(5, (i) => person(120 + i * 90, 380, 1.3, warm[(i + 2) % 6]))
    )
  },
} satisfies Record<string, Draw>

export type Scene = keyof typeof scenes
/**
 * Object.keys returns plain strings, so the cast restores the names. It holds as long as the
 * object gets no further keys at run time.
 */
export const sceneNames = Object.keys(scenes) as Scene[]
