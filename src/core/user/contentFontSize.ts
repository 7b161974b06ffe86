import { fontSizeLevel } from '../state/display'

/** Pixels added to a font size, for each level that the user can choose. */
const increments = [0, 2, 4, 7, 10]

/** Enlarges the font sizes in inline styles, which the style sheets can't change. */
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
