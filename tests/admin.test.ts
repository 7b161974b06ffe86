/*
 * Runs the moderation queues in a real browser against a sandbox server. A test opens an admin
 * route with `open`, acts through the shared locators and usually compares the number in the first
 * tab before and after. `listen` collects the requests that change data, so that a test can prove
 * what was sent and how often. Faults posted to the sandbox delay, lose or refuse responses, while
 * `holdResponses` keeps one back until the test lets it go. Both must be in place before the tap
 * whose request they are meant for.
 */
import type { FrameLocator, Locator, Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  type HostName,
  holdResponses,
  newPhone,
  opened,
  scrollTo,
  waitForToast,
  waitUntilStable,
} from './browser'
import { fingersOn } from './fingers'

async function open(route: string, host: HostName = 'app', faults: object[] = []): Promise<Page> {
  const page = await (await newPhone()).newPage()
  if (faults.length) {
    // `page.request` shares its cookies with the page, including the one that selects this test's
    // sample data. Posting before `goto` lets a fault hit even the first request of the page.
    await page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })
  }
  // The parameters must come before the hash, or they would become part of the route:
  // `?host=app#/thememng` turns into `?host=app&user=moderator&admin=1#/thememng`.
  await page.goto(address('admin', route, host).replace('#', '&user=moderator&admin=1#'))
  return page
}

const marks = (page: Page) => page.locator('.scroll-item').getByRole('checkbox')
const firstTab = (page: Page) => page.getByRole('tab').first()
/** Waits for the number, which may load later than the text around it. */
const numberIn = async (element: Locator) =>
  Number((await element.filter({ hasText: /\d/ }).innerText()).match(/\d+/)?.[0])
const countOf = (page: Page) => numberIn(firstTab(page))
/**
 * These three take a frame as well, because in the app a queue or detail page may itself be opened
 * in a frame over the first page.
 */
const pass = (page: Page | FrameLocator) => page.locator('#autotest-admin-bottom-pass')
const refuse = (page: Page | FrameLocator) => page.locator('#autotest-admin-bottom-notpass')
const agree = (page: Page | FrameLocator) => page.locator('#autotest-common-confirm-sure')

/**
 * Returns an array that keeps growing while the test runs, so call it before the action in
 * question. It sees requests of the page and its frames, but not those the test makes with
 * `page.request`. The pattern is tied to the end of the URL, which leaves out lists and status
 * checks.
 */
function listen(page: Page) {
  const sent: Record<string, unknown>[] = []
  page.on('request', (request) => {
    if (/(approve|reject|rejected|delete|disapprove|handle)$/.test(request.url())) {
      sent.push(request.postDataJSON())
    }
  })
  return sent
}

test.each(['thememng', 'replymng', 'bulletmng', 'imagemng', 'attachmng', 'videomng'])(
  'an approved item leaves the queue /%s, and approved items can only be rejected',
  async (route) => {
    const page = await open(`/${route}`)
    const sent = listen(page)
    await marks(page).first().tap()
    const before = await countOf(page)
    await pass(page).tap()
    // The wait for the message starts before the tap, as the message disappears after a second or
    // two.
    await Promise.all([waitForToast(page, '操作成功'), agree(page).tap()])
    await expect.poll(() => countOf(page)).toBe(before - 1)
    // The arrays must also agree in length, so this proves a single request with a single id.
    expect(sent).toMatchObject([{ userViewStatus: '0', auditIds: [expect.any(String)] }])
    await expect.poll(() => pass(page).isDisabled()).toBe(true)

    await page.getByRole('tab', { name: '审核通过' }).tap()
    await expect.poll(() => pass(page).count()).toBe(0)
    // `isVisible` answers at once instead of waiting, so the list of approved items must be there
    // first.
    await marks(page).first().waitFor()
    expect(await refuse(page).isVisible()).toBe(true)
  },
  60000,
)

