/*
 * Checks the pages opened from files, in the older app and in a plain browser. Apart from the
 * first group, the tests start with `open`, which gives them a new phone and a replaced clock, and
 * then act by taps. They judge the outcome by what is on the screen, by requests, or by the calls
 * that `callsOf` reads from the page's record, while `callPage` plays the app calling into the
 * page. Pages opened on top are iframes marked `data-host-page`. Routes and held responses are set
 * up after `open`, so tests that need them for the first requests of a page reload it.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import type { HostCall } from '../sandbox/hosts/page/types'
import { holdResponses, newPhone, scrollTo, waitForToast } from './browser'
import { openFromFiles } from './phoneFiles'

/**
 * `host` goes into the query as it is, so a caller can append more parameters, as in
 * `legacy-app&device=ios`. `route` goes behind the `#` and needs its leading slash: `index` and
 * `/hot` give `/h5/index/index.html?host=legacy-app#/hot`.
 */
async function open(name: string, route: string, host: string): Promise<Page> {
  const page = await (await newPhone()).newPage()
  // Must come before `goto`, so that the page sets its timers on the replaced clock and `runFor`
  // can fire them early. Until then, time passes as usual.
  await page.clock.install()
  await page.goto(`${inject('origin')}/h5/${name}/index.html?host=${host}#${route}`)
  return page
}

/**
 * Returns a copy of the calls made so far, in their order, so a test has to poll for a call that
 * is still to come. The type is a cast without a check: `OPEN_WEBVIEW` is read by its `url`,
 * `QZ_FETCH` by `data.url`, and `STORAGE` has other data.
 */
const callsOf = async (page: Page, operation: string) =>
  (await page.evaluate(() => window.__hostCalls as HostCall[]))
    .filter(({ name }) => name === `qz:${operation}`)
    .map(({ args }) => args as { url: string; data: { url: string } })

/**
 * `evaluate` passes a single argument to the page, hence the pair. The function is looked up by
 * name on `window` at the time of the call, which fails if the page has not defined it yet.
 */
const callPage = (page: Page, name: string, value: unknown) =>
  page.evaluate(
    ([name, value]) => (window as unknown as Record<string, (value: unknown) => void>)[name](value),
    [name, value] as const,
  )

test.each([
  { name: 'detail', route: '/index?uuid=1001', seen: '欢迎加入' },
  { name: 'index', route: '/hot', seen: '一千楼挑战' },
  { name: 'space', route: '/user', seen: '我的收藏' },
])(
  'the package $name opens from files on the phone',
  async ({ name, route, seen }) => {
    const page = await openFromFiles(name, route)
    await page.getByText(seen).first().waitFor()
  },
  60000,
)

test('in the older app, a tap on a post ignores the URL for mini-programs, which it cannot open', async () => {
  const page = await open('detail', '/list?boxid=1022', 'legacy-app')
  await page.route('**/v1/storebox/posts', async (route) => {
    const response = await route.fetch()
    const body = (await response.text()).replace(/"pexUrl":"[^"]*"/g, '"pexUrl":"pexa://post"')
    await route.fulfill({ response, body })
  })
  // The first load may have fetched its posts before the route was in place.
  await page.reload()
  await page.locator('.list-item').first().tap()
  const post = page.frameLocator('iframe[data-host-page]').last()
  await post.locator('#autotest-detail-content-1').waitFor()
}, 60000)

