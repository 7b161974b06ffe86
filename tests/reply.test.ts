/*
 * Tests writing comments and replies, and what moderators and readers do with comments and
 * summaries. `openPost` signs a user in and opens a post; `write` then fills the composer and
 * `send` submits it. Many tests plant a fault in the sandbox or interrupt the page with a reload,
 * then check that nothing is lost or published twice. Depending on the host, the reply page is the
 * page itself or a frame, so the helpers take the place to search as a parameter. Text that is
 * typed goes to whatever has the focus.
 */
import type { FrameLocator, Locator, Page, Route } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  type HostName,
  holdResponses,
  newPhone,
  waitForToast,
  waitUntilStable,
} from './browser'

async function openPost(uuid: string, user: string, host?: HostName): Promise<Page> {
  const phone = await newPhone()
  // The cookie has to exist before the first request, or the post would load without this user.
  await phone.addCookies([{ name: 'sandbox_user', value: user, url: inject('origin') }])
  const page = await phone.newPage()
  // `admin=1` turns on the moderator mode, which moderators choose in the app.
  await page.goto(address('detail', `/index?uuid=${uuid}`, host).replace('#', '&admin=1#'))
  return page
}

/** The summary appears late, and moves the comments below it: a touch could miss them. */
const waitForSummary = (at: Page | FrameLocator) =>
  at.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })

const input = '#autotest-detail-reply-texearea'
const send = '#autotest-detail-bottom-reply-submit'

/**
 * `at` is the page or frame that contains the composer. The keyboard belongs to the whole page and
 * types where the focus is, which is why the focus is checked before the text is inserted.
 */
async function write(page: Page, at: Page | FrameLocator, words: string): Promise<void> {
  await at.locator(input).tap()
  await at.locator('.qz-editor-body').waitFor()
  // The editor must focus itself, or phones show no keyboard.
  await expect
    .poll(() => at.locator('.qz-editor-body').evaluate((area) => area === document.activeElement))
    .toBe(true)
  await page.keyboard.insertText(words)
  // A text can be sent only after the nickname of its author is shown.
  await at.locator('.mask-trigger .name').waitFor()
}

/**
 * Opens the menu of a comment by a long press and picks the row whose id ends in `item`.
 * Playwright's own `tap` lifts the finger at once, so the touch is sent through the DevTools
 * protocol.
 */
async function chooseFromMenu(page: Page, element: Locator, item: string): Promise<void> {
  // A dialog that is still closing would receive the touch.
  await expect.poll(() => page.locator('.van-overlay:visible').count()).toBe(0)
  const touch = await page.context().newCDPSession(page)
  await element.scrollIntoViewIfNeeded()
  // The coordinates are read once and used without further checks, so the comment must have
  // stopped moving after the scroll.
  await waitUntilStable(async () => (await element.boundingBox())?.y)
  const { x, y } = (await element.boundingBox())!
  const touchPoints = [{ x: x + 60, y: y + 10 }]
  // The finger stays down until the menu is visible; the matching `touchEnd` comes after that
  // wait. Lifted earlier, the touch would count as a short tap.
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
  await page.locator('.comment-menu').waitFor()
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  // The page ignores taps for half a second after a long press.
  await expect
    .poll(async () => {
      // For `top` this is `#autotest-detail-comment-top`. A tap that the page ignores leaves the
      // menu open, so the next attempt taps again. The poll ends when the menu has closed.
      const row = page.locator(`#autotest-detail-comment-${item}`)
      // The menu may close during the tap.
      if (await row.isVisible()) await row.tap({ timeout: 500 }).catch(() => {})
      return page.locator('.comment-menu').isVisible()
    })
    .toBe(false)
}