test('an approved item cannot be approved again while the list reloads', async () => {
  const page = await open('/attachmng')
  const sent = listen(page)
  await marks(page).first().tap()
  // Set after the first card could be tapped: the first load stays fast, and the three seconds
  // apply to the reload that follows the approval.
  const slow = { match: 'attachments/manual/list', kind: 'wait', ms: 3000 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: [slow] })
  // Created before the tap, so that the response cannot slip by, and awaited only after the checks
  // below.
  const reload = page.waitForResponse(/attachments\/manual\/list/)
  await pass(page).tap()
  await Promise.all([waitForToast(page, '操作成功'), agree(page).tap()])
  // Read once and not polled: the selection must be empty while the reload is still waiting.
  // Polling could succeed merely because the new list has arrived.
  expect(await page.locator('.bottom-bar').innerText()).toContain('已选：0')
  expect(await pass(page).isDisabled()).toBe(true)
  await reload
  expect(sent).toHaveLength(1)
}, 60000)

test('an approved post leaves the queue even if the response and the first reload fail', async () => {
  const page = await open('/thememng')
  // A second card has to be loaded, as it must take the place of the first one.
  await marks(page).nth(1).waitFor()
  const before = await countOf(page)
  // A locator searches again on each use. After the approval, `card` therefore means whichever
  // card is first by then, and its text must differ from `title`.
  const card = page.locator('.scroll-item').first()
  const title = await card.innerText()
  // Spread into three separate rules, so that each of the services loses one response and a later
  // attempt gets through.
  const lost = { kind: 'lose', times: 1 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: ['audit/approve', 'manual/list', 'audit/sections'].map((match) => ({ ...lost, match })),
  })
  await marks(page).first().tap()
  await pass(page).tap()
  await Promise.all([waitForToast(page, '操作成功'), agree(page).tap()])
  await expect.poll(() => countOf(page)).toBe(before - 1)
  expect(await card.innerText()).not.toBe(title)
}, 60000)

test('if a colleague has handled some of the selected items meanwhile, only the others are approved', async () => {
  const page = await open('/thememng')
  const sent = listen(page)
  await marks(page).nth(2).waitFor()
  const posts = `${inject('origin')}/mngapi/app/mng/v2/posts`
  // Asks the service for the same first three posts that the page shows. The test relies on equal
  // order: `ids[1]` must belong to the second card.
  const list = await page.request.post(`${posts}/manual/list`, { data: { pageSize: 3 } })
  const ids = (await list.json()).data.list.map(({ id }: { id: string }) => id)
  for (const place of [0, 1, 2]) await marks(page).nth(place).tap()
  const colleague = { userViewStatus: '0', auditIds: [ids[1]] }
  // The page does not learn of this approval and keeps all three posts selected. `listen` does not
  // record it either, so `sent` holds just what the page sends.
  await page.request.post(`${posts}/audit/approve`, { data: colleague })
  await pass(page).tap()
  await page.getByText('其中有 1 条内容已处理，继续审批未处理的内容吗？').waitFor()
  // Both waits begin before the tap, so neither message is missed. The total is 2 because one of
  // the three selected posts was already handled.
  await Promise.all([
    waitForToast(page, '通过主题数：2 / 2'),
    waitForToast(page, '操作成功'),
    agree(page).tap(),
  ])
  expect(sent).toEqual([{ userViewStatus: '0', auditIds: [ids[0], ids[2]] }])
}, 60000)

test('until the status check has finished, posts can be neither unselected nor opened', async () => {
  const page = await open('/thememng')
  for (const place of [0, 1]) await marks(page).nth(place).tap()
  const answer = await holdResponses(page, 'audit/check')
  await pass(page).tap()
  // `force` skips Playwright's check that the target can receive the tap. Without it, anything
  // covering the card would make the tap wait instead of showing that it has no effect.
  for (const target of [marks(page).nth(1), page.locator('#autotest-admin-thememng-jumpdetail-1')])
    await target.tap({ force: true })
  await answer()
  await agree(page).waitFor()
  // Two selected posts and no open frame mean that neither of the two taps did anything.
  expect(await page.locator('.bottom-bar').innerText()).toContain('已选：2')
  expect(await page.locator('iframe[data-host-page]').count()).toBe(0)
}, 60000)

