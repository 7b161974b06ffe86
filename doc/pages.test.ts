/*
 * Runs the scripts `image` and `loading` and checks what they put on the page. Both act on the
 * `load` event, so a case first prepares the elements and the query or language, and `load` then
 * imports the script and fires the event.
 */
import { afterEach, expect, test, vi } from 'vitest'

async function load(startPage: () => Promise<unknown>): Promise<void> {
  vi.resetModules()
  await startPage()
  window.dispatchEvent(new Event('load'))
}

afterEach(() => vi.restoreAllMocks())

// In the second case, the text after the second `=` is dropped, and the later `suffix` replaces
// the earlier one.
test.each([
  {
    query: 'filePath=/sdcard/Pictures&fileName=photo&suffix=jpg',
    address: 'file:///sdcard/Pictures/photo.jpg',
  },
  {
    query: 'filePath=/a%2Fb&fileName=%E6%B9%96%20+1=2&suffix=png&suffix=jpg',
    address: 'file:///a%2Fb/%E6%B9%96%20+1.jpg',
  },
  {
    query: 'filePath=/a&fileName=x%22),url(%22https://b.example&suffix=jpg',
    address: 'file:///a/x%22),url(%22https://b.example.jpg',
  },
  {
    query: 'filePath=x%22),url(//b.example/a)/*&fileName=y&suffix=jpg',
    address: 'file://x%22),url(//b.example/a)/*/y.jpg',
  },
])('the page shows the file that $query names', async ({ query, address }) => {
  document.body.innerHTML = '<div id="loading"></div>'
  window.history.replaceState(null, '', `?${query}`)
  await load(() => import('./image'))
  expect(document.getElementById('loading')!.style.backgroundImage).toBe(`url("${address}")`)
})

test.each([
  ['zh-CN', '努力加载中...'],
  ['zh-HK', '努力加载中...'],
  ['', '努力加载中...'],
  ['zh', 'loading...'],
  ['en-US', 'loading...'],
])('a phone with the language "%s" shows "%s"', async (language, text) => {
  // Handlers from earlier cases stay on `window`, so the image script runs here too and needs its
  // `loading` element.
  document.body.innerHTML = '<div id="loading"></div><p id="tip"></p>'
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(language)
  await load(() => import('./loading'))
  expect(document.getElementById('tip')!.textContent).toBe(text)
})
