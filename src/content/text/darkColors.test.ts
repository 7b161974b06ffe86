/*
 * Checks which inline colours `adaptDarkColors` replaces in dark mode and which it must leave
 * alone. Most cases go through `adapt`, which returns the style of one adapted paragraph.
 */
import { beforeEach, expect, test } from 'vitest'
import { isDarkMode } from '../../core/state/display'
import { adaptDarkColors } from './darkColors'

const pageBackground = 'var(--page-background-color)'
const textColor = 'var(--txt-black-color)'

// The flag is shared module state, so it is set again after the test that turns it off.
beforeEach(() => {
  isDarkMode.value = true
})

/**
 * The paragraph needs a parent, because the function adapts descendants and not the element passed
 * to it.
 */
function adapt(style: string): CSSStyleDeclaration {
  const box = document.createElement('div')
  box.innerHTML = `<p style="${style}"></p>`
  adaptDarkColors(box)
  return (box.firstElementChild as HTMLElement).style
}

// The greys test the distance limit of 51: 190 is 65 away from white, and 100 is 74 away from
// `#1a1a1a`. Half-transparent black counts as 127.5.
test.each([
  ['background-color', 'rgb(250, 250, 250)', pageBackground],
  ['background-color', 'WHITE', pageBackground],
  ['background-color', 'rgb(255, 255, 0)', 'rgb(255, 255, 0)'],
  ['background-color', 'rgb(190, 190, 190)', 'rgb(190, 190, 190)'],
  ['background-color', 'transparent', 'transparent'],
  ['color', '#333', textColor],
  ['color', 'rgb(90, 0, 0)', textColor],
  ['color', 'rgb(100, 100, 100)', 'rgb(100, 100, 100)'],
  ['color', 'rgba(0, 0, 0, 0.5)', 'rgba(0, 0, 0, 0.5)'],
])('in dark mode, %s %s becomes %s', (name, color, expected) => {
  expect(adapt(`${name}:${color}`).getPropertyValue(name)).toBe(expected)
})

test('black text in old `<font>` tags gets the theme colour too', () => {
  const box = document.createElement('div')
  box.innerHTML = '<font color="#000000">a</font><font color="red">b</font>'
  adaptDarkColors(box)
  const colors = Array.from(box.children, (font) => (font as HTMLElement).style.color)
  // Red isn't near black, so its tag gets no inline colour.
  expect(colors).toEqual([textColor, ''])
})

test('a side without a border keeps its colour', () => {
  const style = adapt('border:1px solid black;border-left-style:none')
  expect([style.borderTopColor, style.borderLeftColor]).toEqual([textColor, 'black'])
})

test('black text stays black on a light background that is kept', () => {
  expect(adapt('background-color:yellow;color:black').color).toBe('black')
})

test('nothing changes in light mode', () => {
  isDarkMode.value = false
  expect(adapt('color:black').color).toBe('black')
})
