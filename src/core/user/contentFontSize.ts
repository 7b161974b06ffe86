import { fontSizeLevel } from '../state/display'

/** Pixels that each level adds to a post's text. */
const increments = [0, 2, 4, 7, 10]

/** Fixed sizes in a post's own styles are out of reach for the style sheets, so they grow here. */
export function scaleContentFontSize(style: unknown): string {
  if (typeof style !== 'string') return ''
  const pixels = increments[fontSizeLevel.value - 1] ?? 0
  return style
    .replace(/font-size:\s*medium/gi, '')
    .replace(/(?:font-size|line-height):\s*(?:\d+(?:\.\d+)?|\.\d+)rem/gi, '')
    .replace(
      /(font-size|line-height):\s*(\d+(?:\.\d{1,3})?)(px|pt)/gi,
      (rule, name: string, size: string, unit: string) => {
        if (Number(size) <= 0) return rule
        const more = unit.toLowerCase() === 'pt' ? pixels * 0.75 : pixels
        return `${name}:${Number((Number(size) + more).toFixed(3))}${unit}`
      },
    )
}
