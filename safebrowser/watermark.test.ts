/*
 * Draws watermarks through `App.watermark` and checks the number, places and texts of the labels
 * on a page of 360 × 640 pixels.
 */
import { beforeEach, expect, test } from 'vitest'
import { _App } from './app'

const app = new _App('Android')
const labels = () => Array.from(document.querySelectorAll<HTMLElement>('#webview_water_mask > div'))
const places = () => labels().map(({ style }) => [style.left, style.top])

beforeEach(() => {
  document.body.innerHTML = '<p>page</p>'
  // The fixed size makes the number of labels predictable, as it is computed from the page size.
  Object.defineProperty(document.body, 'scrollWidth', { value: 360, configurable: true })
  Object.defineProperty(document.body, 'scrollHeight', { value: 640, configurable: true })
})

test('the labels cover the whole page in rising rows', () => {
  app.watermark()
  // 360 / 170 gives 3 columns and 640 / 90 gives 9 rows, so 27 places. The first label of the last
  // row would start at 630, below the limit of 615, and is left out.
  expect(labels()).toHaveLength(26)
  expect(places().slice(0, 6)).toEqual([
    ['10px', '70px'],
    ['148.5px', '50.5px'],
    ['287px', '31px'],
    ['-50px', '150px'],
    ['88.5px', '130.5px'],
    ['227px', '111px'],
  ])
})

test('a new watermark replaces the old one, and HTML in its text is shown as text', () => {
  app.watermark({ watermark_txt: 'old' })
  app.watermark({ watermark_txt: '<img src=x>', watermark_rows: 2, watermark_cols: 1 })
  expect(document.querySelectorAll('#webview_water_mask')).toHaveLength(1)
  expect(labels().map((label) => label.textContent)).toEqual(['<img src=x>', '<img src=x>'])
})

test.each([
  { name: 'empty values', given: [{ watermark_txt: '', watermark_rows: 0 }] },
  { name: 'null', given: [null] },
  { name: 'a text', given: ['mine'] },
  { name: 'two arguments', given: [{ watermark_txt: 'mine' }, 1] },
])('the default settings apply for $name', ({ given }) => {
  app.watermark(...given)
  expect(labels()).toHaveLength(26)
  expect(labels()[0].textContent).toBe('text')
})