test('a refused comment stays in the composer, even after a reload, and can be sent again', async () => {
  const page = await openPost('1035', 'staff')
  await page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: [{ match: 'POST /qzapi/app/user/v1/posts/1035/comment', kind: 'status', times: 1 }],
  })
  // The `<b>` must come back as plain characters, both in the restored composer and in the
  // published comment.
  await write(page, page, '第一个<b>')
  await page.getByLabel('表情').tap()
  await page.locator('.emoji-panel .cell').first().tap()
  // The fault applies to one request. This attempt uses it up, and the second one below succeeds.
  await Promise.all([waitForToast(page, '沙箱按要求返回的错误'), page.locator(send).tap()])

  // Close the composer with the back key and reload, as if the phone had discarded the page.
  await page.evaluate(() => window.history.back())
  await page.locator('.reply-pop').waitFor({ state: 'hidden' })
  await page.reload()
  await expect
    .poll(async () => {
      // The composer may open during the tap.
      await page
        .locator(input)
        .tap({ timeout: 500 })
        .catch(() => {})
      return page.locator('.reply-pop').isVisible()
    })
    .toBe(true)
  await page.locator('.mask-trigger .name').waitFor()
  // Nothing has been typed since the reload. What is sent here, text and emoji, can come only from
  // the stored draft.
  await page.locator(send).tap()

  const comment = page.locator('.comment-card').filter({ hasText: '第一个<b>' })
  await comment.locator('.custom-emoji-wraper').waitFor()
  // The refused attempt must not have left a second comment.
  expect(await page.locator('.comment-card').count()).toBe(1)
  expect(await page.locator('#autotest-detail-reply-commentcount').textContent()).toContain('1')
})

test('pictures of an unsent comment are restored after a reload, even during an upload', async () => {
  const page = await openPost('1035', 'staff', 'app')
  // One upload hangs for 30 seconds, much longer than the test needs to reload the page, so the
  // reload reliably interrupts it.
  await page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: { match: 'POST /qzapi/app/user/v1/images/', kind: 'wait', ms: 30000, times: 1 },
  })
  await page.locator(input).tap()
  await page.getByLabel('图片').tap()
  const pictures = page.locator('.reply-pop [data-picture]')
  await pictures.first().waitFor()
  // Counts the chosen pictures instead of assuming a number. The same number has to return after
  // the reload and in the published comment.
  const chosen = await pictures.count()
  // Reloads only when a single picture is still uploading, so that finished pictures and an
  // unfinished one are restored together.
  await expect.poll(() => pictures.getByText('上传中').count()).toBe(1)
  await page.reload()
  await page.locator(input).tap()
  await expect.poll(() => pictures.count()).toBe(chosen)
  // The interrupted upload can't continue after a reload, so that picture offers a retry. A tap
  // needs a unique match, so more than one such picture would fail here.
  await pictures.getByText('点击重试').tap()
  // The text matches as a part of longer ones, such as 上传中, so this waits until no picture shows
  // any state of an upload.
  await expect.poll(() => pictures.getByText('上传').count()).toBe(0)
  await page.locator('.mask-trigger .name').waitFor()
  await page.locator(send).tap()
  await expect.poll(() => page.locator('.comment-card .qz-content-image').count()).toBe(chosen)
})

async function chooseNickname(page: Page, name: string): Promise<void> {
  await page.locator('.mask-trigger').tap()
  await page.locator('.mask-chooser').getByText(name).tap()
  // Waits until the composer shows the new name. A comment sent earlier could still go out under
  // the old one.
  await page.locator('.mask-trigger').getByText(name).waitFor()
}

test('a comment sent just before a reload is published once, under the chosen nickname', async () => {
  const page = await openPost('1035', 'staff')
  let setPublished = () => {}
  const published = new Promise<void>((resolve) => {
    setPublished = resolve
  })
  // The test sends the request for the page, which never gets the response. Otherwise the reload
  // could cancel the request before it reaches the service.
  const publish = async (route: Route) => {
    // `fetch` sends the request to the service, but the route is never fulfilled, so the page goes
    // on waiting although the comment exists.
    await route.fetch()
    setPublished()
  }
  await page.route(/posts\/1035\/comment$/, publish)
  await write(page, page, '只说一次')
  await chooseNickname(page, '橘子汽水')
  await page.locator(send).tap()
  // The comment must have reached the service before the reload. Otherwise the test would cover a
  // comment that was never sent.
  await published
  await page.reload()

  // After the reload, opening the composer has to report success for the earlier comment instead
  // of offering it for sending again.
  await Promise.all([waitForToast(page, '评论成功'), page.locator(input).tap()])
  const comments = page.locator('.comment-card')
  // Comparing the whole list checks two things at once: there is exactly one comment, and it
  // carries the chosen nickname.
  await expect.poll(() => comments.allInnerTexts()).toEqual([expect.stringContaining('橘子汽水')])
})

