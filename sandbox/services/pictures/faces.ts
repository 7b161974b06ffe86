/*
 * Draws square avatars as SVG fragments of 100 × 100 units: a portrait, or a word on a coloured
 * ground. The seed feeds one random generator per picture, and each choice takes the next value
 * from it. Adding, removing or reordering choices therefore changes the pictures of existing
 * seeds.
 */
import { seeded } from '../random'
import { box, circle, label, oval, shape, stroke } from './shapes'

const backs = ['#ffd9b8', '#cfe6ff', '#d6f0da', '#e6dcff', '#ffd6dc', '#fdeeb5', '#cdeef0']
const hairs = ['#2e2a28', '#4a3529', '#6b4a34', '#1f2733', '#8a5b3c']
/**
 * Also the background colours of sign, whose word is white, so light colours would make it hard to
 * read.
 */
const shirts = ['#ef7d3c', '#3f7fd0', '#3aa08c', '#d9624f', '#6d63c4', '#47566b']

export function face(seed: string): string {
  const random = seeded(`face${seed}`)
  // Picked once, because long hair and the fringe must have the same colour. Long hair is painted
  // before the skin, so it shows behind the head.
  const hair = random.pick(hairs)
  const skin = random.pick(['#f6cfae', '#efc09a', '#fadcc2'])
  const long = random.chance(0.45)
  return (
    box(0, 0, 100, 100, random.pick(backs)) +
    (long ? box(25, 32, 50, 50, hair, 22) : '') +
    box(20, 76, 60, 40, random.pick(shirts), 20) +
    box(42, 62, 16, 22, skin, 7) +
    oval(50, 48, 20, 23, skin) +
    shape(
      random.pick([
        'M29 47Q28 22 50 21T71 47Q66 34 52 33T29 47',
        'M29 48Q26 20 52 21T71 46Q60 40 46 31Q40 40 29 48',
      ]),
      hair,
    ) +
    circle(42, 50, 2.3, '#2b2b2b') +
    circle(58, 50, 2.3, '#2b2b2b') +
    stroke(random.pick(['M43 59q7 6 14 0', 'M45 60h10', 'M44 58q6 8 12 0']), '#a2553f', 2) +
    (random.chance(0.35)
      ? stroke(
          'M35 50a7 7 0 1 0 14 0a7 7 0 1 0 -14 0M51 50a7 7 0 1 0 14 0a7 7 0 1 0 -14 0M49 49h2',
          '#33405a',
          1.8,
        )
      : '')
  )
}

/** Draws a picture with a word, for organisations and for users without a portrait. */
export function sign(seed: string): string {
  const random = seeded(`sign${seed}`)
  const words = [
    '服',
    '行',
    '工',
    '图',
    '食',
    '运',
    '安',
    '学',
    '宣',
    '橘',
    '云',
    '鲸',
    '风',
    '星',
    '茶',
  ]
  return (
    box(0, 0, 100, 100, random.pick(shirts)) +
    circle(80, 18, 34, '#ffffff22') +
    label(random.pick(words), 50, 67, 48, '#fff', 'text-anchor="middle"')
  )
}
