/*
 * Checks that the built pages start, change routes and recover in the environments they support:
 * the app, the messenger, desktop and mobile browsers, and local files. Many tests open the
 * unknown route `/none`, whose message proves that the application has started without depending
 * on the content of a real page. Special conditions such as faults or a user are added to the
 * address in front of the `#`, so they already apply during the start. Listeners and cookies
 * needed from the first request are set before the page is opened.
 */
import { chromium } from 'playwright-core'
import { expect, inject, onTestFinished, test } from 'vitest'
import type { App } from 'vue'
import { adminRoutes } from '../src/app/routes/adminRoutes'
import { detailRoutes } from '../src/app/routes/detailRoutes'
import { indexRoutes } from '../src/app/routes/indexRoutes'
import { spaceRoutes } from '../src/app/routes/spaceRoutes'
import { findChromium } from '../tools/chromium'
import { address, newPhone, openPage } from './browser'

const NOT_FOUND = '地址不正确'

test.each([
  { name: 'detail', routes: detailRoutes },
  { name: 'index', routes: indexRoutes },
  { name: 'space', routes: spaceRoutes },
  { name: 'admin', routes: adminRoutes },
])('every route of $name shows a page', async ({ name, routes }) => {
  // Starts once on an unknown route; the loop below then visits the routes by changing the hash,
  // without loading the document again.
  const page = await openPage(name, '/none')
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(`${page.url()} ${error.stack}`))
  // Vue catches the errors of components and logs them.
  page.on('console', (message) => {
    // The browser also logs files that could not be loaded as errors. They say nothing about
    // whether a route works.
    const isMissingFile = message.text().startsWith('Failed to load resource')
    if (message.type() === 'error' && !isMissingFile) errors.push(`${page.url()} ${message.text()}`)
  })
  if (name !== 'admin') await page.getByText(NOT_FOUND).waitFor()

  // Routes without a component, such as redirects, have no page of their own, and the catch-all
  // route would show the very message that counts as an error here.
  for (const { path } of routes.filter(
    (route) => route.component && !/catchAll/.test(route.path),
  )) {
    await page.evaluate(
      (hash) => {
        window.location.hash = hash
      },
      path.replace('/:type?', ''),
    )
    // The URL changes at once, but the previous page stays until the next one has loaded.
    await page.waitForFunction((wanted) => {
      const app = document.querySelector<HTMLElement & { __vue_app__?: App }>('#app')?.__vue_app__
      return app?.config.globalProperties.$route.matched[0]?.path === wanted
    }, path)
    if (!(await page.locator('#app > div > *').count())) errors.push(`${path} is empty`)
    if (await page.getByText(NOT_FOUND, { exact: true }).count()) errors.push(`${path} is unknown`)
  }
  expect(errors).toEqual([])
})

test.each([
  { host: 'messenger', fault: 'fail' },
  { host: 'messenger', fault: 'silent' },
  { host: 'app', fault: 'fail' },
  { host: 'app', fault: 'silent' },
] as const)('a page starts even if calls to the $host fail ($fault)', async ({ host, fault }) => {
  const page = await (await newPhone()).newPage()
  // Turns the `#` into, for example, `&fail=*#`, so the fault is in force before the first call to
  // the host.
  await page.goto(address('index', '/none', host).replace('#', `&${fault}=*#`))
  await page.getByText(NOT_FOUND).waitFor()
})

test('in the app, the user information comes from the app, without a request', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('index', '/none', 'app').replace('#', '&user=staff#'))
  await page.getByText(NOT_FOUND).waitFor()
  const calls = await page.evaluate(() =>
    (window as unknown as { __hostCalls: unknown[] }).__hostCalls.map((call) =>
      JSON.stringify(call),
    ),
  )
  expect(calls.filter((call) => call.includes('ext:initGetAllCatch'))).toHaveLength(1)
  // Requests made through the host are recorded as calls too, so a `fetch` of the user or the
  // configuration would show up here.
  expect(calls.filter((call) => /"fetch".*(users\/info|v1\/configuration)/.test(call))).toEqual([])
})