test('in the messenger, the reply page uses the nickname chosen in the post', async () => {
  const page = await openPost('1001', 'staff', 'messenger')
  // On phones each page of the messenger has its own session storage.
  await page.addInitScript(() => {
    // The init script runs in each frame, but clears the storage only in the reply page. The
    // nickname therefore has to reach that page in another way.
    if (window.location.hash.startsWith('#/floor')) window.sessionStorage.clear()
  })
  await page.locator(input).tap()
  await chooseNickname(page, '橘子汽水')
  // The tap outside of the composer must not hit the list of nicknames, which is still closing.
  await page.locator('.mask-chooser').waitFor({ state: 'hidden' })
  // Right after opening, the composer is not closed by a tap outside of it.
  await page.waitForTimeout(300)
  await page.touchscreen.tap(100, 100)
  await page.locator('.reply-pop').waitFor({ state: 'hidden' })
  await waitForSummary(page)
  await page.getByText('查看全部 3 条回复').first().tap()
  // The messenger opens the reply page as a frame on top, so the last frame is the one that the
  // reader sees.
  const floor = page.frameLocator('iframe[data-host-page]').last()
  await floor.locator(input).tap()
  await floor.locator('.mask-trigger').getByText('橘子汽水').waitFor()

  // Simulate another page that overwrites the shared storage, and a phone that reloads this one.
  await floor.locator('body').evaluate(() => {
    const { __host: host } = window as unknown as {
      __host: { storage: { set(key: string, text: string): void } }
    }
    // Replaces the shared value with an empty JSON string. After the reload the page can no longer
    // take the nickname from there and must have kept it for itself.
    host.storage.set('qz_app_common_nextpage_data', '""')
    window.location.reload()
  })
  // The composer was open before the reload. Waiting until it is hidden makes sure that the tap
  // below reaches the new page and not the old one.
  await floor.locator('.reply-pop').waitFor({ state: 'hidden' })
  await floor.locator(input).tap()
  await floor.locator('.mask-trigger').getByText('橘子汽水').waitFor()
})

test('a tap on a comment opens the composer with the keyboard, even on a slow phone', async () => {
  const page = await openPost('1001', 'staff')
  const comment = page.locator('[data-comment-id]').getByText('第一次坐五号线去湖边')
  await comment.scrollIntoViewIfNeeded()
  // Once the composer's files have loaded, it opens during the tap. The mouse events that browsers
  // send after a touch then hit it, and must not take the focus away.
  await page.waitForTimeout(2500)
  const cpu = await page.context().newCDPSession(page)
  // Slowed down only now, so that the composer's files have loaded at normal speed. A slower
  // processor delays the mouse events that follow the touch.
  await cpu.send('Emulation.setCPUThrottlingRate', { rate: 6 })
  await comment.tap()
  await page.locator('.qz-editor-body:focus').waitFor()
  // Gives late mouse events time to arrive. The count below looks just once, so without this pause
  // it could run before the focus is lost.
  await page.waitForTimeout(500)
  expect(await page.locator('.qz-editor-body:focus').count()).toBe(1)
})

test('a comment is published only once if the response does not arrive', async () => {
  const page = await openPost('1035', 'staff')
  // The service handles this request, but its answer gets lost. The page can't tell this from a
  // failure, and simply sending again would publish the comment twice.
  await page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: { match: 'POST /qzapi/app/user/v1/posts/1035/comment', kind: 'lose', times: 1 },
  })
  await write(page, page, '只说一次')
  await page.locator(send).tap()
  // `first()` also accepts duplicates, so this line just waits for the comment. The count below
  // decides whether it was published once.
  await page.locator('.comment-card').filter({ hasText: '只说一次' }).first().waitFor()
  expect(await page.locator('.comment-card').count()).toBe(1)
})

