/*
 * Tests opening and closing pages in a browser, the messenger and the community app. `start`
 * imitates one of these hosts and then imports the modules anew, in this order, because they look
 * at the host while they load. In a browser the tests check the address or calls of
 * `history.back`; in the two apps they check `opened`, which the imitated native methods fill.
 * Time is faked, so a test has to advance it before a delayed step can happen.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { NavigationOptions } from './types'

const HOSTS = ['browser', 'messenger', 'app'] as const
type HostName = (typeof HOSTS)[number]

/** Pages that the messenger or the app was told to open, such as "pexa S008848 /index". */
let opened: string[]

// The first import compiles all modules, which takes longer than a test may.
beforeAll(() => import('./openPage'), 60000)

beforeEach(() => {
  // Modules keep state, such as the time of the last closing and the native API found on `window`.
  // Without the reset, one test's host would remain in the next.
  vi.resetModules()
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  window.localStorage.clear()
  // Changes the address without a `hashchange` event. The folder `/h5/index/` matters, as routes
  // of the package `index` then open in this document.
  window.history.replaceState(null, '', '/h5/index/new.html#/start')
  opened = []
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // Otherwise a browser test would still find the native API of the test before it.
  Object.assign(window, { ZQ: undefined, ZQEXT: undefined })
})

/**
 * Imitates the host, loads the modules and returns what the tests use. Call it before importing
 * any module that depends on the host.
 */
async function start(host: HostName) {
  const record =
    (name: string) =>
    async ({ uri, zqId, path }: Record<string, string>) => {
      opened.push([name, uri ?? zqId, path].filter(Boolean).join(' '))
    }
  const agents = { browser: 'Android Mobile', messenger: 'Velmora', app: 'ZeforaApp Version:5' }
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agents[host])
  if (host !== 'browser') {
    const openWebview = record('web')
    Object.assign(window, { ZQ: { openWebview, navigateToMiniProgram: record('program') } })
  }
  if (host === 'app') {
    Object.assign(window, {
      ZQEXT: {
        // The app receives its calls as JSON text and answers through a global callback with the
        // same id. This imitation reports success for each call at once, but records only those
        // that open something.
        callNativeMethod(_kind: string, message: string, id: string) {
          const { eventName, data } = JSON.parse(message)
          if (eventName === 'openWebview') {
            const { url, zqId, name, path } = data.data
            opened.push([data.page, url ?? zqId ?? name, path].filter(Boolean).join(' '))
          }
          ;(window as { ZQEXT?: { callbackFromNative?: (...args: unknown[]) => void } }).ZQEXT!
            .callbackFromNative!(id, 'success', '""')
        },
      },
    })
  }
  const { hasLoaded, isGuest, isKnownGuest } = await import('../state/session')
  // The session counts as loaded and the user as signed in, so that links to authors neither wait
  // nor lead to the login.
  hasLoaded.value = true
  isGuest.value = false
  const navigation = await import('./index')
  // `navigateTo` loads this module on demand. Loading takes real time, which the faked clock can't
  // advance, so it has to be done before the first tap.
  await import('./openPage')
  const open = async (options: NavigationOptions) => {
    const result = navigation.navigateTo(options)
    // Time moves on before the result is awaited, as a timer inside `navigateTo` would otherwise
    // never fire. The 400 ms are short enough for the next `open` to still count as a double tap.
    await vi.advanceTimersByTimeAsync(400)
    return result
  }
  return { ...navigation, open, isKnownGuest }
}

const PC = 'https://people.qelvor.example/next'
const H5 = 'https://people.qelvor.example/h5'
const EN = 'https://people-en.qelvor.example/h5'
const API = 'https://people.qelvor.example'

