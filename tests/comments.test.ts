/*
 * Drives the page of a post on a simulated phone and checks its comment list: loading, scrolling,
 * sorting, filtering, likes, replies and recovery from failed requests. Tests open it with
 * `openComments`, or build the phone by hand, for instance when a cookie or a held response must
 * be in place before the first request. Rows are found by `data-comment-id`, and in the default
 * order the ids of post 1003 fall from 10031000 to 10030001. Faults and holds are set up before
 * the action that triggers the request, or it would get its normal answer. Waiters for short-lived
 * things start together with the tap.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  holdResponses,
  newPhone,
  openPage,
  waitForToast,
  waitUntilStable,
} from './browser'

const LIST = 'comment/list/get'

const openComments = (query: string) => openPage('detail', `/index?${query}`)

/**
 * Posts the rules to the server instead of routing requests in the page, so they also hold after a
 * reload. In a rule, `match` selects requests by a part of their URL, `kind` selects what happens
 * to them, and `times` limits how many are hit.
 */
const setFaults = (page: Page, faults: object[]) =>
  page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })

/**
 * Waits for the summary above the comments. It appears late, and a button that it moves between a
 * touch and its click is not tapped.
 */
const waitForSummary = (page: Page) =>
  page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })

/**
 * Waits for the summary first, because it would move the link under the finger. It returns as soon
 * as the URL has changed, so callers that need the replies wait for one of them.
 */
async function openReplies(page: Page): Promise<void> {
  await waitForSummary(page)
  await page.getByText('查看全部 3 条回复').first().tap()
  await page.waitForURL('**/floor**')
}

const comment = (page: Page, id: string) => page.locator(`[data-comment-id="${id}"]`)
/**
 * Gives the ids in document order, including rows outside the screen and rows without a rendered
 * card. It does not wait: with no rows yet, the result is empty, so callers poll it or wait for a
 * row first.
 */
const shownIds = (page: Page) =>
  page
    .locator('[data-comment-id]')
    .evaluateAll((rows) => rows.map((row) => row.getAttribute('data-comment-id')))
const scrollTo = (page: Page, end: 'start' | 'end') =>
  page.locator('.scroll.comment').evaluate((box, toEnd) => {
    // `scrollHeight` is more than the box can scroll, and the browser limits it to the lowest
    // position. Comments that load afterwards move the end further down.
    box.scrollTop = toEnd ? box.scrollHeight : 0
  }, end === 'end')

/** Scrolls repeatedly, because each loaded page moves the end, until `isThere` returns true. */
async function scrollUntil(page: Page, end: 'start' | 'end', isThere: () => Promise<boolean>) {
  // Each round scrolls before it checks, so the box has been scrolled at least once on return. The
  // limit of 100 s fits into the 120 s of the first test; tests limited to 60 s end by their own
  // limit first.
  await expect
    .poll(
      async () => {
        await scrollTo(page, end)
        return isThere()
      },
      { timeout: 100000, interval: 50 },
    )
    .toBe(true)
}

test('a thousand comments load to the end without duplicates, and only a few cards are rendered', async () => {
  const page = await openComments('uuid=1003')
  await comment(page, '10031000').waitFor()
  await scrollUntil(page, 'end', () => page.getByText('已显示全部评论').isVisible())

  // A loaded comment keeps its row even when its card is not rendered. So the ids can prove that
  // all 1000 are there, while the number of cards stays below 120.
  const ids = await shownIds(page)
  expect(ids).toHaveLength(1000)
  expect(new Set(ids).size).toBe(1000)
  expect(await page.locator('.comment-card').count()).toBeLessThan(120)

  await scrollTo(page, 'start')
  // The row alone proves nothing, as it stays in the document; the card inside it has to be
  // rendered again.
  await comment(page, '10031000').locator('.comment-card').first().waitFor()
}, 120000)