test.each(['browser', 'messenger', 'pc'] as const)(
  'a reply written on the reply page is counted in the post after going back: %s',
  async (host) => {
    const page = await openPost('1001', 'staff', host)
    // On a computer the post itself is inside a frame, so its parts have to be searched there.
    const post = host === 'pc' ? page.frameLocator('iframe') : page
    const more = post.getByText('查看全部 3 条回复').first()
    await waitForSummary(post)
    await more.scrollIntoViewIfNeeded()
    await more.tap()
    // Picks the place of the reply page for this host. Creating all three is harmless, since a
    // locator searches only when it is used.
    const floor = {
      browser: page,
      messenger: page.frameLocator('iframe[data-host-page]').last(),
      pc: post.frameLocator('.reply-iframe'),
    }[host]
    await floor.getByText('别忘了带雨衣').waitFor()
    await write(page, floor, '前台可以借伞')
    await floor.locator(send).tap()
    await floor.locator('.more-reply-scroll').getByText('前台可以借伞').waitFor()

    // In the browser the way back is the history; in the other hosts it is the button of the reply
    // page. Either way, the number must rise from 3 to 4 without the post being opened again.
    if (host === 'browser') await page.goBack()
    else await floor.locator('#autotest-common-navbar-back').tap()
    await post.getByText('查看全部 4 条回复').first().waitFor()
  },
  60000,
)

// The second case loses the answers to all changes a moderator makes here, as the faults have no
// limit on `times`. The page must still show the right state after each step.
test.each([
  { responses: 'arrive', faults: [] },
  {
    responses: 'do not arrive',
    faults: [
      { match: 'PUT /mngapi/app/mng/v1/comments/', kind: 'lose' },
      { match: 'POST /mngapi/app/mng/v1/comments/', kind: 'lose' },
    ],
  },
])(
  'a moderator can pin, review and delete a comment if the responses $responses',
  async ({ faults }) => {
    const page = await openPost('1001', 'moderator', 'app')
    await page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })
    await waitForSummary(page)
    // Finds the comment by its text, not by its position, because pinning may move it within the
    // list.
    const comment = page.locator('[data-comment-id]').filter({ hasText: '第一次坐五号线去湖边' })
    const text = comment.getByText('第一次坐五号线去湖边')

    const confirm = page.locator('.van-dialog__confirm')
    await chooseFromMenu(page, text, 'top')
    await confirm.tap()
    await comment.locator('.pin').waitFor()

    await chooseFromMenu(page, text, 'approval')
    await confirm.tap()
    // The mark left by the review is a button as well: tapping and confirming it takes the mark
    // away again.
    await comment.getByText('审核通过').tap()
    await confirm.tap()
    await comment.getByText('审核通过').waitFor({ state: 'detached' })

    await chooseFromMenu(page, text, 'delete')
    // The reasons for a deletion open as a page of their own in a frame on top, so they are not
    // found in the post.
    const deletion = page.frameLocator('iframe[data-host-page]').last()
    await deletion.getByText('广告或垃圾信息').tap()
    await deletion.locator('#autotest-detail-delete-submit').tap()
    // The comment has to leave the list without a reload, even if the answer to the deletion was
    // lost.
    await comment.waitFor({ state: 'detached' })
  },
  60000,
)

test('the summary of a post can be opened, rated and closed', async () => {
  const page = await openPost('1004', 'staff')
  const summary = page.locator('.ai-summray').first()
  await summary.locator('.title').tap()
  await summary.getByText('作者给出了自己的经验和建议').waitFor()
  // The summary is still unfolding after the first tap and moves the button. Waiting until it
  // rests keeps the tap from missing it.
  await waitUntilStable(async () => (await summary.getByLabel('踩').boundingBox())?.y)
  await summary.getByLabel('踩').tap()
  await page.getByRole('radio', { name: '内容太长' }).tap()
  await page.getByRole('button', { name: '提交' }).tap()
  // The rating must show as pressed after the reason has been submitted, before the summary is
  // closed.
  await summary.locator('.dislike[aria-pressed="true"]').waitFor()
  await summary.locator('.ai-arrow-content').tap()
  await summary.getByText('作者给出了自己的经验和建议').waitFor({ state: 'detached' })
})

test('a tap on the comment bar shows a loading sign while the user information loads', async () => {
  const page = await (await newPhone()).newPage()
  // Held back before the post opens, so the user information is certainly missing when the comment
  // bar is tapped.
  const answer = await holdResponses(page, 'users/info')
  await page.goto(address('detail', '/index?uuid=1035'))
  await page.locator(input).tap()
  // The sign has to appear while the answer is held. Once it is released, the composer must open
  // without a second tap, and the sign must go away.
  await page.locator('.qz-full-loading').waitFor({ state: 'attached' })
  await answer()
  await page.locator('.reply-pop').waitFor()
  await page.locator('.qz-full-loading').waitFor({ state: 'detached' })
})
