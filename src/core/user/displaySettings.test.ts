/*
 * Checks how font sizes, dark mode and "new" marks are loaded, changed and stored, by running the
 * real modules on the localStorage of the test page. The modules are imported once, so their
 * state, such as the current level, passes from one test to the next. Between tests, only the
 * storage and the classes of the body are reset.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { newFeatureList } from '../state/display'
import { scaleContentFontSize } from './contentFontSize'
import { applyCachedDarkMode, loadDarkMode, saveDarkMode } from './darkMode'
import {
  applyCachedFontSize,
  applyFontSize,
  fontSizeLevel,
  loadFontSize,
  setFontSizeLevel,
} from './displaySettings'
import { addNewFeatures, consumeNewFeature, hasNewFeature } from './newFeatures'

const FONT_SIZE = 'qz_app_common_fontsize_data'
const DARK_MODE = 'qz_app_common_darkmode_data'
const read = (key: string) => JSON.parse(window.localStorage.getItem(key) ?? 'null')

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue()
  window.localStorage.clear()
  document.body.className = ''
})

test.each([
  { stored: '3', level: 3, className: 'large2-font-size' },
  { stored: '"3"', level: 3, className: 'large2-font-size' },
  { stored: '{"data":5}', level: 5, className: 'large4-font-size' },
  { stored: '9', level: 1, className: 'normal-font-size' },
  { stored: undefined, level: 1, className: 'normal-font-size' },
])('the stored font size $stored is level $level', async ({ stored, level, className }) => {
  if (stored) window.localStorage.setItem(FONT_SIZE, stored)
  expect(await loadFontSize()).toBe(level)
  expect(document.body.className).toBe(className)
})

test('the chosen font size is stored; an invalid stored one becomes the standard size', async () => {
  setFontSizeLevel(4)
  setFontSizeLevel('none')
  // The setter doesn't return the promise of its write, so yield once before reading the storage.
  await Promise.resolve()
  expect([fontSizeLevel.value, read(FONT_SIZE)]).toEqual([4, 4])
  // Only loadFontSize unwraps `data`. Here the object itself is taken as the level and matches
  // none, so 1 replaces the stored 4.
  applyCachedFontSize({ data: 3 })
  await Promise.resolve()
  expect([fontSizeLevel.value, read(FONT_SIZE)]).toEqual([1, 1])
})

// Level 3 adds 4 pixels; level 5 adds 10, which are 7.5 points. Line heights in rem and `medium`
// are dropped, while a size of 0 stays.
test.each([
  { level: 3, style: 'font-size: 14px; line-height: 1.5rem', result: 'font-size:18px; ' },
  { level: 5, style: 'font-size: 12pt', result: 'font-size:19.5pt' },
  { level: 2, style: 'FONT-SIZE: medium;line-height:0px', result: ';line-height:0px' },
  { level: 2, style: null, result: '' },
])('at font size level $level the style "$style" becomes "$result"', ({ level, style, result }) => {
  applyFontSize(level)
  expect(scaleContentFontSize(style)).toBe(result)
})

test('changing one setting of dark mode keeps the others', async () => {
  window.localStorage.setItem(DARK_MODE, '{"darkMode":true,"darkModeSet":true,"followSys":false}')
  await loadDarkMode()
  // The stored record is spread over the values in memory, and the change over both.
  await saveDarkMode({ followSys: true })
  expect(read(DARK_MODE)).toEqual({ darkMode: true, darkModeSet: true, followSys: true })
})

test('a page in a browser starts in light mode', () => {
  document.documentElement.className = 'dark-mode'
  applyCachedDarkMode(null)
  expect(document.documentElement.className).toBe('light-mode')
})

test('only the feature that the user has seen loses its "new" mark', () => {
  newFeatureList.value = []
  // The list turns '7-1-1' into 'DARK_MODE', the name that is looked up below.
  addNewFeatures(['8-1-1', '7-1-1'])
  consumeNewFeature('8-1-1')
  expect([hasNewFeature('8-1-1'), hasNewFeature('DARK_MODE')]).toEqual([false, true])
})