test('a URL with a comment opens the list there, and more comments load in both directions', async () => {
  const page = await openComments('uuid=1003&commentId=10030500')
  // Ids fall from top to bottom, so 10030520 belongs above this comment and 10030470 below it,
  // which gives one check for each direction.
  const target = comment(page, '10030500')
  // Distance from the top of the screen in whole pixels; 0 means that the comment sits at the
  // upper edge.
  const place = async () => Math.round((await target.boundingBox())!.y)
  await expect.poll(place).toBe(0)
  // The comments above this one load by themselves, without moving it on the screen.
  await comment(page, '10030520').waitFor({ state: 'attached' })
  expect(await place()).toBe(0)
  // The list begins in the middle, so the post is not shown yet. It appears at the end of this
  // test, after the start of the list has loaded.
  expect(await page.getByText('一千楼挑战').first().isVisible()).toBe(false)
  await scrollUntil(page, 'end', async () => (await shownIds(page)).includes('10030470'))

  // Another comment of the same post, close to the start of the list.
  await page.evaluate(() => {
    // A change of the hash does not reload the document, so the running page has to notice the new
    // comment by itself.
    window.location.hash = window.location.hash.replace('10030500', '10030950')
  })
  await comment(page, '10030950').waitFor()
  await scrollUntil(page, 'start', async () => (await shownIds(page)).includes('10031000'))
  await scrollTo(page, 'start')
  await page.getByText('一千楼挑战').first().waitFor()
}, 60000)

test('the floating button jumps to the last comment, and from there back to the post', async () => {
  const page = await openComments('uuid=1003')
  await page.locator('#autotest-detail-floatingbubble-bottom').tap()
  // 10030001 is the last comment in this order. A button inside its row shows that the card is
  // rendered too.
  await comment(page, '10030001').getByRole('button').first().waitFor()
  await page.getByText('已显示全部评论').waitFor()
  await page.locator('#autotest-detail-floatingbubble-top').tap()
  await page.getByText('一千楼挑战').first().waitFor()
  // Two other rows precede the default order, so its first comment has index 2.
  expect((await shownIds(page))[2]).toBe('10031000')
})

test('the floating button shows a loading sign, and an error if the comments fail to load', async () => {
  const page = await openComments('uuid=1003')
  await setFaults(page, [{ match: 'list/unpin', kind: 'http500empty' }])
  // The failure is held back, so the loading sign stays until it has been seen. `answer` then lets
  // the failure through, and the toast is awaited at the same time because it could be gone
  // afterwards.
  const answer = await holdResponses(page, 'list/unpin')
  await page.locator('#autotest-detail-floatingbubble-bottom').tap()
  await page.locator('.qz-full-loading > *').waitFor()
  await Promise.all([waitForToast(page, '操作失败'), answer()])
})

test('the floating button stays above the like button when a late summary moves that button', async () => {
  const page = await (await newPhone()).newPage()
  // The hold must exist before the page opens, hence no `openComments`. The bubble finds its first
  // place without the summary, which `answer` then lets in.
  const answer = await holdResponses(page, '/post/summary/')
  await page.goto(address('detail', '/index?uuid=1020'))
  const bubble = page.locator('.comment-bubble')
  await bubble.waitFor()
  await answer()
  // The gap between the lower edge of the bubble and the upper edge of the like button. With the
  // button at 600 and a bubble of height 48 at 552, it is 600 - 552 - 48 = 0.
  const room = async () => {
    const like = await page.locator('.like.topicLike').boundingBox()
    const { y, height } = (await bubble.boundingBox())!
    return Math.round(like!.y - y - height)
  }
  await expect.poll(room).toBe(0)
})

test('changing the filter scrolls from the middle of the list to its first comment', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1003', 'app'))
  await comment(page, '10031000').waitFor({ state: 'attached' })
  // Relative to the screen, so it is negative once the start of the comments has been scrolled out
  // at the top.
  const top = async () => (await page.locator('.commenttop').boundingBox())!.y
  for (const name of ['lookonlyowner', 'viewall']) {
    await scrollTo(page, 'end')
    // Without this wait, the start could still be in sight, and the check after the tap would pass
    // although the page had not scrolled.
    await expect.poll(top).toBeLessThan(-1000)
    await page.locator('#autotest-detail-navbar-operation').tap()
    await page.locator(`#autotest-detail-operation-${name}`).tap()
    await expect.poll(top).toBeGreaterThan(0)
  }
})