test('a tap on "delete" just before another post opens shows the form only after closing that post', async () => {
  const page = await open('/thememng')
  await marks(page).first().tap()
  const answer = await holdResponses(page, 'audit/check')
  await page.locator('#autotest-admin-thememng-jumpdetail-2').tap()
  // Sent straight to the button, since a real tap would wait if the opening post already covered
  // it.
  await refuse(page).dispatchEvent('click')
  await opened(page).locator('#autotest-detail-reply-texearea').waitFor()
  await answer()
  // Time for the form to open.
  await page.waitForTimeout(1000)
  // The single frame is the post. A second one would be the form, opened on top of it too early.
  expect(await page.locator('iframe[data-host-page]').count()).toBe(1)
  await opened(page).locator('#autotest-common-navbar-back').tap()
  // `opened` finds the last frame anew, so after going back it means the form and no longer the
  // post.
  await opened(page).getByText('人身攻击').waitFor()
}, 60000)

test('a video approved while the queue reloads does not come back with the response', async () => {
  const page = await open('/videomng')
  const cards = page.locator('.scroll-item')
  await marks(page).first().waitFor()
  const before = await countOf(page)
  // Holds a single response, that of the reload after the first approval. It is fetched before it
  // is held, so it can still contain the video that is approved second.
  const answer = await holdResponses(page, 'videos/manual/list')
  const reload = page.waitForRequest(/videos\/manual\/list/)
  for (const approved of [1, 2]) {
    await marks(page).first().tap()
    await pass(page).tap()
    await agree(page).tap()
    await expect.poll(() => countOf(page)).toBe(before - approved)
    // In the first round this makes sure that the reload is under way before the second approval.
    // In the second round the promise is already fulfilled and costs no time.
    await reload
  }
  // Taken while the response is still held, so it shows what the page worked out by itself from
  // the two approvals.
  const next = await cards.first().innerText()
  await answer()
  expect(await cards.first().innerText()).toBe(next)
  expect(await countOf(page)).toBe(before - 2)
}, 60000)

test.each(['browser', 'messenger', 'app'] as const)(
  'in the %s, a deletion whose response does not arrive is sent once and updates the queue',
  async (host) => {
    const lost = { match: 'audit/rejected', kind: 'lose', times: 1 }
    const page = await open('/thememng', host, [lost])
    const sent = listen(page)
    await marks(page).first().tap()
    const before = await countOf(page)
    await refuse(page).tap()
    // In the browser the form replaces the queue in the same page, in the other two hosts it is a
    // frame over it. `opened` hides this difference.
    const form = opened(page, host)
    await form.getByText('人身攻击').tap()
    await form.locator('#autotest-admin-delete-reason-submit').tap()
    await expect.poll(() => countOf(page)).toBe(before - 1)
    expect(sent).toHaveLength(1)
  },
  60000,
)

test('a deletion without response is not sent again as long as its success cannot be checked', async () => {
  const page = await open('/thememng')
  const sent = listen(page)
  await marks(page).first().tap()
  const before = await countOf(page)
  await refuse(page).tap()
  const form = opened(page)
  await form.getByText('人身攻击').tap()
  // The first tap sends the deletion, whose response is lost, and the check after it fails. The
  // second tap meets the second failure. With both used up, the check of the third tap succeeds
  // and the queue is updated.
  const faults = [
    { match: 'audit/rejected', kind: 'lose', times: 1 },
    { match: 'post/audit/check', kind: 'status', status: '50000', times: 2 },
  ]
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })
  // Counts the calls recorded by the host instead of looking for text, as the same message may
  // appear several times in a row.
  const countToasts = () =>
    page.evaluate(() => {
      const { __hostCalls: calls } = window as unknown as { __hostCalls: { name: string }[] }
      return calls.filter(({ name }) => name === 'ext:showToast').length
    })
  // The first check follows the deletion itself.
  for (let tap = 0; tap < 3; tap++) {
    const toasts = await countToasts()
    await form.locator('#autotest-admin-delete-reason-submit').tap()
    // The form ignores further taps until it shows the outcome.
    await expect.poll(countToasts).toBeGreaterThan(toasts)
  }
  await expect.poll(() => countOf(page)).toBe(before - 1)
  // Three taps but one deletion: the later ones may only repeat the check, which `listen` leaves
  // out.
  expect(sent).toHaveLength(1)
}, 60000)

