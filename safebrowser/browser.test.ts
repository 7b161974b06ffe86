/*
 * Tests the whole script as a page sees it, through the globals that it sets on `window`. Two fake
 * bridges stand in for the native side: `Native` collects parsed messages in `sent`, and
 * `NimboIOSDelegate` collects raw texts in `sentByIos`. Before each test, the page is emptied and
 * the script is loaded anew, so a test starts with a fresh `App` without pending callbacks. Tests
 * that prepare globals of their own reset the modules and import the script a second time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { _App } from './app'
import { uris } from './uris'

const page = window as unknown as Record<string, unknown> & {
  App: _App
  _App: typeof _App
  getImages(minWidth: number): string
}
const sent: Record<string, unknown>[] = []
const sentByIos: string[] = []
/**
 * A request carries its id behind the `?` of the URI, and a reply must repeat it.
 */
const idOf = (message: Record<string, unknown>) => String(message.uri).split('?')[1]
const sizes = 'width="300" height="200"'

beforeEach(async () => {
  // The bridges push into these same arrays, so they are emptied in place.
  sent.length = sentByIos.length = 0
  // The script keeps globals that it finds, so the `App` of the previous test would survive
  // without this. Deleting works because the script defines them as configurable.
  for (const name of [...Object.keys(uris), 'App', '_App', 'getImages']) delete page[name]
  document.head.innerHTML = document.body.innerHTML = ''
  page.Native = { callJava: (text: string) => void sent.push(JSON.parse(text)) }
  page.NimboIOSDelegate = { callIOS: (text: string) => void sentByIos.push(text) }
  // Without the reset, the import would return the cached module and define no globals.
  vi.resetModules()
  await import('./browser')
})
afterEach(() => {
  delete page.Native
})

test('each reply calls the callback of its own request, once', () => {
  const [first, second] = [vi.fn(), vi.fn()]
  page.App.openCamera(first)
  page.App.openCamera(second)
  page.App.webviewBack()
  const ids = sent.map(idOf)
  // `webviewBack` takes no callback, but its message has an id too.
  expect(new Set(ids).size).toBe(3)
  for (const id of ids) expect(id).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/)

  const reply = { id: ids[1], picture: 'b' }
  // The second `ids[1]` must not call the callback again, and `ids[2]` has none. `constructor` is
  // a name that plain objects inherit, so a lookup in such an object would wrongly find a
  // function.
  for (const id of [ids[1], ids[1], ids[2], 'constructor'])
    page.App.nativeCallback({ ...reply, id })
  expect(second.mock.calls).toEqual([[reply]])
  page.App.nativeCallback({ id: ids[0] })
  expect(first).toHaveBeenCalledOnce()
})

test('special characters in an argument arrive unchanged', () => {
  const schema = 'a"b\\c\nd'
  page.App.openSchema(schema, () => {})
  expect(sent).toEqual([
    { uri: expect.stringMatching(/^app:\/\/ostrel\/openSchema\?/), data: schema },
  ])
})

test('messages to iOS use their own bridge, except for sharing a link', () => {
  const app = new page._App('iOS')
  app.webviewClose()
  app.openShare('题目', 'https://a.example', '', '', () => {})
  // With an unknown system, nothing is sent: the one iOS text comes from `webviewClose`, the one
  // Android message from `openShare`.
  new page._App('other').webviewClose()
  expect(sentByIos).toHaveLength(1)
  expect(sent).toMatchObject([{ title: '题目', url: 'https://a.example', thumbnail: '' }])
})

test('a call throws an error if the native object is missing', () => {
  // The bridge is looked up at the time of the call, so removing it after the import has an
  // effect.
  delete page.Native
  expect(() => page.App.openCamera(() => {})).toThrow()
})

test('the full screen request contains the first value of the meta tag that is not empty', () => {
  // At this point the page has no meta tag, which gives the empty text in the first message.
  page.App.maxSize()
  document.head.innerHTML = ['', 'yes', 'no']
    .map((content) => `<meta name="mobile-web-app-capable" content="${content}">`)
    .join('')
  page.App.maxSize()
  expect(sent.map(({ data }) => data)).toEqual(['', 'yes'])
})

test('the script overwrites no globals of the page, and a second run keeps pending callbacks', async () => {
  const { App } = page
  const getImages = () => 'own'
  // Replaces the function from the first run, which is possible because the script defines its
  // globals as writable.
  page.getImages = getImages
  vi.resetModules()
  await import('./browser')
  expect(page.App).toBe(App)
  expect(page.getImages).toBe(getImages)
  expect(page.open_camera_uri).toBe('app://browser/openCamera')
})

test("a page's own `App` object gets the functions that the secure browser calls", async () => {
  const App = { share: vi.fn(), title: 'own' }
  Object.assign(page, { App })
  vi.resetModules()
  await import('./browser')
  expect(page.App).toBe(App)
  page.App.share('u', 't')
  expect(App.share).toHaveBeenCalledWith('u', 't')

  const callback = vi.fn()
  // Taken off the object, the functions work only because the script binds them to its own
  // instance, which holds the callbacks.
  const { openCamera, nativeCallback } = page.App
  openCamera(callback)
  nativeCallback({ id: idOf(sent[0]) })
  expect(callback).toHaveBeenCalledOnce()
  // The added functions are not enumerable, so a page that loops over its own object doesn't meet
  // them.
  expect(Object.keys(App)).toEqual(['share', 'title'])
})