test('in the older app, a post loads through the app and uses its text size and colours', async () => {
  const page = await open('detail', '/index?uuid=1001', 'legacy-app')
  await page.getByText('欢迎加入').first().waitFor()
  await page.locator('#autotest-detail-comment-1').waitFor()
  // Read only after the post and its first comment are on the screen, because `callsOf` does not
  // wait for calls.
  const urls = (await callsOf(page, 'QZ_FETCH')).map(({ data }) => data.url)
  for (const url of [
    '/qzapi/app/user/v1/posts/1001',
    '/qzapi/app/user/v1/post/comment/list/get',
    '/qzperson/app/user/v1/users/info',
  ]) {
    // Fails for a missing request as well as for a repeated one. The whole string is compared, so
    // a URL with a query would not count.
    expect(urls.filter((asked) => asked === url)).toHaveLength(1)
  }

  // A page that has not started after 7 seconds makes the app show an error page.
  await page.clock.runFor(8000)
  expect(await callsOf(page, 'OPEN_ERROR_PAGE')).toEqual([])

  const content = page.locator('#autotest-detail-content-1')
  // The computed size is a string such as `16px`. It is parsed to 16 because `toBeGreaterThan`
  // compares numbers.
  const look = () =>
    content.evaluate((element) => {
      const { fontSize, color } = getComputedStyle(element)
      return { size: Number.parseFloat(fontSize), color }
    })
  const before = await look()
  await callPage(page, 'setFontStyle', 5)
  await callPage(page, 'setCurrentColorMode', 1)
  // Read once, without polling: both settings must have taken effect by now.
  const after = await look()
  expect(after.size).toBeGreaterThan(before.size)
  expect(after.color).not.toBe(before.color)
}, 60000)

test('in the older app, a page returns its result to the page that opened it', async () => {
  const page = await open('detail', '/index?uuid=1036', 'legacy-app')
  await page.locator('#autotest-detail-navbar-operation').tap()
  await page.locator('#autotest-detail-operation-report').tap()
  const form = page.frameLocator('iframe[data-host-page]').last()
  await form.getByText('人身攻击').tap()
  await form.locator('#autotest-detail-report-submit').tap()
  // The toast is looked for in the opening page, not in the form, so it shows that the result has
  // arrived there.
  await waitForToast(page, '感谢您的反馈')
  const [{ url }] = await callsOf(page, 'OPEN_WEBVIEW')
  expect(url).toContain('/h5/detail/#/reportPage?uuid=1036')
  // `count` does not wait, so the form must be gone by the time the toast appears.
  expect(await page.locator('iframe[data-host-page]').count()).toBe(0)
}, 60000)

test('in the older app, a picture of a post can be cropped for a recommendation', async () => {
  const page = await open('detail', '/recommend?uuid=1002', 'legacy-app')
  // Can be declared before a page is on top, because a locator is resolved anew at each use. It
  // then means the last such iframe at that moment.
  const top = page.frameLocator('iframe[data-host-page]').last()
  await page.locator('#autotest-detail-recommend-addimg').tap()
  await page.getByText('选择已有图片').tap()
  await top.locator('.tile').first().tap()
  await top.locator('#autotest-detail-editimage-startcropper').tap()
  await top.locator('#autotest-detail-editimage-handlcropper').tap()
  await waitForToast(page, '上传成功')
  expect(await page.locator('#autotest-detail-recommend-addimg img').count()).toBe(1)
}, 60000)

test('in the older app, moderators give a reason for rejecting a picture', async () => {
  // The extra parameters end up in the query of the page, see `open`.
  const phone = 'legacy-app&device=ios&user=moderator&admin=1'
  const page = await open('detail', '/index?uuid=1027', phone)
  await page.locator('[id^=autotest-detail-review-image-reject]').tap()
  const form = page.frameLocator('iframe[data-host-page]').last()
  await form.getByText('人身攻击').tap()
  // On iPhones the app shows its own title bar.
  expect(await form.locator('.navbar').count()).toBe(0)
  // Starts listening before the tap and is awaited after it. Otherwise a quick request could be
  // over before anyone listens.
  const sent = page.waitForRequest(/images\/disapprove/)
  await form.locator('#autotest-detail-delete-submit').tap()
  expect((await sent).postDataJSON().reasonIdList).toHaveLength(1)
  await waitForToast(page, '操作成功')
}, 60000)

/**
 * The page uses `STORAGE` calls for more than the reading position, and not all of their data need
 * have a `key`. The data must still be an object, since `in` throws on anything else.
 */
const storedPlaces = async (page: Page) => {
  const stored = (await callsOf(page, 'STORAGE')).map(({ data }) => data as object)
  return stored.filter((data) => 'key' in data && data.key === 'postHotScrollInfo')
}

