/*
 * Checks that a reader finds the same place again after a change of text size, a reload, going
 * back, or the phone discarding the page. The tests share one pattern: scroll, wait until the page
 * is still, note the position, disturb the page, and compare. Late content is the main difficulty,
 * so many tests hold back a summary or slow down the processor, and release or wait for the
 * content before the last comparison. The position is noted before the page is left, since it
 * can't be measured afterwards.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { address, holdResponses, newPhone, scrollTo, waitUntilStable } from './browser'

/** Sixty paragraphs with a fixed font size, as pasted from another program. */
const paragraphs = Array.from(
  { length: 60 },
  (_, i) => `<p style="font-size:15px">${i}、${'湖边的路牌写得很清楚。'.repeat(9)}</p>`,
).join('')

/**
 * Replaces the content of post 1001 with the long text and leaves the rest of the real response as
 * it is. The route belongs to the page, so it also applies after a reload or going back.
 */
async function newLongPost(): Promise<Page> {
  const page = await (await newPhone()).newPage()
  // The pattern ends with the id, so requests to longer paths, such as those below `/posts/1001/`,
  // are not changed.
  await page.route('**/posts/1001', async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    json.data.fields = [{ fieldType: 'CONTENT', fieldValue: paragraphs }]
    await route.fulfill({ response, json })
  })
  return page
}

/** Number of the paragraph at the top of the screen, below the navigation bar. */
const reading = (page: Page) =>
  page.evaluate(() => {
    const lines = Array.from(document.querySelectorAll('.user-content-container p'))
    // A paragraph counts while its lower edge is more than 100 pixels from the top, even if its
    // beginning is already hidden.
    const first = lines.find((line) => line.getBoundingClientRect().bottom > 100)
    // Takes the number in front of the separator: `12、湖边的路牌…` gives `12`. Without a matching
    // paragraph the result is undefined.
    return first?.textContent?.split('、')[0]
  })

/** Waits until `part` is on the screen and stays there: the page may scroll to it late. */
const comesIntoView = (page: Page, part: Locator) =>
  expect
    .poll(async () => {
      // Waits for the part to stop moving before judging it, so a part that merely passes through
      // the screen doesn't count.
      const top = await waitUntilStable(async () => (await part.boundingBox())?.y)
      return top >= 0 && top < page.viewportSize()!.height
    })
    .toBe(true)

test('changing the text size keeps the same paragraph at the top of the screen', async () => {
  const page = await newLongPost()
  await page.goto(address('detail', '/index?uuid=1001', 'app'))
  await page.locator('#autotest-detail-comment-1').waitFor({ state: 'attached' })
  await scrollTo(page.locator('.page-container-scroll'), 4000)
  const before = await reading(page)
  // Proves that the page really scrolled. If no paragraph was found, `Number(undefined)` is NaN
  // and the check fails too.
  expect(Number(before)).toBeGreaterThan(10)
  await page.locator('#autotest-detail-navbar-operation').tap()
  await page.locator('#autotest-detail-operation-fontsize').tap()
  const slider = page.locator('#autotest-common-fontsize-slider')
  const { width = 0 } = (await slider.boundingBox()) ?? {}
  // Taps 2 pixels from the right end, which selects the largest size. `force` skips the check
  // whether another element, such as the handle, would receive the tap.
  await slider.tap({ position: { x: width - 2, y: 1 }, force: true })
  await page.locator('body.large4-font-size').waitFor({ state: 'attached' })
  // Larger text makes the paragraphs above taller, so an unchanged scroll offset would show an
  // earlier paragraph. The page has to correct it, which may take a moment.
  await expect.poll(() => reading(page)).toBe(before)
})

test('a scroll position from before the main script has loaded is kept', async () => {
  const page = await newLongPost()
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  await page.route(/assets\/new-.*\.js/, async (route) => {
    await held
    await route.continue()
  })
  // Returns as soon as the navigation has begun. Waiting for the `load` event would not end,
  // because the main script is held until `letGo`.
  await page.goto(address('detail', '/index?uuid=1001'), { waitUntil: 'commit' })
  // The text comes from the HTML page itself, so it can be scrolled before any main script runs.
  await page.locator('.first-text p').nth(30).scrollIntoViewIfNeeded()
  const before = await reading(page)
  letGo()
  // From here on the page shows the text built by the main script. The paragraph on top has to be
  // the same as in the first version.
  await page.locator('.main-build').waitFor()
  await expect.poll(() => reading(page)).toBe(before)
})

