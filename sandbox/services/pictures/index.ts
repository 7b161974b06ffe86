/*
 * Turns a picture name into a complete SVG document. The name is split from its optional size and
 * extension, then draw looks for a notice, a fixed picture type or a scene, in this order. The
 * drawing keeps its own coordinate system, and the outer svg element scales it to the requested
 * size.
 */
import { seeded } from '../random'
import { emojiDrawings, stickerDrawings } from './emojis'
import { face, sign } from './faces'
import { type Scene, sceneNames, scenes } from './scenes'
import { box, label, repeat, wash } from './shapes'

function notice(width: number, height: number): string {
  const random = seeded(height)
  // The header and margins take 190 units and each row 34: a height of 400 gives 210 / 34, so 6
  // rows.
  const lines = Math.floor((height - 190) / 34)
  return (
    box(0, 0, width, height, '#fffdf8') +
    box(0, 0, width, 96, '#ef7d3c') +
    label('园区生活手册（长图）', width / 2, 62, 34, '#fff', 'text-anchor="middle"') +
    repeat(lines, (i) =>
      i % 9 === 0
        ? label(
            `${Math.floor(i / 9) + 1}. ${random.pick(['班车与停车', '食堂与餐补', '图书与场馆', '报修与保洁', '访客与快递'])}`,
            40,
            160 + i * 34,
            24,
            '#c85a1e',
          )
        : box(40, 146 + i * 34, random.between(width * 0.5, width - 80), 12, '#d5dbe2', 6),
    )
  )
}

interface Drawing {
  width: number
  height: number
  body: string
}

/**
 * The numbers are the size of the drawing's coordinate system. A body that returns undefined, as
 * for an unknown emoji, makes draw go on to the scenes.
 */
const pictureTypes: [RegExp, (name: string) => string | undefined, number, number][] = [
  [/^face-/, face, 100, 100],
  [/^sign-/, sign, 100, 100],
  [/^emoji-/, (name) => emojiDrawings[name.slice(6)], 100, 100],
  [/^organize-user-bg-dark$/, () => wash('#22344c', '#2a2638'), 600, 400],
  [/^sticker-/, (name) => stickerDrawings[name.slice(8)], 160, 120],
]

function draw(name: string, width: number, height: number): Drawing {
  if (name.startsWith('notice')) return { width, height, body: notice(width, height) }
  for (const [pattern, body, w, h] of pictureTypes) {
    const drawn = pattern.test(name) && body(name)
    if (drawn) return { width: w, height: h, body: drawn }
  }
  const [kind, variant = ''] = name.split('-')
  const random = seeded(name)
  const scene = kind in scenes ? (kind as Scene) : random.pick(sceneNames)
  // The name `lake-4` gives the scene lake with the seed `lake4`. An unknown kind gets a scene
  // chosen by its whole name.
  return { width: 600, height: 400, body: scenes[scene](seeded(scene + variant)) }
}

/** Draws the picture for a name such as `lake-4_1200x800.jpg`, always as SVG. */
export function picture(file: string, size?: { width: number; height: number }): string {
  const [, name, w, h] = /^(.*?)(?:_(\d+)x(\d+))?(?:\.\w+)?$/.exec(file) ?? ['', file]
  const defaultSize = { width: Number(w) || 600, height: Number(h) || 400 }
  const drawing = draw(name, defaultSize.width, defaultSize.height)
  // The caller's size wins if both sides are set, then the size in the file name, then the
  // drawing's own.
  const { width, height } = size?.width && size.height ? size : w ? defaultSize : drawing
  // The picture fills the size and is cropped, not distorted: at 400 × 400, a 600 × 400 scene
  // loses 100 units on the left and right.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${drawing.width} ${drawing.height}" preserveAspectRatio="xMidYMid slice">${drawing.body}</svg>`
}
