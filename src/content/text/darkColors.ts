/*
 * Adapts inline colours of user texts to dark mode. Each colour is normalized, parsed and blended
 * with white, and its average and saturation then decide whether it counts as near white or near
 * black. `adaptDarkColors` handles backgrounds first and marks bright ones that stay, because the
 * text colours depend on these marks.
 */
import { appearanceRules } from '#appearanceRules'
import { isDarkMode } from '../../core/state/display'

const namedColorTable: Record<string, string> = {
  windowtext: '#000000',
  red: '#ff0000',
  green: '#008000',
  blue: '#0000ff',
  yellow: '#ffff00',
  black: '#000000',
  white: '#ffffff',
  gray: '#808080',
  brown: '#964b00',
  purple: '#800080',
  pink: '#ffc0cb',
  orange: '#ffa500',
  turquoise: '#00ffff',
  violet: '#7f00ff',
  beige: '#f5f5dc',
  silver: '#c0c0c0',
  gold: '#ffd700',
}

function normalizeColor(color: unknown = ''): string {
  if (typeof color !== 'string') return ''
  const text = color.trim().toLowerCase()
  // Doubles each digit: `#333` becomes `#333333`.
  if (/^#[\da-f]{3,4}$/.test(text)) return text.replace(/[\da-f]/g, '$&$&')
  // The own-property check keeps words such as `constructor` from finding inherited members.
  // Unknown names are returned as they are and give NaN channels later.
  return Object.prototype.hasOwnProperty.call(namedColorTable, text) ? namedColorTable[text] : text
}

interface Color {
  r: number
  g: number
  b: number
  a: number
}

/** Unreadable channels are NaN, so that the colour matches no other one. */
function parseColor(color: string): Color {
  if (color.startsWith('#')) {
    const [r, g, b, a] = [1, 3, 5, 7].map((at) => Number.parseInt(color.slice(at, at + 2), 16))
    // Without alpha digits, `a` is NaN and becomes 1.
    return { r, g, b, a: a / 255 || 1 }
  }
  const numbers =
    /^rgb.*?(\d{1,3}), *(\d{1,3}), *(\d{1,3})(?:, *(\d+(?:\.\d+)?))?/.exec(color) ?? []
  const [r, g, b, a] = [1, 2, 3, 4].map((group) => Number(numbers[group]))
  return { r, g, b, a: a || 1 }
}

function colorMetrics(color: string) {
  const { a, ...channels } = parseColor(color)
  // Blends with white by opacity: black with alpha 0.5 gives 0 * 0.5 + 255 * 0.5 = 127.5 per
  // channel.
  const [r, g, b] = [channels.r, channels.g, channels.b].map((c) => c * a + 255 * (1 - a))
  const saturation = Math.max(r, g, b) - Math.min(r, g, b)
  return { average: (r + g + b) / 3, r, g, b, saturation }
}

/**
 * Largest distance between averages: greys from 204 up count as near white.
 */
const AVERAGE_RANGE = 51

function isNearColor(
  color: string,
  reference = '#ffffff',
  second = 'rgba(255, 255, 255, 0.86)',
): boolean {
  const { average, saturation } = colorMetrics(normalizeColor(color))
  return (
    saturation <= appearanceRules.greySaturation &&
    [reference, second].some(
      (other) => Math.abs(average - colorMetrics(other).average) <= AVERAGE_RANGE,
    )
  )
}

/**
 * The second reference has an average of 26, which extends the range up to 77.
 */
const isNearBlack = (color: string) => isNearColor(color, '#000000', '#1a1a1a')

const isBright = (color: string): boolean => {
  const { r, g, b } = colorMetrics(normalizeColor(color))
  // Weighted brightness: yellow gives 76.5 + 150.45, about 227, and is bright. NaN compares as
  // false, so an unreadable colour isn't.
  return 0.3 * r + 0.59 * g + 0.11 * b > 140
}

/**
 * In dark mode, replaces white backgrounds, black text and black borders by colours of the theme.
 * Black text on other bright backgrounds stays black.
 */
export function adaptDarkColors(element?: Element | null): void {
  // In light mode nothing is touched, and earlier replacements aren't undone either.
  if (!isDarkMode.value || !element) return
  const styled = (word: string) =>
    Array.from(element.querySelectorAll<HTMLElement>(`[style*="${word}" i]`))

  for (const { style, classList } of styled('background')) {
    const background = style.backgroundColor || style.background
    if (isNearColor(background)) style.backgroundColor = 'var(--page-background-color)'
    else if (isBright(background)) classList.add('bright-ground')
  }
  // Old texts set colours with `<font color>`.
  const fonts = Array.from(element.querySelectorAll<HTMLElement>('font[color]'))
  // `color` also matches `background-color`. Such elements may have no text colour: the empty
  // string then parses to NaN and nothing changes.
  for (const textElement of [...styled('color'), ...fonts]) {
    const { style } = textElement
    const color = style.color || textElement.getAttribute('color') || ''
    // `closest` starts at the element itself, so its own background counts too.
    if (isNearBlack(color) && !textElement.closest('.bright-ground')) {
      style.color = 'var(--txt-black-color)'
    }
  }
  for (const { style } of styled('border')) {
    // Sides are checked one by one, since each may have its own style and colour.
    for (const side of ['Top', 'Right', 'Bottom', 'Left'] as const) {
      const color = style[`border${side}Color`]
      if (style[`border${side}Style`] !== 'none' && color && isNearBlack(color)) {
        style[`border${side}Color`] = 'var(--txt-black-color)'
      }
    }
  }
}
