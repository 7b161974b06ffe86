/*
 * Tests lists of posts with their groups, hashtags, categories, scroll positions and loading of
 * further pages. Many checks depend on an exact order of events, which a test creates with a fault
 * for the next request or by holding a response and releasing it later. For the same reason, waits
 * for a request or response begin before the gesture that causes it. Values to compare, such as a
 * title or a scroll position, are read before the step that could change them.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  holdResponses,
  newPhone,
  openPage,
  scrollTo,
  waitForToast,
  waitUntilStable,
} from './browser'
import { fingersOn } from './fingers'

/**
 * Goes through the page's own request context and so carries the cookies of this phone. A fault
 * without `times` lasts until it is deleted.
 */
const fail = (page: Page, fault: object) =>
  page.request.post(`${inject('origin')}/sandbox/faults`, { data: fault })
/**
 * A locator searches again with each use, so it also works after the page has been left and
 * restored.
 */
const titles = (page: Page) => page.locator('.list-item .title')

test('joining or leaving a group is shown only after the service has confirmed it', async () => {
  const page = await openPage('index', '/group?groupId=8002')
  // `exact` is needed because the label of a joined group contains this label as a part.
  const join = page.getByRole('button', { name: '加入', exact: true })
  await join.waitFor()
  await fail(page, { match: '/groups/join', kind: 'status', status: '47000', times: 1 })
  // Starts before the tap: a quick response could otherwise arrive before anybody waits for it.
  const refused = page.waitForResponse('**/groups/join')
  await join.tap()
  await (await refused).finished()
  // This tap only finds its button if the refused request has left the group as not joined.
  await join.tap()

  const joined = page.getByRole('button', { name: '已加入' })
  await page.getByText('成员 234').waitFor()
  await joined.tap()
  // Cancelling the question must change nothing: the next tap needs the button of a joined group
  // again.
  await page.getByRole('button', { name: '取消' }).tap()
  await joined.tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await join.waitFor()
  // The number of members goes from 233 to 234 and back, so leaving has to update it too.
  await page.getByText('成员 233').waitFor()
})

test('a sort order chosen during the first load is not overwritten by its late response', async () => {
  const page = await (await newPhone()).newPage()
  const LIST = '/qzgw/app/user/v1/groups/posts/list/get'
  // Asks the service directly which post comes first in an order, to know what the page should
  // show.
  const first = async (orderBy: string) => {
    const data = { groupId: '8001', limit: 20, orderBy }
    const answer = await page.request.post(inject('origin') + LIST, { data })
    return (await answer.json()).data[0].title as string
  }
  const [slow, quick] = [await first('LAST_REPLY'), await first('LAST_POST')]
  // If both orders began with the same post, the last check could not tell whose response is on
  // the screen.
  expect(slow).not.toBe(quick)

  // Placed after the direct requests and before the navigation, so the first list of the page is
  // what gets held.
  const letGo = await holdResponses(page, LIST)
  await page.goto(address('index', '/group?id=8001'))
  await page.getByText('按最新回复排序').tap()
  await page.getByRole('button', { name: '最新发帖' }).tap()
  await titles(page).first().waitFor()
  // The response for the old order arrives now, while the list in the new order is already
  // visible.
  await letGo()
  expect(await titles(page).first().textContent()).toBe(quick)
})

test('a tap opens a post even right after the list has stopped scrolling', async () => {
  const page = await openPage('index', '/list?id=101')
  await titles(page).first().waitFor()
  // `.scroll` alone could match several elements, so the one that contains the posts is chosen.
  await scrollTo(page.locator('.scroll').filter({ has: titles(page) }), 400)
  await page.touchscreen.tap(200, 500)
  await page.waitForURL('**/detail/**')
})

test.each([
  { list: 'subject', route: '/subject?id=6001', category: '现场回顾' },
  { list: 'section', route: '/list?id=101', category: '经验分享' },
])('a $list keeps its scroll position and category after going back', async (visit) => {
  const page = await openPage('index', visit.route)
  // Before this response the visible posts may still be those of all categories.
  const filtered = page.waitForResponse((answer) =>
    /categoryId":"\d/i.test(answer.request().postData() ?? ''),
  )
  // The pattern above needs a digit in the category: a body with `"categoryId":"3"` matches, one
  // with an empty id does not.
  await page.getByText('所有帖子').tap()
  await page.getByRole('button', { name: visit.category }).tap()
  await filtered
  await titles(page).first().waitFor()
  await scrollTo(page.locator('.scroll'), 500)
  // Reads the post at the point that is tapped below. Comparing its text checks what the user
  // sees, also if the list has another height after the return.
  const inSight = () =>
    page.evaluate(() => document.elementFromPoint(200, 500)?.closest('.list-item')?.textContent)
  const before = await waitUntilStable(inSight)

  await page.touchscreen.tap(200, 500)
  await page.waitForURL('**/detail/**')
  await page.goBack()
  await titles(page).first().waitFor()
  await expect.poll(inSight).toBe(before)
  expect(await page.getByText(visit.category).isVisible()).toBe(true)
})