test('in the older app, comments are numbered and the reading position is stored', async () => {
  const page = await open('detail', '/index?uuid=1003&commentId=10030500', 'legacy-app')
  // Without `exact`, a text such as `1500 楼` would match too.
  await page.getByText('500 楼', { exact: true }).waitFor()
  // The page stores the last comment that begins above the screen. The newest comments come first,
  // so this is comment 501.
  const value = { 1003: { commentId: '10030501', scroll: expect.any(Number) } }
  // Other positions may be stored before this one, so it is enough that one entry matches. The
  // scroll offset depends on the layout, so any number will do.
  await expect.poll(() => storedPlaces(page)).toContainEqual({ key: 'postHotScrollInfo', value })
}, 60000)

test("in the older app, comments are written in the app's own input", async () => {
  const page = await open('detail', '/index?uuid=1001', 'legacy-app')
  // The input appears as a browser dialog. The handler must be there before the tap, because
  // Playwright dismisses dialogs that nobody listens to.
  page.once('dialog', (dialog) => dialog.accept('周末也开门吗？'))
  await page.locator('#autotest-detail-comment-1').waitFor()
  await page.getByText('我想说').tap()
  await page.getByText('周末也开门吗？').waitFor()
  // The list has scrolled to the new comment. Scrolling stores the reading position.
  await expect.poll(() => storedPlaces(page)).not.toEqual([])
}, 60000)

/**
 * Returns when the slowest of the four rankings has its first card. `attached` is enough, as only
 * one ranking is in the middle of the screen. The id says `technology` where the tab is called
 * `technical`.
 */
async function waitForRankings(page: Page): Promise<void> {
  for (const card of ['click', 'comment', 'reply', 'technology']) {
    await page.locator(`#autotest-index-hot-${card}-card-1`).waitFor({ state: 'attached' })
  }
}

test('in the older app, rankings that arrive after the error message are still shown', async () => {
  const page = await open('index', '/hot', 'legacy-app')
  // Otherwise the requests of this first load could be held instead of those after the reload.
  await waitForRankings(page)
  const letGo = await holdResponses(page, '/hotlist/rankings', 4)
  await page.reload()
  // The responses are still held while 8 seconds pass on the page's clock, so the page gives up
  // waiting without the test taking that long.
  await page.clock.runFor(8000)
  await page.getByText('加载失败').first().waitFor()
  await letGo()
  await page.locator('#autotest-index-hot-click-card-1').waitFor()
}, 60000)

test('the older app shows the rankings, which keep their scroll position while a post is open', async () => {
  const page = await open('index', '/hot', 'legacy-app')
  await waitForRankings(page)
  await page.locator('.music .cover').first().waitFor({ state: 'attached' })
  const rankings = (await callsOf(page, 'QZ_FETCH')).filter(({ data }) =>
    data.url.endsWith('/hotlist/rankings'),
  )
  // One request for each ranking: more would mean that one was loaded twice.
  expect(rankings).toHaveLength(4)
  await page.clock.runFor(8000)
  expect(await callsOf(page, 'OPEN_ERROR_PAGE')).toEqual([])

  await callPage(page, 'qzAppSetSwipe', 'technical')
  await page.waitForURL('**#/hot?tab=technical&isImmersive=1')
  const card = page.locator('.technology-card').nth(8)
  const height = () => card.evaluate((row) => row.clientHeight)
  // Measured before the text size changes, as the reference for the poll below.
  const usual = await height()
  await callPage(page, 'setFontStyle', 5)
  await callPage(page, 'setCurrentColorMode', 1)
  await expect.poll(height).toBeGreaterThan(usual)
  expect(await page.locator('body').getAttribute('class')).toContain('dark-mode')

  const scroller = page.locator('.scroll')
  // Comes after the change of text size, since taller rows could move the content. The ninth card
  // must already be on the screen at 250: Playwright would scroll to it before the tap, and the
  // last check would fail.
  await scrollTo(scroller, 250)
  await card.tap()
  const post = page.frameLocator('iframe[data-host-page]').last()
  await post.locator('#autotest-detail-content-1').waitFor()
  const [{ url }] = await callsOf(page, 'OPEN_WEBVIEW')
  expect(url).toContain('/h5/detail/#/index?uuid=')
  // Runs inside the post's iframe, so it is the post that goes back, not the page below it.
  await post
    .locator('body')
    .evaluate(() => (window as unknown as { __host: { back(): void } }).__host.back())
  await page.locator('iframe[data-host-page]').waitFor({ state: 'detached' })
  expect(await scroller.evaluate((element) => element.scrollTop)).toBe(250)
}, 60000)

