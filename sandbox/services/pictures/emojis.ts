/*
 * Holds hand-drawn SVG fragments for emojis and stickers, looked up by name. Most faces are joined
 * from the shared head, eyes and smile plus their own parts. SVG paints in document order, so the
 * order of the joined strings decides what covers what: the head or background comes first and
 * details follow. The fragments have no svg element of their own, so the code that uses them must
 * supply one with a matching viewBox.
 */
import { box, circle, label, oval, shape, stroke } from './shapes'

/**
 * Spans 4 to 96 in both directions, which leaves a margin of 4 units. It is opaque, so it must
 * come before the parts of the face.
 */
const head = circle(50, 50, 46, '#ffd14d')
/**
 * The eyes lie 16 units to the left and right of the centre line at x = 50.
 */
const eyes = circle(34, 42, 5, '#5b3a1a') + circle(66, 42, 5, '#5b3a1a')
/**
 * Runs from (28, 60) to (72, 60). The control point is 24 units lower, so the curve itself sinks
 * by half of that, to y = 72.
 */
const smile = stroke('M28 60q22 24 44 0', '#5b3a1a', 5)

/** SVG content, 100 × 100 units. */
export const emojiDrawings: Record<string, string> = {
  smile: head + eyes + smile,
  laugh:
    head +
    stroke('M26 44q8 -12 16 0M58 44q8 -12 16 0', '#5b3a1a', 5) +
    shape('M26 56h48q-4 28 -24 28t-24 -28', '#7a2d12'),
  love:
    head +
    shape(
      'M34 54q-20 -16 -8 -22q6 -2 8 5q2 -7 8 -5q12 6 -8 22M66 54q-20 -16 -8 -22q6 -2 8 5q2 -7 8 -5q12 6 -8 22',
      '#e0483e',
    ) +
    smile,
  cry: head + eyes + stroke('M32 72q18 -16 36 0', '#5b3a1a', 5) + oval(28, 62, 6, 12, '#5fb4ea'),
  cool:
    head +
    box(20, 34, 26, 16, '#26313f', 5) +
    box(54, 34, 26, 16, '#26313f', 5) +
    stroke('M46 38h8', '#26313f', 4) +
    smile,
  think:
    head + eyes + stroke('M38 66h22M58 28l14 -4', '#5b3a1a', 5) + circle(38, 86, 11, '#f0b64a'),
  surprise: head + eyes + oval(50, 68, 10, 13, '#7a2d12'),
  sleep:
    head + stroke('M26 44h16M58 44h16M42 66h16', '#5b3a1a', 5) + label('z', 74, 24, 28, '#3f7fd0'),
  thumb: shape(
    'M20 46h16v42h-16ZM40 46l14 -36q14 0 10 18l-3 12h22q10 2 8 12l-6 28q-2 8 -10 8H40Z',
    '#ffc23d',
  ),
  clap: shape(
    'M28 84L14 52q-2 -10 8 -10l8 12l-6 -34q2 -10 11 -4l10 26l2 -32q6 -10 12 0l2 34l8 -20q10 -6 10 4l-6 40q-6 26 -26 26q-12 0 -21 -10',
    '#ffc23d',
  ),
  heart: shape('M50 88Q-8 46 18 20Q38 6 50 32Q62 6 82 20Q108 46 50 88', '#e0483e'),
  rose:
    stroke('M50 50V94M50 76q18 -2 20 -14', '#4c9a56', 6) +
    circle(50, 34, 24, '#d9364f') +
    stroke('M38 32q12 -16 24 0q-8 14 -18 4', '#8f1f35', 4),
  coffee:
    shape('M20 34H70V66q0 20 -25 20t-25 -20Z', '#b0714a') +
    stroke('M70 42q20 0 16 16t-18 12M34 24q-6 -8 0 -16M52 24q-6 -8 0 -16', '#8a5a3a', 6),
  party:
    shape('M12 90L36 34L68 66Z', '#f0b64a') +
    stroke('M54 40q4 -20 22 -16M66 52q20 -10 22 8M48 26l-4 -14M78 34l12 -8', '#d9624f', 5),
}

/** Stickers that users send instead of a text. SVG content, 160 × 120 units. */
export const stickerDrawings: Record<string, string> = {
  hug:
    box(0, 0, 160, 120, '#fff3e0', 18) +
    circle(58, 58, 30, '#f2a154') +
    circle(102, 58, 30, '#a9b1bb') +
    [50, 66, 94, 110].map((x) => circle(x, 54, 3.5, '#4a3426')).join('') +
    stroke('M52 66q6 6 12 0M96 66q6 6 12 0', '#4a3426', 3) +
    stroke('M36 92q44 30 88 0', '#f2a154', 16) +
    label('抱抱', 80, 24, 20, '#b0562a', 'text-anchor="middle"'),
  cheer:
    box(0, 0, 160, 120, '#e3f2fd', 18) +
    circle(80, 70, 32, '#ffd14d') +
    circle(70, 64, 4, '#333') +
    circle(90, 64, 4, '#333') +
    stroke('M66 78q14 14 28 0M44 60L22 30M116 60L138 30', '#5b3a1a', 5) +
    label('加油！', 80, 28, 22, '#2f6fb0', 'text-anchor="middle"'),
}