test('the first pull to refresh after going back loads new posts', async () => {
  const page = await openPage('index', '/group?id=8001')
  await titles(page).first().tap()
  await page.waitForURL('**/detail/**')
  await page.goBack()
  await titles(page).first().waitFor()
  // Created only when the restored list is visible, so the request has to come from the gesture
  // that follows.
  const refreshed = page.waitForRequest('**/groups/posts/list/get')
  const { drag } = await fingersOn(page)
  // One finger moves 400 pixels down, from 300 to 700.
  await drag([[200, 300]], [[200, 700]])
  await refreshed
})

test('the page of a #hashtag# shows errors, and loading posts and "follow" can be retried', async () => {
  const page = await (await newPhone()).newPage()
  await fail(page, { match: '/topic/posts/list', kind: 'http500' })
  await page.goto(address('index', '/topic?name=新人第一周'))
  await page.getByText('#新人第一周#').first().waitFor()
  // The page was opened with a name only, so it has to find the id and put it into its address.
  await page.waitForURL(/[?&]id=5003/)
  const retry = page.getByRole('button', { name: '点击重试' })
  await retry.waitFor()
  await page.request.delete(`${inject('origin')}/sandbox/faults`)
  // The page may also retry the failed request by itself at this moment.
  await Promise.race([retry.tap(), titles(page).first().waitFor()])
  await titles(page).first().waitFor()

  await fail(page, { match: '/follow/1', kind: 'http500', times: 1 })
  // Without `exact`, the label for a followed hashtag would match as well, since it contains this
  // one.
  const follow = page.getByRole('button', { name: '关注', exact: true })
  await follow.tap()
  await waitForToast(page, '关注失败')
  await follow.tap()
  await page.getByRole('button', { name: '已关注' }).waitFor()
})

test.each([
  { name: 'index', route: '/storebox?boxid=7001', path: '/storebox/posts' },
  { name: 'space', route: '/user?module=reply', path: '/comment/individual/list/get' },
])('the scroll position stays the same when $route loads more', async ({ name, route, path }) => {
  const page = await openPage(name, route, 'app')
  // The first posts must be there before responses are held, or this would hold the first page and
  // not the next one.
  await page.locator('.virtual-row').first().waitFor()
  const letGo = await holdResponses(page, path)
  const scroll = page.locator('.scroll')
  const look = () => scroll.evaluate(({ scrollTop, scrollHeight }) => ({ scrollTop, scrollHeight }))
  await scroll.evaluate((element) => element.scrollTo(0, element.scrollHeight))
  await page.getByText('正在加载').waitFor()
  // Measured while the loading text is visible, so its height is already included.
  const before = await look()
  await letGo()
  await expect
    .poll(async () => (await look()).scrollHeight)
    .toBeGreaterThan(before.scrollHeight + 500)
  // The list has grown by more than 500 pixels, so a jump to its new end would exceed the limit of
  // 100. From 2000, a position of 2050 passes and 2500 fails.
  expect(Math.abs((await look()).scrollTop - before.scrollTop)).toBeLessThan(100)
})

test('a list continues after a page that failed to load, without missing or repeated posts', async () => {
  const page = await openPage('index', '/storebox?boxid=7001')
  await titles(page).first().waitFor()
  // Collects the position from which each further page is requested. The first page is not in it,
  // as it has loaded before the listener exists.
  const cursors: unknown[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/storebox/posts')) cursors.push(request.postDataJSON().lastPostId)
  })
  await fail(page, { match: '/storebox/posts', kind: 'http500', times: 1 })
  const toEnd = () =>
    page.locator('.scroll').evaluate((element) => element.scrollTo(0, element.scrollHeight))
  await toEnd()
  const retry = page.getByText('加载失败，点击重试')
  await retry.waitFor()
  // Scrolling to the button may start the load: the button then disappears before the tap.
  await Promise.race([retry.tap(), retry.waitFor({ state: 'detached' })])
  // Each round scrolls to the present end, which loads one more page, until the text for the end
  // of the list appears.
  await expect
    .poll(async () => {
      await toEnd()
      return page.getByText('已显示全部内容').isVisible()
    })
    .toBe(true)
  // With the requests a, a, b, c, the first two are the failed one and its retry. The set of a, b,
  // c has three entries, one less than the four requests. A skipped retry or a repeated page would
  // break one of the two checks.
  const [failed, again, ...later] = cursors
  expect(again).toBe(failed)
  expect(new Set([again, ...later]).size).toBe(cursors.length - 1)
})
