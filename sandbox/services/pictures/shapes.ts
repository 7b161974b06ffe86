/*
 * Builds SVG markup as strings for scenes on the sheet. The small helpers return single elements,
 * and the figures join several of them, often inside a group that moves and scales parts drawn
 * around a local origin. Elements paint in string order, so later parts cover earlier ones.
 * Figures that take a Random get their variation from it, so the same seed and the same order of
 * draws give the same picture.
 */
import type { Random } from '../random'

/** Scenes are drawn in this size. The SVG is then scaled and cropped to the requested size. */
export const sheet = { width: 600, height: 400 }

export const circle = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`

export const box = (x: number, y: number, w: number, h: number, fill: string, r = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" ${more}/>`

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`

export const shape = (d: string, fill: string, more = '') =>
  `<path d="${d}" fill="${fill}" ${more}/>`

export const stroke = (d: string, color: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`

export const label = (text: string, x: number, y: number, size: number, fill: string, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" font-family="PingFang SC,Noto Sans SC,WenQuanYi Micro Hei,sans-serif" ${more}>${text}</text>`

export const repeat = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('')

/**
 * The gradient id is fixed, so a drawing has room for one wash; a second would repeat the id. The
 * rectangle covers the whole sheet and therefore has to come before the rest of the scene.
 */
export const wash = (top: string, bottom: string) =>
  `<defs><linearGradient id="w" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient></defs>${box(0, 0, 600, 400, 'url(#w)')}`

/**
 * Starts at the bottom left, rises to y and joins 4 to 6 curves before closing along the bottom
 * edge. With height 100, control points lie 30 to 100 above y and the joints 0 to 30 above it.
 */
export function ridge(random: Random, y: number, height: number, fill: string): string {
  const steps = random.between(4, 6)
  const width = sheet.width / steps
  let line = `M0 400V${y}`
  for (let i = 0; i < steps; i++) {
    const top = y - random.between(height * 0.3, height)
    line += `Q${i * width + width / 2} ${top} ${(i + 1) * width} ${y - random.between(0, height * 0.3)}`
  }
  return shape(`${line}V400Z`, fill)
}

export const cloud = (x: number, y: number, size = 1) =>
  `<g transform="translate(${x} ${y}) scale(${size})" opacity=".85">${box(-26, 0, 92, 20, '#fff', 10)}${circle(-2, 2, 18, '#fff')}${circle(22, -6, 23, '#fff')}${circle(46, 2, 16, '#fff')}</g>`

/**
 * The point x, y is the foot of the trunk, so a larger size makes the tree grow upward from the
 * ground.
 */
export const tree = (x: number, y: number, size: number, fill: string) =>
  `<g transform="translate(${x} ${y}) scale(${size})">${box(-4, -26, 8, 28, '#7a5a43', 2)}${circle(0, -46, 22, fill)}${circle(-14, -32, 15, fill)}${circle(14, -32, 15, fill)}</g>`

export function tower(random: Random, x: number, y: number, w: number, h: number, fill: string) {
  const columns = Math.floor((w - 8) / 15)
  // One flat index fills the grid row by row: with 4 columns, window 6 falls in column 2 of row 1,
  // both counted from 0.
  const windows = repeat(columns * Math.floor((h - 8) / 20), (i) =>
    box(
      x + 9 + (i % columns) * 15,
      y - h + 10 + Math.floor(i / columns) * 20,
      8,
      11,
      random.chance(0.3) ? '#ffe6a3' : '#ffffff55',
      1,
    ),
  )
  return box(x, y - h, w, h, fill, 4) + windows
}

/**
 * Rotation applies before scaling and moving, so the figure leans around a point at its feet.
 */
export const person = (x: number, y: number, size: number, shirt: string, lean = 0) =>
  `<g transform="translate(${x} ${y}) scale(${size}) rotate(${lean})">${stroke('M-4 -22L-9 0M4 -22L10 -2', '#41506b', 6)}${box(-11, -52, 22, 34, shirt, 8)}${stroke('M-9 -46L-18 -30M9 -46L19 -33', shirt, 6)}${circle(0, -63, 10, '#f3c9a5')}${shape('M-11 -63a11 11 0 0 1 22 0q-11 -6 -22 0', '#3b3330')}</g>`