// Besides plain links, the cases cover renamed keys, useless queries that are dropped, and
// addresses that contain the text of a known page without being one. `page` is undefined if no
// route may be found.
test.each([
  { link: `${PC}/detail/#/index?uuid=7`, page: 'detail /index?uuid=7' },
  { link: `${H5}/detail/#/index?uuid=7&commentId=8`, page: 'detail /index?uuid=7&commentId=8' },
  { link: `${H5}/detail/#/list?boxid=7`, page: 'index /storebox?boxid=7' },
  { link: `${H5}/index/#/storebox?boxid=`, page: 'index /storebox' },
  { link: `${H5}/index/new.html#/hot`, page: 'index /hot' },
  { link: `${API}/qzapi/user/v1/topics/redirect?name=天气`, page: 'index /topic?name=天气' },
  { link: `${PC}/topic/#/subject?id=7`, page: 'index /subject?id=7' },
  {
    link: `${API}/qzapi/app/user/v1/group/redirect?groupId=7`,
    page: 'index /group?id=7',
  },
  { link: `${H5}/space/#/user?module=post`, page: 'space /user?module=post' },
  { link: `${PC}/space/#/mask?maskId=7`, page: 'space /mask?maskId=7' },
  { link: `${H5}/space/#/mask`, page: 'space /mask' },
  { link: `${H5}/admin/#/thememng?a=1`, page: 'admin /thememng?a=1' },
  { link: `${PC}/plus/#/search?keyword=x`, page: 'index /globalsearch?keyword=x' },
  { link: `${PC}/plus/#/topic?name=zh-en-words`, page: 'index /topic?name=zh-en-words' },
  { link: `${EN}/space/#/mask?maskId=7`, page: 'qelvorPeople /mask?maskId=7' },
  { link: '//people-en.qelvor.example/h5/space/#/mask', page: 'qelvorPeople /mask' },
  { link: `${EN}/index/new.html#/globalSearch/post`, page: undefined },
  { link: 'https://news.example/#/index?uuid=7', page: undefined },
  { link: 'https://x.example/#javascript:alert(1)//h5/space/#/', page: undefined },
  { link: 'https://x.example/#//evil.example?/honor-h5/#/', page: undefined },
])('the link $link leads to $page', async ({ link, page }) => {
  const ids: Record<string, string> = {
    detail: 'S008848',
    index: 'S008846',
    space: 'S008849',
    admin: 'S008850',
    qelvorPeople: 'S008851',
  }
  const [name, path] = page?.split(' ') ?? []
  // Without a page, `name` is undefined and so is `expected`, which is just what
  // `resolveLinkRoute` should return.
  const expected = name && { packageName: name, path, zqId: ids[name] }
  await start('browser')
  const { resolveLinkRoute } = await import('./linkRoutes')
  expect(resolveLinkRoute(link)).toEqual(expected)

  // These are the words that the imitated methods put before a mini-program and before a web page.
  const programs = { messenger: 'program', app: 'pexa' }
  const sheets = { messenger: 'web', app: 'webPage' }
  for (const host of ['messenger', 'app'] as const) {
    // Three hosts share this test, so the modules of the previous one have to go before `start`
    // runs again.
    vi.resetModules()
    opened = []
    const { open } = await start(host)
    await open({ url: link })
    // A link without a route must still open, unchanged, as a web page.
    expect(opened).toEqual([
      name ? `${programs[host]} ${ids[name]} ${path}` : `${sheets[host]} ${link}`,
    ])
  }
  vi.restoreAllMocks()
})

test('a browser shows a route of the same package in the same document', async () => {
  const { open } = await start('browser')
  // Unlike the links below, this address has no file name but a query of its own. Both must
  // survive, as only the folder decides whether a route belongs to this document.
  window.history.replaceState(null, '', '/h5/index/?from=mail#/hot')
  await open({ url: `${H5}/index/#/subject?id=7` })
  expect(window.location.href).toBe(`${window.location.origin}/h5/index/?from=mail#/subject?id=7`)
  // Together with the 400 ms in `open`, this is long enough for the next call not to count as a
  // double tap.
  await vi.advanceTimersByTimeAsync(500)
  await open({ url: '/next/topic/#/subject?id=8' })
  expect(window.location.hash).toBe('#/subject?id=8')
})