test('going back to a post restores the reading position, even if the summary loads late', async () => {
  const page = await newLongPost()
  await page.goto(address('detail', '/index?uuid=1001', 'app'))
  await page.locator('.main-build .ai-summray').waitFor()
  await page.locator('#autotest-detail-comment-1').waitFor({ state: 'attached' })
  await scrollTo(page.locator('.page-container-scroll'), 4000)
  // Measures paragraph 30 itself and not the scroll offset, since a summary above the text changes
  // the offset although the reader's place stays the same.
  const top = async () => Math.round((await page.getByText('30、').boundingBox())?.y ?? 0)
  const before = await top()
  // Leaves the post, so that the hold below is in place before going back requests the summary
  // again.
  await page.goto('about:blank')
  const answer = await holdResponses(page, '/post/summary/')
  await page.goBack()
  await page.locator('#autotest-detail-comment-1').waitFor({ state: 'attached' })
  // Released after the comments exist, so the summary arrives when the page has most likely
  // restored its position already and has to keep it.
  await answer()
  await page.locator('.main-build .ai-summray').waitFor({ state: 'attached' })
  await expect.poll(top).toBe(before)
})

test('going back to a post restores the reading position, although another post was read since', async () => {
  const page = await newLongPost()
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.locator('#autotest-detail-comment-1').waitFor({ state: 'attached' })
  await scrollTo(page.locator('.page-container-scroll'), 4000)
  const before = await reading(page)
  // With another query, the browser opens a new document.
  await page.goto(address('detail', '/index?uuid=1004').replace('#', '&other#'))
  await page.locator('#autotest-detail-comment-1').waitFor({ state: 'attached' })
  // Post 1004 has been opened since and may have stored a position of its own, which must not
  // replace that of post 1001.
  await page.goBack()
  await expect.poll(() => reading(page)).toBe(before)
})

test.each([
  { what: 'a comment', uuid: 1001, read: '.comment-card >> nth=5' },
  { what: 'the heading of the comments', uuid: 1018, read: '.commenttop' },
])('going back to $what restores its position, even if a summary loads late', async (tried) => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', `/index?uuid=${tried.uuid}`))
  await page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })
  // The line about this post's source loads late. If it appeared after the page has stored its
  // scroll position, it would still move the heading.
  if (tried.uuid === 1018) await page.locator('.post-source:not(.unfold-enter-active)').waitFor()
  const part = page.locator(tried.read)
  const top = async () => (await part.boundingBox())?.y ?? 0
  // In the middle of the screen, the part has content above it that can push it down and room to
  // move without leaving the screen.
  await part.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const before = await waitUntilStable(top)
  await page.goto('about:blank')
  const answer = await holdResponses(page, '/comment/summary/')
  await page.goBack()
  // Turns scroll anchoring off, because not every browser supports it.
  await page.addStyleTag({ content: '* { overflow-anchor: none !important }' })
  // Allows less than 3 pixels, since rounding in the layout can shift a part slightly.
  const isThere = async () => Math.abs((await top()) - before) < 3
  // The position has to be right while the summary is still missing, and again after it has
  // arrived. Checking just the end would hide a jump in between.
  await expect.poll(isThere).toBe(true)
  await answer()
  await page.locator('.ai-summray.comment').waitFor({ state: 'attached' })
  // Polls, because the page corrects its scroll position only just before the next repaint.
  await expect.poll(isThere).toBe(true)
})

test('on a slow phone a user finds the same comment after a reload', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1004'))
  await page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })
  const comment = page.locator('.comment-card').nth(16)
  const top = async () => Math.round((await comment.boundingBox())?.y ?? 0)
  await comment.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const before = await waitUntilStable(top)
  // On a slow phone the videos in the comments above appear late, and move this comment.
  const cpu = await page.context().newCDPSession(page)
  // Slows the processor to an eighth of its speed. This starts after the position has been noted,
  // so that the first visit is not affected.
  await cpu.send('Emulation.setCPUThrottlingRate', { rate: 8 })
  await page.reload()
  await page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })
  // Each attempt waits for the comment to come to rest. A comment that is in the right place for a
  // moment and then moves on doesn't pass.
  await expect.poll(async () => Math.abs((await waitUntilStable(top)) - before)).toBeLessThan(3)
})

