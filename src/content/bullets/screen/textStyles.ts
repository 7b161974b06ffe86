/**
 * Holds the text styles of bullets and translates short names for fonts and shadows into CSS
 * values. `withNames` works on a copy, so the style passed in keeps its names.
 */
export type TextStyle = { [Property in keyof CSSStyleDeclaration]?: string | number }

const fonts: Record<string, string> = {
  simSun: 'SimSun, Arial, Helvetica, sans-serif',
  simHei: 'SimHei, "Microsoft JhengHei", Arial, Helvetica, sans-serif',
  yaHei: '"Microsoft YaHei", Arial, Helvetica, sans-serif',
}

const shadows: Record<string, string> = {
  one: 'rgb(0, 0, 0) 1px 0px 1px, rgb(0, 0, 0) 0px 1px 1px, rgb(0, 0, 0) 0px -1px 1px, rgb(0, 0, 0) -1px 0px 1px',
  two: 'rgb(0, 0, 0) 0px 0px 1px, rgb(0, 0, 0) 0px 0px 1px, rgb(0, 0, 0) 0px 0px 1px',
  three: 'rgb(0, 0, 0) 1px 1px 2px, rgb(0, 0, 0) 0px 0px 1px',
}

/**
 * Contains finished CSS values rather than names, so `withNames` would leave them as they are.
 */
export const defaultStyle: TextStyle = {
  fontFamily: fonts.yaHei,
  fontWeight: 'normal',
  textShadow: shadows.three,
  fontSize: '20px',
  opacity: 0.52,
  color: '#FFFFFF',
}

export const activeStyle: TextStyle = {
  borderBottomColor: '#fff',
  borderBottomWidth: '2px',
  borderBottomStyle: 'solid',
}

export function withNames(style: TextStyle): TextStyle {
  const { fontFamily, textShadow } = style
  const known: TextStyle = { ...style }
  // `simHei` becomes its whole font list, while a value that isn't a key is kept as ordinary CSS.
  if (fontFamily) known.fontFamily = fonts[fontFamily] ?? fontFamily
  if (textShadow) known.textShadow = shadows[textShadow] ?? textShadow
  return known
}