test('on the English site, a relative link opens in the package that contains all pages', async () => {
  const english = { PACKAGENAME: 'qelvorPeople', lang: 'en' }
  // `doMock` affects only later imports, so it must come before `start`. It is undone right after,
  // when the modules have already loaded with the English values, to keep it out of the following
  // tests.
  vi.doMock('../env', async (load) => ({ ...(await load<object>()), ...english }))
  const { open } = await start('browser')
  vi.doUnmock('../env')
  await open({ url: '/h5/detail/new.html#/index?uuid=7' })
  expect(window.location.hash).toBe('#/index?uuid=7')
  await vi.advanceTimersByTimeAsync(500)
  await open({ url: '/h5/donation/#/mydonation' }) // a separate web application
  expect(window.location.hash).toBe('#/index?uuid=7')
})

test.each(HOSTS)('in the %s, a double tap opens one page, an invalid URL none', async (host) => {
  const { open } = await start(host)
  // The invalid URL comes first on purpose: if it counted as a tap, `/hot` would be ignored as the
  // second one.
  await open({ url: 'mailto:somebody@qelvor.example' })
  await open({ url: '/hot', packageName: 'index' })
  // Comes only 400 ms after `/hot` and must be ignored. The same call succeeds below after another
  // 500 ms.
  await open({ url: '/topic', packageName: 'index' })
  if (host === 'browser') expect(window.location.hash).toBe('#/hot')
  else expect(opened).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(500)
  await open({ url: '/topic', packageName: 'index' })
  if (host === 'browser') expect(window.location.hash).toBe('#/topic')
  else expect(opened).toHaveLength(2)
})

test('a page can redirect right after the tap that opened it, but only once', async () => {
  const { open } = await start('app')
  const box = { url: '/storebox', packageName: 'index', routerType: 'replace' } as const
  await open({ url: '/index', packageName: 'detail' })
  // Also follows after 400 ms, but `replace` lets it pass where a second tap would be ignored. The
  // same redirect again must have no effect.
  await open(box)
  const pages = ['pexa S008848 /index', 'pexa S008846 /storebox']
  expect(opened).toEqual(pages)
  await open(box)
  expect(opened).toEqual(pages)
})

// A page that was itself opened with an id uses the next number, here 3 after 2. So its own result
// and the one it waits for have different storage keys. Without a valid id, counting starts at 0.
test.each([
  { query: '', id: 0 },
  { query: '?backId=qz_app_pre_callback_id_2', id: 3 },
  { query: '?backId=qz_app_pre_callback_id_x', id: 0 },
])('a page opened from "/start$query" returns its result with the id $id', async (page) => {
  window.location.hash = `#/start${page.query}`
  const { open, closePage } = await start('browser')
  const { initBackData } = await import('./backData')
  initBackData()
  // Kept in a variable because `navigateTo` adds the `backId` to this very object.
  const query = {}
  // Not awaited here, as the promise stays pending until the opened page has returned its result.
  const result = open({ url: '/list', packageName: 'index', query, callback: true })
  await vi.advanceTimersByTimeAsync(400)
  expect(query).toEqual({ backId: `qz_app_pre_callback_id_${page.id}` })
  expect(window.location.hash).toBe(`#/list?backId=qz_app_pre_callback_id_${page.id}`)

  // Imitates going back by setting the hash of the waiting page. The `hashchange` event that
  // follows makes `backData` deliver the result.
  vi.spyOn(window.history, 'back').mockImplementation(() => {
    window.location.hash = `#/start${page.query}`
  })
  closePage({ chosen: 5 })
  await vi.advanceTimersByTimeAsync(400)
  expect(await result).toEqual({ chosen: 5 })
})