test('a late response for a tab is ignored after choosing another tab', async () => {
  const page = await open('/thememng')
  await marks(page).first().waitFor()
  const letGo = await holdResponses(page, 'posts/rejected/list')
  await page.getByRole('tab', { name: '审核不通过' }).tap()
  await page.getByRole('tab', { name: '先发后审' }).tap()
  await marks(page).first().waitFor()
  // Joined to one string because `waitUntilStable` compares with `===`, by which two arrays would
  // never be equal.
  const texts = async () => (await page.locator('.scroll-item').allInnerTexts()).join()
  // The chosen tab must have settled first, or its own late changes would look like an effect of
  // the held response.
  const shown = await waitUntilStable(texts)
  await letGo()
  expect(await texts()).toBe(shown)
}, 60000)

test('a queue that fails to load shows the error and can be retried', async () => {
  const match = 'posts/manual/list'
  // Fails once, so that the retry gets the real list.
  const fault = { match, kind: 'status', status: '55070', message: '服务繁忙', times: 1 }
  const page = await open('/thememng', 'app', [fault])
  await page.getByText('服务繁忙').waitFor()
  await page.getByText('重试').tap()
  await marks(page).first().waitFor()
}, 60000)

test('a picture that is deleted on its detail page leaves the queue', async () => {
  const page = await open('/imagemng')
  await marks(page).first().waitFor()
  const before = await countOf(page)
  await page.locator('.scroll-item .layer').first().tap()
  const detail = opened(page)
  await detail.getByText('广告: 0.8200').waitFor()
  await refuse(detail).tap()
  await detail.getByText('确认删除图片吗？').waitFor()
  await detail.getByRole('button', { name: '确定' }).tap()
  // No step closes the detail page or reloads the queue. The count has to change on the page
  // underneath.
  await expect.poll(() => countOf(page)).toBe(before - 1)
}, 60000)

test('several reports can be handled with one form, and the list keeps its scroll position', async () => {
  const page = await open('/reportmng')
  const sent = listen(page)
  await marks(page).nth(0).tap()
  await marks(page).nth(1).tap()
  const before = await countOf(page)
  const list = page.locator('.scroll')
  await scrollTo(list, 300)
  await pass(page).tap()
  const form = opened(page)
  const submit = form.locator('#autotest-admin-reportmng-bottombtn')
  await form.getByText('人身攻击').waitFor()
  // The form cannot be submitted until a reason is chosen.
  expect(await submit.isDisabled()).toBe(true)
  await form.getByText('人身攻击').tap()
  await submit.tap()
  await expect.poll(() => countOf(page)).toBe(before - 2)
  // Must be exactly the position from before the form, although two cards have left the list.
  expect(await list.evaluate((element) => element.scrollTop)).toBe(300)
  expect(sent).toMatchObject([
    { idList: [expect.any(String), expect.any(String)], isDelContent: 1 },
  ])
  await page.getByRole('tab', { name: '已处理' }).tap()
  await page.getByText('处理结果： 删除内容').first().waitFor()
  // `count` does not wait, and a list that is still loading would also give 0. That is why a
  // handled report must be visible first.
  expect(await marks(page).count()).toBe(0)
}, 60000)

test('the report form keeps its input after going back, for the same reports only', async () => {
  const page = await open('/reportmng')
  // Can be defined before any form is open, as the frame is looked up on each use. The same
  // locators thus serve all three visits to the form.
  const form = opened(page)
  const notice = form.locator('#autotest-admin-reportmng-sendingsystemmessage')
  const reason = form.locator('#autotest-admin-reportmng-reason-textarea')
  const goBack = async () => {
    // The client ignores a tap that opens a page within half a second of the previous one.
    await page.waitForTimeout(500)
    await form.locator('#autotest-common-navbar-back').tap()
  }
  await marks(page).first().tap()
  await pass(page).tap()
  await notice.fill('已经处理，谢谢')
  // The reasons from the service appear above "其他". Wait, or they move it during the tap.
  await form.getByText('人身攻击').waitFor()
  await form.getByText('其他').tap()
  await reason.fill('重复发了三遍')
  await goBack()
  await pass(page).tap()
  // Polled because the form may fill in its saved input shortly after it appears.
  await expect.poll(() => notice.inputValue()).toBe('已经处理，谢谢')
  expect(await reason.inputValue()).toBe('重复发了三遍')
  await goBack()
  // The first report is still selected, so the form is now for two. The input saved for one report
  // must not return, and the notice has its default text.
  await marks(page).nth(1).tap()
  await pass(page).tap()
  await form.getByText('2条').waitFor()
  expect(await notice.inputValue()).toBe('您的举报已被处理，感谢您的支持！')
}, 60000)

