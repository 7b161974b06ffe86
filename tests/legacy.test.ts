import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import type { HostCall } from '../sandbox/hosts/page/types'
import { newPhone } from './browser'

async function open(name: string, route: string, host: string): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.clock.install()
  await page.goto(`${inject('origin')}/h5/${name}/index.html?host=${host}#${route}`)
  return page
}

/** What the page asked the app to do. */
const callsOf = async (page: Page, operation: string) =>
  (await page.evaluate(() => window.__hostCalls as HostCall[]))
    .filter(({ name }) => name === `qz:${operation}`)
    .map(({ args }) => args as { url: string; data: { url: string } })

/** Calls that only the app makes. */
const callPage = (page: Page, name: string, value: unknown) =>
  page.evaluate(
    ([name, value]) => (window as unknown as Record<string, (value: unknown) => void>)[name](value),
    [name, value] as const,
  )

test('the older app brings a post, and tells the page how it shall look', async () => {
  const page = await open('detail', '/index?uuid=1001', 'legacy-app')
  await page.getByText('欢迎加入').first().waitFor()
  await page.locator('#autotest-detail-comment-1').waitFor()
  const urls = (await callsOf(page, 'QZ_FETCH')).map(({ data }) => data.url)
  for (const url of [
    '/qzapi/app/user/v1/posts/1001',
    '/qzapi/app/user/v1/post/comment/list/get',
    '/qzperson/app/user/v1/users/info',
  ]) {
    expect(urls.filter((asked) => asked === url)).toHaveLength(1)
  }

  // The entry page waits this long before it has the app show an error instead.
  await page.clock.runFor(8000)
  expect(await callsOf(page, 'OPEN_ERROR_PAGE')).toEqual([])

  const content = page.locator('#autotest-detail-content-1')
  const look = () =>
    content.evaluate((element) => {
      const { fontSize, color } = getComputedStyle(element)
      return { size: Number.parseFloat(fontSize), color }
    })
  const before = await look()
  await callPage(page, 'setFontStyle', 5)
  await callPage(page, 'setCurrentColorMode', 1)
  const after = await look()
  expect(after.size).toBeGreaterThan(before.size)
  expect(after.color).not.toBe(before.color)
}, 60000)

test('a page opened in the older app hands its result back', async () => {
  const page = await open('detail', '/index?uuid=1036', 'legacy-app')
  await page.locator('#autotest-detail-navbar-operation').tap()
  await page.locator('#autotest-detail-operation-report').tap()
  const form = page.frameLocator('iframe[data-host-page]').last()
  await form.getByText('人身攻击').tap()
  await form.locator('#autotest-detail-report-submit').tap()
  await page.getByText('感谢您的反馈').waitFor()
  const [{ url }] = await callsOf(page, 'OPEN_WEBVIEW')
  expect(url).toContain('/h5/detail/#/reportPage?uuid=1036')
  expect(await page.locator('iframe[data-host-page]').count()).toBe(0)
}, 60000)

test('the older app shows the rankings, and a post opens over them', async () => {
  const page = await open('index', '/hot', 'legacy-app')
  for (const card of ['click', 'comment', 'reply', 'technology']) {
    await page.locator(`#autotest-index-hot-${card}-card-1`).waitFor({ state: 'attached' })
  }
  const rankings = (await callsOf(page, 'QZ_FETCH')).filter(({ data }) =>
    data.url.endsWith('/hotlist/rankings'),
  )
  expect(rankings).toHaveLength(4)
  await page.clock.runFor(8000)
  expect(await callsOf(page, 'OPEN_ERROR_PAGE')).toEqual([])

  await callPage(page, 'qzAppSetSwipe', 'technical')
  await page.waitForURL('**#/hot?tab=technical&isImmersive=1')
  const card = page.locator('.technology-card').nth(8)
  const height = () => card.evaluate((row) => row.clientHeight)
  const usual = await height()
  await callPage(page, 'setFontStyle', 5)
  await callPage(page, 'setCurrentColorMode', 1)
  await expect.poll(height).toBeGreaterThan(usual)
  expect(await page.locator('body').getAttribute('class')).toContain('dark-mode')

  const scroller = page.locator('.scroll')
  await scroller.evaluate((element) => element.scrollTo(0, 250))
  await card.tap()
  const post = page.frameLocator('iframe[data-host-page]').last()
  await post.locator('#autotest-detail-content-1').waitFor()
  const [{ url }] = await callsOf(page, 'OPEN_WEBVIEW')
  expect(url).toContain('/h5/detail/#/index?uuid=')
  await post
    .locator('body')
    .evaluate(() => (window as unknown as { __host: { back(): void } }).__host.back())
  await page.locator('iframe[data-host-page]').waitFor({ state: 'detached' })
  expect(await scroller.evaluate((element) => element.scrollTop)).toBe(250)
}, 60000)

test.each([
  { name: 'detail', route: '/index?uuid=1001', seen: '欢迎加入' },
  { name: 'index', route: '/hot', seen: '点击榜' },
])(
  'any other visitor finds $seen in the current page',
  async ({ name, route, seen }) => {
    const page = await open(name, route, 'browser')
    await page.waitForURL(`**/h5/${name}/new.html**#${route}`)
    await page.getByText(seen).first().waitFor()
  },
  60000,
)