test('closing a page while a video is in full screen only ends full screen', async () => {
  const { closePage, setVideoFullscreen, isVideoFullscreen } = await start('browser')
  const back = vi.spyOn(window.history, 'back').mockReturnValue()
  setVideoFullscreen(true, '7')
  closePage('x')
  await vi.advanceTimersByTimeAsync(400)
  expect([isVideoFullscreen.value, back.mock.calls.length]).toEqual([false, 0])
  // Works without a pause: the first call returned before it stored a result or noted the time of
  // leaving.
  closePage('x')
  await vi.advanceTimersByTimeAsync(400)
  expect(back).toHaveBeenCalledOnce()
})

test('a guest who opens the page of an author in the community app is sent to the login page', async () => {
  const { open, isKnownGuest } = await start('app')
  isKnownGuest.value = true
  await open({ url: `${PC}/space/#/mask?maskId=7` })
  expect(opened).toEqual(['qz login'])
})

// `taken` is what the handler returns, `page` what really opens. They can differ: the handler
// takes a `javascript:` link away from the browser, but nothing opens.
test.each([
  {
    link: '<a data-href="https://a.example/1">x</a>',
    taken: true,
    page: 'webPage https://a.example/1',
  },
  { link: '<a href="mailto:a@b.example">x</a>', taken: true, page: 'qz sysmail' },
  {
    link: '<a class="system_user_at_link" maskid="7">x</a>',
    taken: true,
    page: 'pexa S008849 /mask?maskId=7',
  },
  { link: '<a href="www.a.example/1">x</a>', taken: true, page: 'webPage https://www.a.example/1' },
  {
    link: '<a href="gifts.html">x</a>',
    taken: true,
    page: `webPage ${window.location.origin}/h5/index/gifts.html`,
  },
  { link: '<a data-href=" JavaScript:opened=1">x</a>', taken: true, page: undefined },
  { link: '<a data-href="/next/plus/#/newpaper/add">x</a>', taken: true, page: undefined },
  { link: '<b>x</b>', taken: false, page: undefined },
])('a tap on $link opens $page', async ({ link, taken, page }) => {
  const { handleContentLinkClick } = await start('app')
  document.body.innerHTML = `<p>${link}</p>`
  const results: boolean[] = []
  // The listener is on the paragraph around the link, so the handler has to find the link from the
  // event's target.
  document.body.firstElementChild!.addEventListener('click', (event) => {
    results.push(handleContentLinkClick(event, { t: (key) => key }))
  })
  document.querySelector<HTMLElement>('p > *')!.click()
  await vi.advanceTimersByTimeAsync(400)
  expect(results).toEqual([taken])
  expect(opened).toEqual(page ? [page] : [])
})

test('repeated taps and late responses do not close the previous page', async () => {
  const { closePage, pageCloser } = await start('browser')
  const back = vi.spyOn(window.history, 'back').mockReturnValue()
  // Remembers the address of this moment. After the hash changes below, calling it must do
  // nothing.
  const closeLater = pageCloser()
  // Each call waits 100 ms before it leaves, so the three taps get there after about 100, 160 and
  // 220 ms. The first one goes back, and the others fall within the 1000 ms in which closing again
  // is ignored.
  closePage()
  await vi.advanceTimersByTimeAsync(60)
  closePage()
  await vi.advanceTimersByTimeAsync(60)
  closePage()
  await vi.advanceTimersByTimeAsync(400)
  expect(back).toHaveBeenCalledOnce()

  window.location.hash = '#/before'
  closeLater('saved')
  await vi.advanceTimersByTimeAsync(400)
  expect(back).toHaveBeenCalledOnce()
  // No long pause is needed, since the change of the hash has ended the waiting time after the
  // first closing.
  closePage()
  await vi.advanceTimersByTimeAsync(400)
  expect(back).toHaveBeenCalledTimes(2)
})