// The sizes lie right at the limits: a width of 160 fails and 161 passes, a height of 120 fails,
// and 341 is more than twice 170. The footer check starts at the grandparent of the picture, so a
// picture directly in the footer is listed, while one that is one or two levels down is not.
test.each([
  { name: 'a picture', html: `<img src="/p.png" ${sizes}>`, listed: true },
  { name: 'width 161', html: '<img width="161" height="150">', listed: true },
  { name: 'width 160', html: '<img width="160" height="150">', listed: false },
  { name: 'height 120', html: '<img width="200" height="120">', listed: false },
  { name: 'too wide', html: '<img width="400" height="150">', listed: false },
  { name: 'too high', html: '<img width="170" height="341">', listed: false },
  { name: 'in a link', html: `<a><p><img ${sizes}></p></a>`, listed: false },
  { name: 'before a link', html: `<img ${sizes}><a></a>`, listed: false },
  { name: 'after a data link', html: `<span data-link></span><img ${sizes}>`, listed: false },
  { name: 'after plain text', html: `<span></span><img ${sizes}>`, listed: true },
  { name: 'clickable', html: `<img onclick="go()" ${sizes}>`, listed: false },
  { name: 'in a clickable element', html: `<p onclick="go()"><img ${sizes}></p>`, listed: false },
  { name: 'a logo', html: `<img src="/our-logo.png" ${sizes}>`, listed: false },
  { name: 'beside a video', html: `<p><img ${sizes}><video></video></p>`, listed: false },
  { name: 'hidden', html: `<p style="display:none"><img ${sizes}></p>`, listed: false },
  { name: 'a map', html: `<img usemap="#a" ${sizes}>`, listed: false },
  { name: 'directly in a footer', html: `<footer><img ${sizes}></footer>`, listed: true },
  {
    name: 'one level down in a footer',
    html: `<footer><p><img ${sizes}></p></footer>`,
    listed: false,
  },
  {
    name: 'two levels down in a footer',
    html: `<footer><p><b><img ${sizes}></b></p></footer>`,
    listed: false,
  },
])('a picture is listed in the viewer ($name): $listed', ({ html, listed }) => {
  document.body.innerHTML = html
  expect(JSON.parse(page.getImages(160))).toHaveLength(listed ? 1 : 0)
})

test('a tap on a listed picture is reported, and the picture stays listed', () => {
  document.body.innerHTML = `<img src="https://a.example/small" data-ks-lazyload="/large" ${sizes}>`
  page.App.clickPicture()
  // The first call has set a click handler on the picture. The second must recognise it as the
  // script's own, or the picture would count as clickable and drop out of the list.
  page.App.clickPicture()
  document.querySelector('img')!.click()
  const list = { uri: uris.app_allimgs_uri, urls: [{ url: '/large', width: '300', hight: '200' }] }
  const tap = { uri: uris.app_nimbobrowser_imgclick, image: 'https://a.example/small' }
  expect(sent).toEqual([list, list, tap])
})

test('a tap on a picture in an article opens all its pictures', () => {
  // Without an element `js_content`, this call does nothing.
  page.App.getPreviewImgs()
  const list = ['https://a.example/1', 'https://a.example/2']
  document.body.innerHTML = `<img src="https://a.example/0"><div id="js_content">
    <img src="${list[0]}"><img src="data:,"><img src="${list[1]}"></div>`
  page.App.getPreviewImgs()
  // Four taps give two messages: the picture outside the article and the one with a `data:`
  // address have no handler.
  for (const image of Array.from(document.images)) image.click()
  const uri = uris.app_nimbobrowser_imgclick
  expect(sent).toEqual(list.map((current) => ({ uri, current, list })))
})

test('each share function selects its own picture, description and title', () => {
  document.head.innerHTML = `<meta name="description" content="a long one">
    <meta name="description" content="short"><meta name="description">
    <meta name="thumbnail" content="12345">`
  document.body.innerHTML = `<h2 class="rich_media_title"> 第一 </h2>
    <h2 class="rich_media_title">第二</h2><h2 class="rich_media_title big">第三</h2>
    <img src="https://a.example/banner" width="900" height="100">
    <img src="https://a.example/flat" width="290" height="100">
    <img src="https://a.example/photo" width="200" height="150">
    <img src="https://a.example/same" width="200" height="150">`
  // `isShown` looks at `offsetParent`, so a fixed value makes the pictures count as shown.
  for (const image of Array.from(document.images))
    Object.defineProperty(image, 'offsetParent', { value: document.body })

  page.App.onCollection('u', 't')
  page.App.share('u', 't')
  page.App.wechatshare('u')
  page.App.getShareInfo('u')
  const image = (name: string) => `https://a.example/${name}`
  // Leaves out the URI and compares names and values in their order. The banner has a ratio of 9,
  // too wide for `isWide`, so `flat` with 2.9 wins there. `wechatshare` needs a height of at least
  // half the width, which leaves `photo` and `same`, and the first one wins the tie. The thumbnail
  // `12345` is too short to count.
  expect(sent.map((message) => Object.entries(message).slice(1).flat())).toEqual([
    ['content', 'a long one', 'netAddr', image('flat'), 'title', 't'],
    ['netAddr', 'u', 'title', 't', 'image', image('flat'), 'content', 'short'],
    ['image', image('photo'), 'content', 'short', 'title', '第一'],
    ['image', image('banner'), 'content', 'short', 'title', '第二', 'url', 'u'],
  ])

  // With six characters, this address is long enough and goes before the pictures on the page.
  document.head.innerHTML = '<meta name="thumbnail" content="/a.png">'
  page.App.share('u', 't')
  expect(sent[4].image).toBe('/a.png')
})
