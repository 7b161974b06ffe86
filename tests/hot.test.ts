import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { address, holdResponses, newPhone, openPage, scrollTo, waitUntilStable } from './browser'
import { fingersOn } from './fingers'

const RANKINGS = '/qzapi/app/user/v1/hotlist/rankings'
const scrollTop = (page: Page) =>
  page.locator('.scroll').evaluate((element) => Math.round(element.scrollTop))
/** Label of the card in the middle of the screen. The other rankings are rendered beside it. */
const shownCard = (page: Page) =>
  page.evaluate(() => {
    const { innerWidth, innerHeight } = window
    const card = document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('article')
    return card?.getAttribute('data-sensors-click')
  })

test('each ranking keeps its scroll position, even after opening a post and going back', async () => {
  const page = await openPage('index', '/hot')
  await page.getByText('点击榜').waitFor()
  await page.locator('.hotReview-card').first().waitFor({ state: 'attached' })
  const fingers = await fingersOn(page)
  const swipe = (from: number, to: number) => fingers.drag([[from, 500]], [[to, 500]])

  await scrollTo(page.locator('.scroll'), 300)
  await expect.poll(() => shownCard(page)).toMatch(/^点击榜/)
  const clicked = await waitUntilStable(() => shownCard(page))

  await swipe(350, 60)
  await expect.poll(() => shownCard(page)).toMatch(/^热评榜/)
  const tabs = await page.locator('.van-tabs').boundingBox()
  expect(tabs?.y, 'the tabs stay at the top').toBeLessThan(20)
  // Parts above may still grow and change the scroll position: scroll until it stays.
  const scroll = () => scrollTo(page.locator('.scroll'), 1500).then(() => scrollTop(page))
  await expect.poll(scroll).toBe(1500)
  const commented = await waitUntilStable(() => shownCard(page))

  await swipe(60, 350)
  await expect.poll(() => shownCard(page)).toBe(clicked)
  await page.locator('#autotest-index-hot-comment').tap()
  await expect.poll(() => shownCard(page)).toBe(commented)

  await page.touchscreen.tap(200, 500)
  await page.waitForURL('**/detail/**')
  await page.goBack()
  await expect.poll(() => shownCard(page)).toBe(commented)
  expect(await scrollTop(page)).toBe(1500)
})

test('the post recommended above the rankings is requested once, before the page is mounted', async () => {
  const page = await (await newPhone()).newPage()
  let requestCount = 0
  page.on('request', (request) => {
    if (request.url().endsWith('/recommend/hotlist')) requestCount++
  })
  // The page is mounted after the load event, which this picture delays.
  await page.addInitScript(() => {
    new Image().src = '/late.png'
  })
  const letGo = await holdResponses(page, '/late.png')
  await page.goto(address('index', '/hot'), { waitUntil: 'commit' })
  await expect.poll(() => requestCount).toBe(1)
  await letGo()
  await page.locator('[data-sensors-click="点击榜-置顶-0"]').waitFor()
  expect(requestCount).toBe(1)
})

test('a failed page of comments can be retried, and no page loads twice', async () => {
  const page = await openPage('index', '/hot?tab=comment')
  await page.locator('.hotReview-card').first().waitFor()
  await page.waitForLoadState('networkidle')
  const requestedPages: string[] = []
  page.on('request', (request) => {
    const url = new URL(request.url())
    if (url.pathname.endsWith(RANKINGS)) requestedPages.push(url.searchParams.get('curPage') ?? '')
  })

  const fault = { match: RANKINGS, kind: 'http500', times: 2 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: fault })
  const toEnd = () =>
    page.locator('.scroll').evaluate((element) => element.scrollTo(0, element.scrollHeight))
  await toEnd()
  const retry = page.getByText('加载失败，点击重试')
  await retry.waitFor()
  // Wait until the list reacts to scrolling again, 500 ms after a load. Then the scrolling to the
  // button and the tap could both start a load, but only one request may be sent.
  await page.waitForTimeout(600)
  // If the scrolling starts the load, the button disappears before the tap.
  await Promise.race([retry.tap(), retry.waitFor({ state: 'detached' })])
  await retry.waitFor({ state: 'detached' })
  await expect.poll(() => requestedPages.length).toBe(3)
  // The list may grow after a scroll to its end: scroll again.
  await expect.poll(() => toEnd().then(() => requestedPages)).toEqual(['2', '2', '2', '3'])
})

test('a late response to a refresh does not change the ranking chosen meanwhile', async () => {
  const page = await openPage('index', '/hot')
  await page.locator('.technology-card').first().waitFor({ state: 'attached' })
  await page.waitForLoadState('networkidle')
  const query = 'curPage=1&pageSize=20&type=technical'
  const answer = await page.request.get(`${inject('origin')}${RANKINGS}?${query}`)
  const [first] = (await answer.json()).data.list

  const letGo = await holdResponses(page, RANKINGS)
  const asked = page.waitForRequest((request) => request.url().includes('type=click'))
  const fingers = await fingersOn(page)
  await fingers.drag([[200, 400]], [[200, 750]])
  await asked
  await page.locator('#autotest-index-hot-technical').tap()
  await letGo()
  await expect.poll(() => shownCard(page)).toMatch(/^技术热榜/)
  const title = page.locator('.technology-card').first()
  expect((await title.textContent())?.trim()).toBe(first.title)
})