test('a page that is reopened right after closing can be closed again', async () => {
  const { closePage } = await start('browser')
  const back = vi.spyOn(window.history, 'back').mockReturnValue()
  window.location.hash = '#/form'
  closePage()
  await vi.advanceTimersByTimeAsync(200)
  // `back` is mocked and doesn't change the address, so the test does it. The second closing comes
  // about 400 ms after the first and would be ignored if the change of the hash didn't reset the
  // time.
  window.location.hash = '#/post'
  await vi.advanceTimersByTimeAsync(200)
  window.location.hash = '#/form'
  closePage()
  await vi.advanceTimersByTimeAsync(200)
  expect(back).toHaveBeenCalledTimes(2)
})

test('a link does not open if the user has gone back before its target was found', async () => {
  const { navigateTo } = await start('browser')
  vi.stubGlobal('fetch', async () => {
    await new Promise((resolve) => setTimeout(resolve, 5000))
    // A success without a new URL: the original address would open if the user were still on the
    // page.
    return new Response('{"status":"0"}')
  })
  // Doesn't use `open`, which would wait for the result while nobody advances the clock.
  const result = navigateTo({
    url: `${window.location.origin}/qzapi/user/v1/posts/redirect?uuid=7`,
  })
  // The user leaves after 1 second, the answer comes after 5, and the check follows after 10.
  await vi.advanceTimersByTimeAsync(1000)
  window.location.hash = '#/before'
  await vi.advanceTimersByTimeAsync(9000)
  expect(await result).toBeUndefined()
  expect(window.location.hash).toBe('#/before')
  vi.unstubAllGlobals()
})

test('a second tap on a slow link is ignored, a tap on another link replaces it', async () => {
  const { navigateTo } = await start('browser')
  const redirectUrl = `${window.location.origin}/h5/index/new.html#/topic?id=7`
  const fetchMock = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 2000))
    return new Response(JSON.stringify({ status: '0', data: { redirectUrl } }))
  })
  vi.stubGlobal('fetch', fetchMock)
  const url = `${window.location.origin}/qzapi/user/v1/posts/redirect?uuid=7`
  // Doesn't wait for the navigation, so that the next tap happens while the request of 2000 ms is
  // still pending.
  const tap = async (options: NavigationOptions) => {
    navigateTo(options)
    await vi.advanceTimersByTimeAsync(600)
  }
  await tap({ url })
  // At 600 ms the first request is still running. The tap must neither send another one nor stop
  // the first from opening its page.
  await tap({ url })
  await vi.advanceTimersByTimeAsync(2000)
  expect(window.location.hash).toBe('#/topic?id=7')
  expect(fetchMock).toHaveBeenCalledOnce()

  await tap({ url })
  // Opens while the slow link is pending. That link's answer arrives later and must not replace
  // `#/hot`.
  await tap({ url: '/hot', packageName: 'index' })
  await vi.advanceTimersByTimeAsync(3000)
  expect(window.location.hash).toBe('#/hot')
  vi.unstubAllGlobals()
})

test('links to content are checked for a newer URL, routes of our own pages are not', async () => {
  const { open } = await start('browser')
  const fetchMock = vi.fn(async (_url: string) => new Response('{"status":"0"}'))
  vi.stubGlobal('fetch', fetchMock)
  // Exactly the keys that trigger a request in a complete address. Given with a `packageName`,
  // they must be passed on to the page without one.
  const query = { resourceType: 'SECTION', resourceId: '115' }
  await open({ url: '/post', packageName: 'index', query })
  expect(fetchMock).not.toHaveBeenCalled()
  expect(window.location.hash).toBe('#/post?resourceType=SECTION&resourceId=115')
  await vi.advanceTimersByTimeAsync(600)
  await open({
    url: `${window.location.origin}/next/#/mask?resourceType=MESSAGE_BOARD&resourceId=9`,
  })
  // One request and no more: the address has a type and an id, but isn't a redirect address of a
  // post.
  expect(fetchMock.mock.calls.map(([url]) => url)).toEqual([
    expect.stringContaining('/redirect/url?'),
  ])
  vi.unstubAllGlobals()
})