test('in the older app, a user without permission sees one message for all rankings', async () => {
  const page = await open('index', '/hot', 'legacy-app')
  // `json` reads this variable for each response, so the assignment below changes the answer to
  // the next request without a new route.
  let status = '500'
  const json = () => ({ status, message: 'no', data: null })
  await page.route(/hotlist\/rankings/, (route) => route.fulfill({ json: json() }))
  await page.reload()
  await page.getByText('页面加载失败').first().waitFor()
  status = '47000'
  const refusal = page.getByText('请使用员工账号登录后查阅')
  // A ranking that is still retrying by itself may get the new response before the tap.
  await Promise.race([page.getByText('点击重试').first().tap(), refusal.waitFor()])
  // The race may have been won by the tap, in which case the message is still to come.
  await refusal.waitFor()
  // One message in place of one per ranking. The name of a ranking must be gone as well, so the
  // tabs are not left above it.
  expect(await page.locator('.errorInfo').count()).toBe(1)
  expect(await page.getByText('热评榜').count()).toBe(0)
}, 60000)

test('posts are no longer marked as read once the older app has cleared its history', async () => {
  const page = await open('index', '/hot', 'legacy-app')
  const card = page.locator('.click-card').nth(3)
  const look = () => card.getAttribute('class')
  await card.tap()
  const post = page.frameLocator('iframe[data-host-page]').last()
  await post.locator('#autotest-detail-content-1').waitFor()
  await post.locator('body').evaluate('__host.back()')
  await page.locator('iframe[data-host-page]').waitFor({ state: 'detached' })
  // Without this check, the later ones would also pass if posts were never marked.
  expect(await look()).toContain('isVisited')
  await page.evaluate('__host.storage.set("qz_app_common_history_data", "kept by the app")')
  await page.evaluate('__host.storage.remove("app_browse_history_data")')
  // Follows the changes to the storage, so that a page which reads it now finds the entry removed.
  await callPage(page, 'qzAppVisibilitychange', '')
  await expect.poll(look).not.toContain('isVisited')
  // A new load shows that the mark does not return from anything else the page has kept.
  await page.reload()
  await page.waitForLoadState('networkidle')
  expect(await look()).not.toContain('isVisited')
  const appHistory = await page.evaluate('__host.storage.get("qz_app_common_history_data")')
  expect(appHistory).toBe('kept by the app')
}, 60000)

test('in the older app, back returns to the previous tab, and unfollowed users leave the list', async () => {
  const page = await open('space', '/user', 'legacy-app')
  // Routes of a page also cover its iframes, and the list of followed users is in one.
  await page.route(/followed\/state/, (route) =>
    route.fulfill({ json: { status: '0', message: 'success', data: { followed: false } } }),
  )
  await page.locator('#autotest-space-home-follow').tap()
  // `first`, not `last`: the person opens on top of this list, and the locator must keep pointing
  // to the list below.
  const follows = page.frameLocator('iframe[data-host-page]').first()
  const person = follows.getByText('西红柿首富')
  await person.waitFor()
  await follows.getByText('关注的话题').tap()
  await follows.getByText('#今天也要运动#').waitFor()
  const address = () => follows.locator('body').evaluate(() => window.location.hash)
  // Going back makes sense only once the tab is in the address. The URL of `page` would not show
  // it, as the tab changes inside the iframe.
  await expect.poll(address).toContain('tab=topic')
  await follows.locator('body').evaluate(() => window.history.back())
  await person.tap()

  // The app shows the person on a native page, from which this tap returns.
  await page.frameLocator('iframe[data-host-page]').last().getByText('返回').tap()
  await person.waitFor({ state: 'detached' })
  // Another user is still listed, so the list was not simply emptied.
  await follows.getByText('半糖去冰').waitFor()
}, 60000)

