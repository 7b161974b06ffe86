import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { buildSprite, readSymbols, spriteNames } from './sprites'

test('a sprite script adds its symbols once and first, even if it runs before the body exists', () => {
  const run = new Function(buildSprite('common'))
  const { body } = document
  body.innerHTML = '<p><svg id="xmlns_svg_sprite_id_common"><g id="nav-icon-like" /></svg></p>'
  body.remove()
  run()
  document.documentElement.append(body)
  document.dispatchEvent(new Event('DOMContentLoaded'))
  run()

  expect(document.querySelectorAll('body > #xmlns_svg_sprite_id_common')).toHaveLength(1)
  for (const id of ['comment-unlike-icon', 'nav-icon-like'])
    expect(document.getElementById(id)?.getAttribute('viewBox')).toBe('0 0 24 24')
})

test.each([
  { folder: 'src', sprites: spriteNames },
  // Pages of all packages can open the share sheet, and "common" is the only sprite they all load.
  { folder: 'src/content/share', sprites: ['common'] },
] as const)('every icon used in $folder exists in $sprites', ({ folder, sprites }) => {
  const drawn = new Set(
    sprites.flatMap((name) =>
      Array.from(readSymbols(name).matchAll(/<symbol id="([^"]+)"/g), (match) => match[1]),
    ),
  )
  const missing = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.vue'))
    .flatMap((file) => {
      const source = readFileSync(join(folder, file), 'utf8')
      const icons = source.matchAll(
        /(?:<svg-icon\b[^>]*?\s(?:svg-name|svgName|name)=|\bicon: )["']([^"']+)/g,
      )
      return Array.from(icons, (match) => `${match[1]} in ${file}`)
    })
    .filter((use) => !drawn.has(use.split(' ')[0]))
  expect(missing).toEqual([])
})