test('with two browser tabs open, each deletes its own post, even after a reload of the form', async () => {
  const page = await open('/thememng', 'browser')
  // A tab of the same context shares cookies and local storage with the first one, so the
  // selections of the two could get mixed up.
  const other = await page.context().newPage()
  await other.goto(page.url())
  const sent = [page, other].map(listen)
  const submit = (tab: Page) => tab.locator('#autotest-admin-delete-reason-submit')
  // The index is also the card to select: the first tab takes card 0, the other card 1.
  for (const [place, tab] of [page, other].entries()) {
    await tab.bringToFront()
    await marks(tab).nth(place).tap()
    await refuse(tab).tap()
    await tab.getByRole('button', { name: '人身攻击' }).tap()
  }
  await page.bringToFront()
  await page.reload()
  // The chosen reason must survive the reload, as the test does not choose it again.
  await page.getByRole('button', { name: '人身攻击', pressed: true }).waitFor()
  await submit(page).tap()
  // After the reload of the form, the queue is created again. It must still clear its selection.
  await marks(page).first().waitFor()
  await expect.poll(() => page.locator('.bottom-bar').innerText()).toContain('已选：0')
  await other.bringToFront()
  await submit(other).tap()
  await marks(other).first().waitFor()
  // Takes the first recorded request of each tab.
  const [[first], [second]] = sent as { idList: string[] }[][]
  expect([first.idList.length, second.idList.length]).toEqual([1, 1])
  expect(first.idList).not.toEqual(second.idList)
}, 60000)

test('handling a report that is already handled shows the error of the service, not a success message', async () => {
  const match = 'denunciations/handle'
  const fault = { match, kind: 'status', status: '55613', message: '举报已被处理', times: 1 }
  const page = await open('/reportmng', 'app', [fault])
  await marks(page).first().tap()
  await pass(page).tap()
  const form = opened(page)
  await form.getByText('保留内容').tap()
  const submit = form.locator('#autotest-admin-reportmng-bottombtn')
  await Promise.all([waitForToast(page, '举报已被处理'), submit.tap()])
  expect(await page.getByText('操作成功').count()).toBe(0)
}, 60000)

test('the admin home page updates its counts after a visit to a queue', async () => {
  const page = await open('/adminhome')
  const row = page.getByRole('button', { name: /主题审核/ })
  const before = await numberIn(row)
  await row.tap()
  const queue = opened(page)
  await queue.locator('.scroll-item').getByRole('checkbox').first().tap()
  await pass(queue).tap()
  // The message is also found when the queue in the frame shows it, since `waitForToast` searches
  // the frames too.
  await Promise.all([waitForToast(page, '操作成功'), agree(queue).tap()])
  await queue.locator('#autotest-common-navbar-back').tap()
  await expect.poll(() => row.innerText()).toContain(String(before - 1))
  // A tap slightly above the switch must also work, as thumbs are not precise.
  const { x, y } = (await page.getByRole('switch').boundingBox())!
  // `y` is the upper edge of the switch, so this point lies 11 pixels outside it.
  await page.touchscreen.tap(x + 20, y - 11)
  await row.waitFor({ state: 'detached' })
}, 60000)