test('the older app shows how many nicknames can be added, and stores the user id for monitoring', async () => {
  const page = await open('space', '/user?module=addmask', 'legacy-app')
  // Sends the real answer with only the given fields of `data` replaced. The merge is shallow: a
  // nested object such as `oxmConfig` replaces the old one completely.
  const change = (address: string, changes: object) =>
    page.route(address, async (route) => {
      const answer = await (await route.fetch()).json()
      await route.fulfill({ json: { ...answer, data: { ...answer.data, ...changes } } })
    })
  // The page shows the difference: 5 allowed minus 1 in use leaves the 4 expected below.
  await change('**/nickname/setting', { maxNicknameCount: 5, actualNicknameCount: 1 })
  const oxmConfig = { env: 'prod', appKeys: { prod: 'community' } }
  await change('**/user/v1/configuration', { oxmConfig })
  await page.reload()
  await page.getByText('您还可以增加4个').waitFor()
  await expect
    .poll(() => page.evaluate(() => window.localStorage.getItem('_oxm_markuv_')))
    .toBe('sandbox-staff')
}, 60000)

test('in the older app, the page itself crops and saves a new avatar', async () => {
  const page = await open('space', '/user', 'legacy-app')
  await page.locator('#autotest-space-home-editavatar').tap()
  const chooser = page.waitForEvent('filechooser')
  await page.locator('#autotest-space-maskmng-imagedialog-obtainingpictures').tap()
  // Any picture will do for cropping, so a screenshot saves a separate file.
  const buffer = await page.screenshot()
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer })
  await page.locator('#autotest-space-maskmng-editimage-startcropper').tap()
  await page.locator('#autotest-space-maskmng-editimage-handlecropper').tap()
  await waitForToast(page, '上传成功')
  // Starts after the upload is reported and before the avatar is saved, so it catches the request
  // that assigns the picture to a nickname.
  const sent = page.waitForRequest(/nickname\/avatar/)
  await page.getByText('保存').tap()
  await page.locator('#autotest-space-maskmng-savedialog-confirm').tap()
  expect((await sent).postDataJSON().nicknameId).toBeTruthy()
  await page.locator('#autotest-space-home-editavatar').waitFor()
}, 60000)

test('in the older app, the comments change with the short video, and the app closes them', async () => {
  const page = await open('detail', '/shortVideo?uuid=1010', 'legacy-app')
  await page.getByText('番茄分两次放').waitFor()
  // Changing the hash does not reload the document, so the page itself has to notice the other
  // `uuid` and replace the comments.
  await page.evaluate(() => {
    window.location.hash = '#/shortVideo?uuid=1008'
  })
  await page.getByText('用二十六秒看完').waitFor()
  await page.locator('#autotest-detail-shortvideo-close').tap()
  await expect.poll(() => callsOf(page, 'CLOSE_REPLY')).toHaveLength(1)
  // Checked after the poll, when the tap has been handled: closing the comments must not close the
  // whole page.
  expect(await callsOf(page, 'CLOSE_WEBVIEW')).toEqual([])
}, 60000)

test.each([
  { name: 'detail', route: '/index?uuid=1001', seen: '欢迎加入' },
  { name: 'index', route: '/hot', seen: '点击榜' },
])(
  'browsers are redirected to the current version of the page, which shows $seen',
  async ({ name, route, seen }) => {
    const page = await open(name, route, 'browser')
    // The `**` before the `#` allows for a query, but the route behind it must survive the
    // redirect.
    await page.waitForURL(`**/h5/${name}/new.html**#${route}`)
    await page.getByText(seen).first().waitFor()
  },
  60000,
)