// In the first case the list of comments arrives after two seconds. In the second, two requests
// for it are dropped, so the page has to ask again by itself.
test.each([
  { comments: 'load last', fault: { kind: 'wait', ms: 2000 } },
  { comments: 'fail to load at first', fault: { kind: 'drop', times: 2 } },
])('a user returns to the same comment, also if the comments $comments', async ({ fault }) => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1004'))
  await page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })
  const comment = page.locator('.comment-card').nth(16)
  const top = async () => (await comment.boundingBox())?.y ?? 0
  await comment.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  const before = await waitUntilStable(top)
  // The fault is planted after leaving the post. Otherwise a late request of the first visit could
  // use it up.
  await page.goto('about:blank')
  const data = { match: 'comment/list/get', ...fault }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data })
  // On a slow phone the comments appear one by one, and move each other.
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 6 })
  await page.goBack()
  await comment.waitFor()
  await expect.poll(async () => Math.abs((await waitUntilStable(top)) - before)).toBeLessThan(3)
})

test('after a reload a user returns to a comment that loads long after the first ones', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1001'))
  const box = page.locator('.page-container-scroll')
  const comment = page.locator('[data-comment-id="10010037"]')
  const scrollToEnd = () => box.evaluate((element) => element.scrollTo(0, element.scrollHeight))
  // Comments load in parts when the end is reached, and each part moves the end further down. So
  // each attempt scrolls again, until the wanted comment exists.
  await expect.poll(() => scrollToEnd().then(() => comment.count())).toBe(1)
  await comment.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  await waitUntilStable(() => comment.boundingBox().then((place) => place?.y))
  await page.reload()
  // After the reload the comment is not among the first ones loaded, so the page has to load more
  // before it can scroll there. Being on the screen is enough here; the exact height isn't
  // compared.
  await comesIntoView(page, comment)
})

test('after going back, a late summary does not undo scrolling by a screen reader (no touch or key)', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1001'))
  const comment = page.locator('.comment-card').nth(5)
  await page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })
  await comment.scrollIntoViewIfNeeded()
  const box = page.locator('.page-container-scroll')
  const place = () => box.evaluate((element) => element.scrollTop)
  const before = await waitUntilStable(place)
  await page.goto('about:blank')
  const answer = await holdResponses(page, '/comment/summary/')
  await page.goBack()
  // Half the distance is enough to show that the page has restored its position. The exact value
  // can differ while the summary is held back.
  await expect.poll(place).toBeGreaterThan(before / 2)
  await comment.waitFor()
  // The summary of the post appears above the text and changes the scroll position: wait for it.
  await page.locator('.main-build .ai-summray').waitFor({ state: 'attached' })
  // The page restores the position once more in the frame after the comments have appeared.
  await page.evaluate(() => new Promise(requestAnimationFrame))
  // The new position has to be set after the last restoring step, which would otherwise overwrite
  // it, and before the summary arrives.
  await scrollTo(box, 300)
  await answer()
  await page.locator('.ai-summray.comment').waitFor({ state: 'attached' })
  // If the page still held on to the old position, the late summary would make it scroll away from
  // 300.
  expect(await waitUntilStable(place)).toBe(300)
})

test.each([
  { route: '/comment?uuid=1001', host: 'browser', name: 'data-comment-id' },
  { route: '/comment?uuid=1001', host: 'messenger', name: 'data-comment-id' },
  { route: '/floor?commentId=10040448&uuid=1004', host: 'browser', name: 'data-reply-id' },
  { route: '/floor?commentId=10040448&uuid=1004', host: 'messenger', name: 'data-reply-id' },
] as const)('$route in the $host keeps its position when the phone discards it', async (tried) => {
  const page = await (await newPhone()).newPage()
  // A phone that discards a hidden page sends no `pagehide`.
  await page.addInitScript(() => {
    // Init scripts run before the page's own, so this listener is the first on `window`. Stopping
    // the event there keeps it from listeners that the page adds later.
    window.addEventListener('pagehide', (event) => event.stopImmediatePropagation(), true)
  })
  await page.goto(address('detail', tried.route, tried.host))
  const text = page.locator(`[${tried.name}]`).nth(12)
  await text.scrollIntoViewIfNeeded()
  await waitUntilStable(() => text.boundingBox().then((box) => box?.y))
  // Remembers the id, because the same index may mean another comment after the page has loaded
  // again.
  const id = await text.getAttribute(tried.name)
  await page.evaluate(() => {
    // A property on `document` itself hides the getter it inherits, so the page reads `hidden` as
    // true when the event below arrives. This is its last chance to store the position.
    Object.defineProperty(document, 'hidden', { value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  // In the messenger the page is loaded again in place. In the browser the test leaves it and
  // comes back through the history.
  if (tried.host === 'messenger') await page.reload()
  else {
    await page.goto('about:blank')
    await page.goBack()
  }
  await comesIntoView(page, page.locator(`[${tried.name}="${id}"]`))
})