test('a new filter scrolls to the first comment even if the first request fails', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1003', 'app'))
  await comment(page, '10031000').waitFor({ state: 'attached' })
  const top = async () => (await page.locator('.commenttop').boundingBox())!.y
  await scrollTo(page, 'end')
  await expect.poll(top).toBeLessThan(-1000)
  let letGo = () => {}
  // The executor runs at once, so `letGo` is the real resolver before a request can reach the
  // route below.
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  let isFirst = true
  await page.route(`**/${LIST}`, async (route) => {
    // Scrolling loads comments too. Only requests with `maskIds` come from the filter.
    if (!route.request().postDataJSON().maskIds.length) return route.continue()
    if (isFirst) {
      // Set before the answer is sent, so exactly one request of the filter fails and its retries
      // wait for `held`.
      isFirst = false
      return route.fulfill({ status: 500 })
    }
    // The page retries by itself, which must not scroll before the check below.
    await held
    return route.continue()
  })
  await page.locator('#autotest-detail-navbar-operation').tap()
  await Promise.all([
    waitForToast(page, '评论加载失败，请稍后重试'),
    page.locator('#autotest-detail-operation-lookonlyowner').tap(),
  ])
  // The failure alone must leave the list where it is. The jump to the first comment is due when a
  // retry brings the comments, which `letGo` permits.
  expect(await top()).toBeLessThan(-1000)
  letGo()
  await expect.poll(top).toBeGreaterThan(0)
})

test('the list keeps its scroll position after opening all replies of a comment and going back', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(`${inject('origin')}/h5/detail/new.html#/index?uuid=1004`)
  const replies = page.locator('.show-more-reply').nth(3)
  const place = async () => (await replies.boundingBox())!.y
  await waitForSummary(page)
  // Content that loads above may move the link out of the screen again.
  await waitUntilStable(() => replies.scrollIntoViewIfNeeded().then(place))
  // Measured during the tap, as content can load even later, and the tap may scroll again.
  const placeAtTap = replies.evaluate(
    (link) =>
      new Promise<number>((resolve) => {
        link.addEventListener('touchstart', () => resolve(link.getBoundingClientRect().y))
      }),
  )
  // The listener is requested ahead of the tap, or the touch could pass unseen. `before` is the
  // position of the link when the finger came down.
  const [before] = await Promise.all([placeAtTap, replies.tap()])
  await page.waitForURL('**/new.html**#/floor**')
  // Otherwise the position could be read from a list that had not been left yet.
  await replies.waitFor({ state: 'detached' })
  // The precision of -1 in the check after this accepts differences below 10 / 2 = 5 pixels: with
  // 412 before, 408 passes and 406 does not.
  await page.goBack()
  // Not exactly equal: browsers round scroll positions.
  await expect.poll(place).toBeCloseTo(before, -1)
})

test('a reply written after a reload of the reply page is counted in the post after going back', async () => {
  const phone = await newPhone()
  await phone.addCookies([{ name: 'sandbox_user', value: 'staff', url: inject('origin') }])
  const page = await phone.newPage()
  await page.goto(address('detail', '/index?uuid=1001'))
  await openReplies(page)
  await page.getByText('别忘了带雨衣').waitFor()
  // Drops the JavaScript state, so the reply page can't rely on the post still being in memory
  // when it counts the new reply.
  await page.reload()
  await page.getByText('别忘了带雨衣').waitFor()
  await page.locator('#autotest-detail-reply-texearea').tap()
  await page.locator('.qz-editor-body:focus').waitFor()
  // `insertText` goes to whatever has the focus and sends no key events, so the focus is awaited
  // first.
  await page.keyboard.insertText('前台可以借伞')
  await page.locator('.mask-trigger .name').waitFor()
  await page.locator('#autotest-detail-bottom-reply-submit').tap()
  await page.locator('.more-reply-scroll').getByText('前台可以借伞').waitFor()
  await page.goBack()
  await page.getByText('查看全部 4 条回复').first().waitFor()
})

