/*
 * Drives the search page and the video channel as a user would, and checks both what is displayed
 * and which requests the page sends. The tests open their own pages and share just the helpers
 * below. Waits for requests start before the tap that causes them, because a request sent earlier
 * would go unnoticed. Checks with `count()` do not wait, so they follow a step that proves the
 * page has settled.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { holdResponses, openPage, scrollTo, waitUntilStable } from './browser'

const SEARCH = '/qzapi/app/user/v2/search/get'

const fault = (page: Page, data: object) =>
  page.request.post(`${inject('origin')}/sandbox/faults`, { data })
const field = (page: Page) => page.getByRole('searchbox')

/**
 * Returns after the key press without waiting for results, so two calls in a row can leave the
 * first search unanswered. `fill` replaces the old keyword instead of appending to it.
 */
async function search(page: Page, keyword: string): Promise<void> {
  await field(page).fill(keyword)
  await field(page).press('Enter')
}

test('suggestions appear while typing, as plain text, and a tap searches for exactly that text', async () => {
  const page = await openPage('index', '/globalSearch')
  const searched: string[] = []
  await page.route('**/search/suggestions?*', (route) => {
    // `get` decodes the value and turns a bare plus into a space. The page must therefore encode
    // the pluses: an unencoded `C++ 100%` would be recorded as `C`, three spaces and `100%`.
    searched.push(new URL(route.request().url()).searchParams.get('keyword') ?? '')
    return route.fulfill({ json: { status: '0', data: ['学 c++ <img src=x> 100%'] } })
  })
  // `insertText` below types into whatever has the focus, so the field must have received it
  // first.
  await expect.poll(() => field(page).evaluate((el) => el === document.activeElement)).toBe(true)
  await page.keyboard.insertText('C++ 100%')
  const suggestion = page.getByRole('button', { name: '学 c++ <img src=x> 100%' })
  await suggestion.waitFor()
  expect(searched).toEqual(['C++ 100%'])
  // The keyword is split at the space, and its parts are found regardless of case: `C++` marks
  // `c++`.
  expect(await suggestion.locator('.hit').allTextContents()).toEqual(['c++', '100%'])

  const sent = page.waitForRequest(`**${SEARCH}`)
  await suggestion.tap()
  expect((await sent).postDataJSON().keyword).toBe('学 c++ <img src=x> 100%')
  await page.locator('.errorimg.nodata').waitFor()

  await page.reload()
  await page.getByText('搜索记录').waitFor()
  await page.getByRole('button', { name: '学 c++ <img src=x> 100%' }).tap()
  await expect.poll(() => field(page).inputValue()).toBe('学 c++ <img src=x> 100%')
})

test('only the results of the last search and of the selected tab are shown', async () => {
  const page = await openPage('index', '/globalSearch')
  const letGo = await holdResponses(page, SEARCH, 2)
  await search(page, '食堂')
  await search(page, '班车')
  // The user cards of this tab show that the latest search has been answered while the earlier
  // responses are still held.
  await page.locator('#autotest-search-tab-4').tap()
  await page.locator('.user-card', { hasText: '班车' }).first().waitFor()
  // Must come before the counts, which would otherwise pass simply because the late responses had
  // not arrived.
  await letGo()
  expect(await page.locator('.list-item').count()).toBe(0)
  expect(await page.getByText('食堂').count()).toBe(0)
})

test('a failed search shows a retry button, which loads the results', async () => {
  const page = await openPage('index', '/globalSearch')
  // The fault applies once, so the first search fails and the request of the retry button
  // succeeds.
  await fault(page, { match: SEARCH, kind: 'http500', times: 1 })
  await search(page, '食堂')
  await page.locator('.reset-btn').tap()
  await page.locator('.list-item', { hasText: '食堂' }).first().waitFor()
})

test('filters apply only after confirming, and the back key closes them before the results', async () => {
  const page = await openPage('index', '/globalSearch', 'messenger')
  await search(page, '食堂')
  await page.locator('#autotest-search-tab-1').tap()
  const back = () => page.evaluate('__host.back()')

  await page.locator('#autotest-search-filter').tap()
  await page.getByRole('button', { name: '食堂点评', exact: true }).tap()
  await back()
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await page.locator('#autotest-search-filter').tap()
  // Going back has discarded the choice made above, so the reopened dialog shows the default
  // again.
  await expect.poll(() => page.locator('.option.chosen').allTextContents()).toContain('全部版块')
  await page.getByRole('button', { name: '食堂点评', exact: true }).tap()
  const sent = page.waitForRequest(`**${SEARCH}`)
  await page.getByRole('button', { name: '完成' }).tap()
  expect((await sent).postDataJSON()).toMatchObject({ type: 'forum', page: 1 })
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await back()
  await page.getByText('搜索记录').waitFor()
  expect(await field(page).inputValue()).toBe('食堂')
})

test('search results keep their scroll position after opening a post and going back', async () => {
  const page = await openPage('index', '/globalSearch')
  await search(page, '我们')
  const list = page.locator('.ebo-long-list_scroller')
  // A list scrolls no further than its content height minus its own height, so 2500 needs enough
  // loaded results.
  await expect.poll(() => list.evaluate((el) => el.scrollHeight)).toBeGreaterThan(4000)
  await scrollTo(list, 2500)
  // Reads the card at the very point that is tapped below, so the opened card is also the one
  // compared afterwards.
  const cardInSight = () =>
    page.evaluate(() => document.elementFromPoint(180, 400)?.closest('.list-item')?.textContent)
  const card = await waitUntilStable(cardInSight)
  await page.touchscreen.tap(180, 400)
  await page.waitForURL('**/detail/**')
  await page.goBack()
  await expect.poll(cardInSight).toBe(card)
  expect(await field(page).inputValue()).toBe('我们')
})

test('each list of the video channel loads only once, when its tab is first chosen', async () => {
  const page = await openPage('index', '/videoList/home')
  const requestedUrls: string[] = []
  page.on('request', (request) => {
    if (/v1\/(recommend\/)?videos\?/.test(request.url())) requestedUrls.push(request.url())
  })
  await page.locator('.list-item').first().waitFor()
  await page.locator('#autotest-video-tab-3').tap()
  await page.locator('.dark-short-video-card').first().waitFor()
  await page.locator('#autotest-video-tab-0').tap()
  await page.locator('#autotest-video-tab-3').tap()
  await page.evaluate(() => new Promise(requestAnimationFrame))
  // An empty `lastSortnum` marks the first page of a list: `lastSortnum=&` counts,
  // `lastSortnum=37` does not. Loading further pages is therefore no failure.
  expect(
    requestedUrls.filter((url) => url.includes('SHORT_VIDEO') && /lastSortnum=(&|$)/.test(url)),
  ).toHaveLength(1)
  expect(requestedUrls.filter((url) => url.includes('SUBJECT_VIDEO'))).toEqual([])
})