test.each(['messenger', 'app'] as const)(
  'in the %s, pages without a post are hidden in screenshots by signed-in users',
  async (host) => {
    const page = await (await newPhone()).newPage()
    await page.goto(address('index', '/none', host).replace('#', '&user=staff#'))
    const lastEffect = () =>
      page.evaluate(() => {
        const { __hostCalls } = window as unknown as {
          __hostCalls: { name: string; args: object }[]
        }
        // The effect may be set several times during the start, and the last call decides.
        // `filter` returns a new array, so `pop` leaves the record intact.
        return __hostCalls.filter(({ name }) => name.includes('VisualEffect')).pop()?.args
      })
    await expect.poll(lastEffect).toEqual({ visualEffect: 'hidden' })
  },
)

test('a mini-program starts from local files, which `fetch` cannot load', async () => {
  // Chromium accepts this switch only at launch, so the test needs a browser of its own. It lets a
  // local page load other local files, such as its scripts.
  const args = ['--allow-file-access-from-files']
  const browser = await chromium.launch({ executablePath: findChromium(), args })
  onTestFinished(() => browser.close())
  const page = await browser.newPage()
  await page.goto(`file://${inject('folder')}/index/new.html#/hot`)
  await page.getByText('点击榜').waitFor()
})

test('a page whose script fails to load shows an error until the user goes back', async () => {
  const page = await openPage('detail', '/index?uuid=1001')
  await page.locator('#autotest-detail-comment-1').waitFor()
  // The script of this page is loaded on demand, so it can still be blocked after the start, but
  // it must be done before the hash changes.
  await page.route(/FloorPage/, (route) => route.abort())
  await page.evaluate(() => {
    window.location.hash = '#/floor?commentId=1&uuid=1001'
  })
  await page.getByText('加载失败').waitFor()
  await page.evaluate(() => window.history.back())
  await page.getByText('加载失败').waitFor({ state: 'detached' })
  await page.getByText('欢迎加入').first().waitFor()
})

test('a desktop browser is redirected to the PC site', async () => {
  const page = await openPage('index', '/list?sectionId=1', 'pc')
  await page.waitForURL('**/next/index/**')
})

test('a staff-only post opens in the frame of the PC site without a reload', async () => {
  const page = await (await newPhone()).newPage()
  let documents = 0
  page.on('request', (request) => {
    // Documents loaded in frames count as navigation requests too, so the total below includes the
    // frame. A reload would raise it.
    if (request.isNavigationRequest()) documents++
  })
  await page.goto(address('detail', '/index?uuid=1024', 'pc'))
  const frame = page.frameLocator('iframe')
  await frame.locator('#autotest-detail-comment-1').waitFor()
  expect(documents).toBe(3)
})

test('a link from the older app to a storage box (a list of posts) also works in a browser', async () => {
  const page = await openPage('detail', '/list?boxid=7001')
  await page.waitForURL('**/index/new.html#/storebox?boxid=7001')
})

test('a page notices without a reload that the user has signed in in another window', async () => {
  const page = await (await newPhone()).newPage()
  // Replaces the cookie for the whole browser context, which has the same effect on this page as
  // signing in from another window.
  const useAs = (value: string) =>
    page.context().addCookies([{ name: 'sandbox_user', value, url: inject('origin') }])
  await useAs('guest')
  await page.goto(address('space', '/user?module=home', 'messenger'))
  await page.getByText('欢迎来到Zefora社区！').waitFor()
  await useAs('staff')
  const comeBack = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  const nicknames = page.getByText('我的昵称')
  // Sends the event again on each attempt, because the page may not have noticed the new user at
  // the first one.
  await expect.poll(() => comeBack().then(() => nicknames.isVisible())).toBe(true)
})
