/*
 * Compares the whole output of rulesHtml for three markers, of which only 12 and 34 have a
 * picture.
 */
import { expect, test } from 'vitest'
import type { LinkedPicture } from '../../../core/records'
import { rulesHtml } from './rulesHtml'

const marker = (id: number) => `[img::::${id}:::| style="width:9px;"::]`
/**
 * The quotation mark in the second address has to come out escaped, or it would end the src
 * attribute early.
 */
const pictures = [
  { id: '12', url: '/a.png', width: 300, height: 200 },
  { id: '34', url: '/b.png?x="', width: 30, height: 20 },
] as LinkedPicture[]

test('picture markers in the rules are replaced by their pictures; unknown markers stay', () => {
  const text = `<p>一${marker(12)}</p>${marker(34)}${marker(56)}`
  expect(rulesHtml(text, pictures)).toBe(
    `<p>一<img imgid="12" src="/a.png" width="300" height="200"></p><img imgid="34" src="/b.png?x=&quot;" width="30" height="20">${marker(56)}`,
  )
})