test.each([
  { ms: 0, name: 'during the animation' },
  { ms: 1500, name: 'before the response' },
])('a like on the reply page is shown in the post after going back $name', async ({ ms }) => {
  const page = await (await newPhone()).newPage()
  // `replace` with a string changes only the first `#`, which puts the user into the query in
  // front of the route.
  await page.goto(address('detail', '/index?uuid=1003').replace('#', '&user=staff#'))
  const liked = page.locator('.comment-card .like[aria-pressed=true]')
  await openReplies(page)
  await setFaults(page, [{ match: 'comment/like', kind: 'wait', ms }])
  // The page ignores a tap right after the previous one, as a double tap.
  await page.waitForTimeout(400)
  await page.locator('.more-reply-scroll .like').first().tap()
  // With 0 ms, the like is seen before going back. With 1500 ms, the test leaves at once, while
  // the response is still outstanding.
  if (!ms) await liked.waitFor()
  await page.goBack()
  // This link belongs to the post, so the last check is not met by a card of the reply page.
  await page.getByText('查看全部 3 条回复').first().waitFor()
  await liked.waitFor()
})

test('a link from the reply page to another post shows a loading sign', async () => {
  const page = await openComments('uuid=1001')
  await openReplies(page)
  await page.getByText('别忘了带雨衣').waitFor()
  // A handler that neither answers nor continues keeps the request open, so the loading sign can't
  // vanish before it is seen.
  await page.route('**/posts/1005', () => {})
  await page.evaluate(() => {
    window.location.hash = '#/index?uuid=1005'
  })
  await page.locator('.more-reply-scroll').waitFor({ state: 'detached' })
  await page.locator('.loading-page').waitFor()
})

test('opening a post again loads its comments again and starts at the top', async () => {
  const page = await openComments('uuid=1004')
  await waitForSummary(page)
  await page.locator('.show-more-reply').nth(3).tap()
  await page.waitForURL('**/floor**')
  // Leaves the document entirely. If only the hash differed, `goto` would stay in the running page
  // instead of loading it again.
  await page.goto('about:blank')
  // Not awaited yet, so that the listener exists before the page opens.
  const comments = page.waitForRequest((request) => request.url().includes(LIST))
  await page.goto(address('detail', '/index?uuid=1004'))
  await comments
  await page.locator('[data-comment-id]').first().waitFor({ state: 'attached' })
  expect(await page.locator('.scroll.comment').evaluate((box) => box.scrollTop)).toBe(0)
})

test('the last chosen sort order wins over a slower earlier one, and is kept after a reload', async () => {
  const page = await openComments('uuid=1003')
  await comment(page, '10031000').waitFor()
  // While the answers are held, the default order has to return without them. After `letGo`, the
  // late answer for 最热 must not replace it.
  const letGo = await holdResponses(page, LIST)
  await page.getByRole('tab', { name: '最热' }).tap()
  await page.getByRole('tab', { name: '默认' }).tap()
  const firstIds = async () => (await shownIds(page)).slice(2, 5)
  await expect.poll(firstIds).toEqual(['10031000', '10030999', '10030998'])
  await letGo()
  expect(await firstIds()).toEqual(['10031000', '10030999', '10030998'])

  await page.getByRole('tab', { name: '最热' }).tap()
  await expect.poll(async () => (await shownIds(page))[2]).not.toBe('10031000')
  await page.reload()
  await comment(page, '10030002').waitFor()
  expect((await shownIds(page))[2]).not.toBe('10031000')
})

test('if the first page of comments fails, a tap on the error message retries it', async () => {
  const page = await (await newPhone()).newPage()
  // Two failures use up the first request and the automatic retry, so the request caused by the
  // tap succeeds.
  await setFaults(page, [{ match: LIST, kind: 'http500', times: 2 }])
  let failures = 0
  page.on('response', (response) => {
    if (response.url().includes(LIST)) failures++
  })
  await page.goto(address('detail', '/index?uuid=1003'))
  // The page retries once by itself. Only after that the message stays until a tap.
  await expect.poll(() => failures).toBe(2)
  await page.getByText('评论加载失败，请稍后重试').tap()
  await comment(page, '10031000').waitFor()
})

test('the list continues to load by itself when the network is back', async () => {
  const page = await openComments('uuid=1003')
  await comment(page, '10031000').waitFor()
  await page.context().setOffline(true)
  await scrollUntil(page, 'end', () => page.getByText('评论加载失败，请稍后重试').isVisible())
  // Nothing scrolls or taps after this, so more rows mean that the page resumed loading by itself.
  const before = (await shownIds(page)).length
  await page.context().setOffline(false)
  await expect.poll(async () => (await shownIds(page)).length).toBeGreaterThan(before)
})

