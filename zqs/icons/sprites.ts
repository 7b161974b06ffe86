import { readFileSync } from 'node:fs'

/** SVG files by sprite name. Older pages may load "activity" by its old name "newyearblessing". */
const sources = {
  activity: 'activity.svg',
  admin: 'admin.svg',
  common: 'common.svg',
  detail: 'detail.svg',
  index: 'index.svg',
  newyearblessing: 'activity.svg',
  space: 'space.svg',
}

export type SpriteName = keyof typeof sources
export const spriteNames = Object.keys(sources) as SpriteName[]

const lineStyle =
  'fill="none" stroke="currentColor" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"'

/**
 * Expands the short forms of the SVG files: a symbol for icons that look the same has several ids,
 * and `class="line"` stands for `lineStyle`.
 */
export function readSymbols(name: SpriteName): string {
  const file = readFileSync(new URL(sources[name], import.meta.url), 'utf8')
  return file
    .replace(/<!--[\s\S]*?-->/g, '')
    .replace(/>\s+</g, '><')
    .replace(/<symbol id="([^"]+)"(.*?)<\/symbol>/g, (_, ids: string, rest: string) => {
      const body = rest.includes('viewBox=') ? rest : ` viewBox="0 0 24 24"${rest}`
      const drawn = body.replace('class="line"', lineStyle)
      return ids
        .split(' ')
        .map((id) => `<symbol id="${id}"${drawn}</symbol>`)
        .join('')
    })
    .replace(/^[\s\S]*?<svg[^>]*>|<\/svg>\s*$/g, '')
}

/**
 * A classic script that adds the sprite once, even if it runs before the body exists. The sprite is
 * the first element: users' HTML can contain the same ids, and icons use the first one.
 */
export function buildSprite(name: SpriteName): string {
  const id = `xmlns_svg_sprite_id_${name}`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" id="${id}" style="display:none" aria-hidden="true">${readSymbols(name)}</svg>`
  return `(function () {
  function add() {
    if (!document.querySelector('body > #${id}')) {
      document.body.insertAdjacentHTML('afterbegin', ${JSON.stringify(svg)})
    }
  }
  if (document.body) add()
  else document.addEventListener('DOMContentLoaded', add)
})()
`
}