test('headlines can be reordered by a long press and drag, and keep the order after a reload', async () => {
  const page = await open('/headListSort')
  const rows = page.locator('[data-id]')
  // Only the first ones, as the list may still be loading more.
  const ids = () =>
    rows.evaluateAll((all) => all.slice(0, 4).map((row) => (row as HTMLElement).dataset.id))
  await rows.nth(3).waitFor()
  const before = await ids()
  // Both places are measured before the press, because rows move during the drag.
  const from = (await rows.nth(2).boundingBox())!
  const to = (await rows.nth(3).boundingBox())!
  const fingers = await fingersOn(page)
  const x = from.x + 60
  const y = from.y + 20
  await fingers.press(x, y)
  // iPhones report small moves of the finger during a long press.
  const touches = [{ identifier: 0, clientX: x, clientY: y + 4 }]
  await rows.nth(2).dispatchEvent('touchmove', { touches })
  await page.locator('.entry.away').waitFor()
  // Far enough to pass the next row, but not to the edge of the list, where it would scroll.
  const down = to.y + 80 - from.y - from.height
  // Brings the lower edge of the row to 80 pixels below the upper edge of the next one. With rows
  // of 100 pixels at 200 and 300, `down` is 300 + 80 - 200 - 100 = 80.
  await fingers.slide([[x, y]], [[x, y + down]])
  // The rows must change places before the finger is lifted, or the drag could end without a new
  // order.
  await expect.poll(ids).not.toEqual(before)
  await fingers.lift()
  const after = await ids()
  expect(after).toEqual([before[0], before[1], before[3], before[2]])
  const confirm = page.getByText('确认', { exact: true })
  await Promise.all([waitForToast(page, '操作成功'), confirm.tap()])
  await page.reload()
  await rows.nth(3).waitFor()
  // After the reload the order can no longer come from the page's memory.
  expect(await ids()).toEqual(after)
  await page.locator('body').evaluate('__host.back()')
  await page.waitForURL(/name=closed/)
}, 60000)

test('in a browser, a deletion updates the queue even if the user goes back before the response', async () => {
  const page = await open('/thememng', 'browser')
  await marks(page).first().tap()
  const before = await countOf(page)
  await refuse(page).tap()
  await page.getByText('人身攻击').tap()
  // Long enough to go back before the response, even on a busy machine.
  const slow = { match: 'audit/rejected', kind: 'wait', ms: 6000 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: [slow] })
  const sent = page.waitForRequest(/audit\/rejected/)
  await page.locator('#autotest-admin-delete-reason-submit').tap()
  // Going back earlier could leave the page before the deletion is sent at all.
  await sent
  await page.goBack()
  await expect.poll(() => countOf(page)).toBe(before - 1)
  await page.waitForTimeout(1000) // until the list has reloaded
  // Checked again so that a reload which brings the post back, or lowers the count twice, is
  // noticed.
  expect(await countOf(page)).toBe(before - 1)
}, 60000)

test('in a browser, leaving a queue removes the loading sign of its running task', async () => {
  const page = await open('/adminhome', 'browser')
  await page.getByText('回复审核').tap()
  await marks(page).nth(0).tap()
  await marks(page).nth(1).tap()
  const slow = { match: 'async/task', kind: 'wait', ms: 6000 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: [slow] })
  await pass(page).tap()
  await agree(page).tap()
  await page.getByText('处理中').waitFor()
  await page.goBack()
  await page.getByText('处理中').waitFor({ state: 'detached' })
  // Without `force`, this tap needs a switch that nothing covers. A loading sign left over the
  // page would block it.
  await page.getByRole('switch').tap()
  await page.getByText('回复审核').waitFor({ state: 'detached' })
}, 60000)

test('in a browser, a queue keeps its tab and selection after opening a post and going back', async () => {
  const page = await open('/thememng', 'browser')
  await page.getByRole('tab', { name: '先发后审' }).tap()
  await marks(page).nth(2).tap()
  await page.locator('#autotest-admin-thememng-jumpdetail-3').tap()
  // Going back before the address has changed would leave the queue instead of the post.
  await page.waitForURL('**/h5/detail/**')
  await page.goBack()
  // Polled, since the queue may need a moment to restore its cards and selection.
  await expect.poll(() => marks(page).nth(2).getAttribute('aria-checked')).toBe('true')
  expect(await page.getByRole('tab', { selected: true }).innerText()).toBe('先发后审')
}, 60000)