test('collapsed comments are loaded by a link at the end of the list', async () => {
  const page = await openComments('uuid=1004')
  await comment(page, '10040002').waitFor()
  const link = page.getByText(/查看更多 \d+ 条评论/)
  await scrollUntil(page, 'end', () => link.isVisible())
  // The last comments are rendered one by one, which moves the link.
  await scrollTo(page, 'end')
  await page.locator('[data-comment-id]').last().locator('.comment-card').first().waitFor()
  const before = (await shownIds(page)).length
  await link.tap()
  await expect.poll(async () => (await shownIds(page)).length).toBeGreaterThan(before)
  await scrollUntil(page, 'end', () => page.getByText('已显示全部评论').isVisible())
}, 60000)

test('a like plays its animation and increases the count; a refused one changes nothing', async () => {
  const page = await openComments('uuid=1003')
  const card = comment(page, '10030998')
  const like = card.locator('.commentLike')
  // The counter can be empty, which `|| 0` turns into 0.
  const count = async () => Number((await card.locator('.count').first().textContent()) || 0)
  await waitForSummary(page)
  await like.waitFor()
  const before = await count()

  // `times: 1` refuses only the next like, so the second tap gets through.
  await setFaults(page, [{ match: 'comment/like', kind: 'status', status: '55000', times: 1 }])
  await Promise.all([waitForToast(page, '沙箱按要求返回的错误'), like.tap()])
  expect(await count()).toBe(before)

  // The animation of the refused like must be gone, or `isPlaying` could find that one.
  await card.locator('.like-animation').waitFor({ state: 'detached' })
  // Not with `locator.waitFor`, which could miss the animation, as it takes only a second.
  const isPlaying = () => Boolean(document.querySelector('.like-animation svg'))
  await Promise.all([page.waitForFunction(isPlaying, undefined, { polling: 50 }), like.tap()])
  await card.locator('.commentLike[aria-pressed="true"]').waitFor()
  // From here the count returns to `before` when the like is removed, and ends at `before + 1`
  // again.
  expect(await count()).toBe(before + 1)

  // Remove the like during its animation, but after the time in which a tap counts as a double tap.
  await page.waitForTimeout(400)
  await like.tap()
  await card.locator('.commentLike[aria-pressed="false"] .svg-icon').waitFor()

  // The service saves this like, but its response does not arrive.
  await setFaults(page, [{ match: 'comment/like', kind: 'lose', times: 1 }])
  await page.waitForTimeout(400)
  await like.tap()
  await card.locator('.commentLike[aria-pressed="true"]').waitFor()
  // The like stays although no response came; if the page had taken it back, this would be
  // `before`.
  expect(await count()).toBe(before + 1)
})

test('a like is not lost if the comments reload before its response', async () => {
  const page = await openComments('uuid=1004')
  const card = comment(page, '10040002')
  const like = card.locator('.commentLike').first()
  await waitForSummary(page)
  await like.waitFor()
  await setFaults(page, [{ match: 'comment/like', kind: 'wait', ms: 1500 }])
  // Both waiters exist before the taps. The like takes 1500 ms, which gives the new comments time
  // to arrive first, and these must not wipe it out.
  const saved = page.waitForResponse('**/comment/like')
  const reloaded = page.waitForResponse(`**/${LIST}`)
  await like.tap()
  await page.locator('#autotest-detail-comment-hotsort').tap()
  await (await reloaded).finished()
  await (await saved).finished()
  await card.locator('.commentLike[aria-pressed="true"]').first().waitFor({ timeout: 3000 })
})

test('in a browser, a tap on a mention in a comment does not open the reply field', async () => {
  const page = await openComments('uuid=1004')
  const mention = page.locator('[data-comment-id] .system_user_at_link').first()
  await waitForSummary(page)
  await mention.tap()
  await page.waitForTimeout(1000) // the reply field opens after a delay
  expect(await page.locator('.reply-pop').isVisible()).toBe(false)
})
