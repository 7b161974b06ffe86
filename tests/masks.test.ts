/*
 * Drives the pages for nicknames, message boards and replies as a user would, against the sandbox
 * server. Many tests start with a shared helper that installs faults before it navigates, and some
 * add faults later, so that only the following requests are hit. A toast is awaited together with
 * the action that causes it, because it may be gone by the time the action has finished. The
 * pauses before some taps belong to the tests: a tap may be ignored while something is still
 * opening.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  type HostName,
  holdResponses,
  newPhone,
  scrollTo,
  waitForToast,
  waitUntilStable,
} from './browser'
import { fingersOn } from './fingers'

/**
 * The user is inserted in front of the hash, so the address must contain one. The value goes in
 * unescaped and can therefore carry more parameters: "moderator&admin=1" becomes
 * "&user=moderator&admin=1#".
 */
async function open(
  route: string,
  { user = 'staff', host = 'app' as HostName, faults = [] as object[] } = {},
): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await setFaults(page, faults)
  await page.goto(address('space', route, host).replace('#', `&user=${user}#`))
  return page
}

const setFaults = (page: Page, faults: object[]) =>
  page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })

/**
 * Returns the live array, which keeps growing while the page sends requests. Requests sent before
 * the call are missing, so call this ahead of the action to be counted. Pass a pattern without the
 * g flag, since test() would then remember its last position and skip matches.
 */
const countRequests = (page: Page, path: RegExp) => {
  const sent: string[] = []
  page.on('request', (request) => {
    if (path.test(request.url())) sent.push(request.url())
  })
  return sent
}

const board = (page: Page) => page.locator('#messageBoard-scroll')
const editor = (page: Page) => page.locator('.reply-pop .qz-editor-body')
/** Waits first: the page ignores taps right after the one that opened the editor. */
async function closeEditor(page: Page): Promise<void> {
  await page.waitForTimeout(300)
  // The point has to lie outside the popup, so that the tap closes the editor instead of landing
  // in its text.
  await page.touchscreen.tap(100, 100)
  await editor(page).waitFor({ state: 'hidden' })
}
/** Waits first: a text can be sent only after the nickname of its author is shown. */
async function send(page: Page): Promise<void> {
  await page.locator('.mask-trigger .name').waitFor()
  await page.locator('#autotest-detail-bottom-reply-submit').tap()
}

test('a long list of posts keeps its scroll position after opening a post and going back', async () => {
  const page = await open('/mask?maskId=2005', { host: 'browser' })
  // Takes the real answer and replaces its list with 400 copies of the first post. The ids run
  // from 9400 down to 9001, so none repeats. The titles differ in length, which gives rows of
  // different heights: post 3 has the suffix three times, post 7 not at all.
  await page.route('**/post/mask/space/list?*', async (route) => {
    const response = await route.fetch()
    const { data, ...answer } = await response.json()
    const posts = Array.from({ length: 400 }, (_, i) => ({
      ...data[0],
      postId: `${9400 - i}`,
      title: `第${i}篇${'，很长的标题'.repeat(i % 7)}`,
    }))
    await route.fulfill({ response, json: { ...answer, data: posts } })
  })
  // The first load ran before the route was in place, so only this one gets the 400 posts.
  await page.reload()
  // Matches part of a text, but 第3篇 cannot hit 第13篇, because the leading 第 has to stand right
  // before the number.
  const post = (index: number) => page.getByText(`第${index}篇`)
  await post(3).waitFor()
  // In steps, as by hand: the list only knows the height of rows that it has rendered.
  const scroll = page.locator('.scroll')
  for (let top = 0; top < 25_000; top += 1000) {
    await scrollTo(scroll, top)
    await page.waitForTimeout(50)
  }
  // Reads the row at the very point that is tapped below, so equal texts before and after mean
  // that the list stands where it stood. While no row is there the result is undefined, and
  // polling goes on.
  const inSight = () =>
    page.evaluate(() => document.elementFromPoint(200, 500)?.closest('.list-item')?.textContent)
  const before = await waitUntilStable(inSight)
  // Makes sure that the list really is far down, among posts 100 to 199. A list that had never
  // moved would pass the comparison after going back.
  expect(before).toMatch(/第1\d\d篇/)

  await page.touchscreen.tap(200, 500)
  await page.waitForURL('**/detail/**')
  await page.goBack()
  await expect.poll(inSight).toBe(before)
  expect(await post(3).count(), 'only what is near is drawn').toBe(0)
})

test('a double tap follows a nickname only once, and unfollowing asks for confirmation', async () => {
  const page = await open('/mask?maskId=2007')
  const followers = page.locator('.figure').last().locator('.value')
  const before = Number(await followers.innerText())
  const requests = countRequests(page, /mask\/follow/)
  // The wait for the toast comes first in the array, so it is already watching when the taps land.
  await Promise.all([waitForToast(page, '关注成功'), page.locator('.follow-isnot').dblclick()])
  await expect.poll(() => followers.innerText()).toBe(String(before + 1))
  // The counter alone would not prove this: the page could send a second request and still show
  // one follower more.
  expect(requests).toHaveLength(1)

  await expect
    .poll(async () => {
      // The dialog of an earlier tap may already cover the button.
      await page
        .locator('.follow-is')
        .tap({ timeout: 500 })
        .catch(() => {})
      return page.getByText('确认取消关注吗？').isVisible()
    })
    .toBe(true)
  await page.waitForTimeout(600)
  // One request to unfollow is disturbed, yet the page must end up with the follow button back and
  // the old number of followers.
  const lost = { match: 'mask/unfollow', kind: 'lose', times: 1 }
  await page.request.post(new URL('/sandbox/faults', page.url()).href, { data: lost })
  await page.getByText('确认', { exact: true }).tap()
  await page.locator('.follow-isnot').waitFor()
  await expect.poll(() => followers.innerText()).toBe(String(before))
})

// The first two rows set only a status and expect the text that belongs to it. The third brings
// its own message, which must be shown unchanged.
test.each([
  { fault: { status: '47000' }, shown: '没有权限，去看看别的吧！' },
  { fault: { status: '3090001' }, shown: '昵称不存在或已删除' },
  { fault: { status: '500', message: '系统维护中' }, shown: '系统维护中' },
])('a nickname page that fails with $fault.status shows $shown', async ({ fault, shown }) => {
  const faults = [{ match: 'individual/mask/space', kind: 'status', ...fault }]
  const page = await open('/mask?maskId=2008', { faults })
  await page.getByText(shown).waitFor()
})

test('a list that fails to load shows an error and can be retried', async () => {
  const faults = [{ match: 'mask/space/comments', kind: 'http500', times: 2 }]
  const page = await open('/mask?maskId=2001&tab=comment', { faults })
  const panel = page.locator('#comment-scroll')
  await panel.getByText('服务器开小差了').waitFor()
  await panel.locator('button').first().tap()
  await panel.getByText('发表于').first().waitFor()
})

test('each tab keeps its scroll position', async () => {
  const page = await open('/mask?maskId=2001')
  const content = page.locator('#content')
  // Rounded because scrollTop can be fractional on screens with a scaled pixel ratio, and the
  // tests compare with whole numbers.
  const top = () => content.evaluate((box) => Math.round(box.scrollTop))
  // The fifth post has to be there first: a browser limits scrollTop to the height of the content,
  // so a short list could not reach 450.
  await page.locator('#post-scroll article').nth(4).waitFor()
  await content.evaluate((box) => {
    box.scrollTop = 450
  })
  await expect.poll(top).toBe(450)
  await page.locator('#navBar').getByText('林晓舟').waitFor()
  await page.locator('#comment').tap()
  // Shows that the other tab does not simply inherit the 450. Without this step the last check
  // would also pass if switching tabs never touched the position.
  await expect.poll(top).toBeLessThan(300)
  await page.locator('#post').tap()
  await expect.poll(top).toBe(450)
})

test('a message board shows texts as typed, and the editor keeps a text that failed to send', async () => {
  const page = await open('/mask?maskId=2009&tab=messageBoard')
  await board(page).locator('article').first().waitFor()
  await page.locator('#autotest-detail-reply-texearea').tap()
  // The tag and the ampersand would disappear or change if the page inserted the text as HTML. The
  // entry is later searched for with exactly these characters.
  await editor(page).pressSequentially('生日快乐 <b> & 1<2')
  const refusal = { kind: 'status', message: '暂时不能留言', times: 1 }
  // Naming the method limits the refusal to sending, so loading the board is not affected. It
  // applies once, which lets the second attempt with the same text succeed.
  await setFaults(page, [{ match: 'POST /qzapi/app/user/v1/mask/space/messageboard', ...refusal }])
  await Promise.all([waitForToast(page, '暂时不能留言'), send(page)])
  expect(await editor(page).innerText()).toContain('生日快乐')
  await Promise.all([waitForToast(page, '发送成功'), send(page)])
  const first = board(page).locator('article').first()
  await first.getByText('生日快乐 <b> & 1<2').waitFor()

  // The editor keeps a separate draft for the reply to each entry.
  const second = board(page).locator('article').nth(1)
  await editor(page).waitFor({ state: 'hidden' })
  await second.locator('.board-text').first().tap()
  await editor(page).waitFor()
  expect((await editor(page).innerText()).trim()).toBe('')
  await editor(page).pressSequentially('半句话')
  await closeEditor(page)
  // Visiting the first entry in between shows that drafts belong to their entry. An editor that
  // merely kept its last text would show 半句话 here too.
  await first.locator('.board-text').first().tap()
  await expect.poll(async () => (await editor(page).innerText()).trim()).toBe('')
  await closeEditor(page)
  await second.locator('.board-text').first().tap()
  await expect.poll(async () => (await editor(page).innerText()).trim()).toBe('半句话')
})

test('an unsent text for a message board is restored with its nickname after a reload', async () => {
  const page = await open('/mask?maskId=2009&tab=messageBoard')
  const name = page.locator('.mask-trigger')
  await page.locator('#autotest-detail-reply-texearea').tap()
  await editor(page).pressSequentially('匿名')
  await name.tap()
  await page.locator('.mask-chooser').getByText('橘子汽水').tap()
  // Otherwise the next tap could hit its overlay instead of the editor's.
  await page.locator('.mask-chooser').waitFor({ state: 'hidden' })
  await closeEditor(page)
  await page.reload()
  await page.locator('#autotest-detail-reply-texearea').tap()
  await name.getByText('橘子汽水').waitFor()
  expect(await editor(page).innerText()).toBe('匿名')

  // The user has deleted this nickname on another page.
  await page.route('**/list/for/messageboard', async (route) => {
    const response = await route.fetch()
    const { data, ...answer } = await response.json()
    // Only this nickname is taken out of the answer, while the stored draft was written under it.
    const masknames = data.masknames.filter((mask: { name: string }) => mask.name !== '橘子汽水')
    await route.fulfill({ response, json: { ...answer, data: { ...data, masknames } } })
  })
  await page.reload()
  await page.locator('#autotest-detail-reply-texearea').tap()
  // The page must ask for a nickname instead of sending under a different one, and the text must
  // survive the refusal.
  await Promise.all([waitForToast(page, '请选择昵称'), send(page)])
  expect(await editor(page).innerText()).toBe('匿名')
})

test('quick taps do not send a text for a message board under a name that appears meanwhile', async () => {
  const page = await open('/mask?maskId=2009&tab=messageBoard')
  // Set up before the reload, so that the names requested by the reloaded page are held back until
  // showNames is called.
  const showNames = await holdResponses(page, 'list/for/messageboard')
  await page.reload()
  await page.locator('#autotest-detail-reply-texearea').tap()
  await editor(page).pressSequentially('匿名')
  // Taps every 100 ms, for the last time just after the name has appeared.
  await page.locator('.mask-trigger').evaluate((trigger) => {
    // Clicks inside the page rather than through Playwright, which would first wait for the button
    // to be ready and could not react within the same moment as the name's appearance.
    const tap = () =>
      document.querySelector<HTMLElement>('#autotest-detail-bottom-reply-submit')?.click()
    tap()
    const taps = setInterval(tap, 100)
    const onName = () => {
      clearInterval(taps)
      tap()
    }
    // The callback runs right after the script that changed the children of the trigger, before
    // the browser paints. The last tap therefore comes before anyone could have read the name.
    new MutationObserver(onName).observe(trigger, { childList: true })
  })
  await Promise.all([waitForToast(page, '发送失败'), showNames()])
  expect(await editor(page).innerText()).toBe('匿名')
  // After a pause a deliberate tap must work again, now that the name has been in view.
  await page.waitForTimeout(500)
  await Promise.all([waitForToast(page, '发送成功'), send(page)])
})

test('the reply page loads all replies, retries after a failure, and can send a reply', async () => {
  const page = await open('/mask?maskId=2004&tab=messageBoard', { host: 'browser' })
  await page.getByText('查看全部23条回复').tap()
  const replies = page.locator('.page .scroll .card')
  // The index counts from 0, so this waits for 21 cards. The title already gives the full 23
  // replies.
  await replies.nth(20).waitFor()
  expect(await page.title()).toBe('23条回复')
  // Set only after the first replies have arrived, so the failure hits the loading of further
  // ones.
  await setFaults(page, [{ match: 'reply/list', kind: 'http500', times: 2 }])
  const toEnd = () =>
    page.locator('.page .scroll').evaluate((box) => {
      box.scrollTop = box.scrollHeight
    })
  await toEnd()
  await page.getByText('加载失败，点击重试').waitFor()
  await page.waitForTimeout(600)
  await page.getByText('加载失败，点击重试').tap()
  // One card more than the 23 replies in the title.
  await expect.poll(() => replies.count()).toBe(24)

  await toEnd()
  const last = replies.last()
  const name = await last.locator('.name').first().innerText()
  await last.locator('.board-text').tap()
  await page.getByText(`回复 @${name}`).waitFor()
  await editor(page).pressSequentially('说得对')
  // Starts listening before the text is sent and is awaited afterwards. Started later, it could
  // miss the request.
  const request = page.waitForRequest((sent) => /messageboard\/reply$/.test(sent.url()))
  await send(page)
  expect((await request).postDataJSON()).toMatchObject({ content: `@${name} 说得对` })
  await replies.getByText(`@${name} 说得对`).waitFor()
  expect(await page.title()).toBe('24条回复')

  await page.goBack()
  // The board must have learned of the new reply: its link said 23 before.
  await page.getByText('查看全部24条回复').waitFor()
})

test('no reply appears twice after deleting the last one and writing a new one', async () => {
  const route = '/leavingMessage?parentCommentId=772005100'
  const page = await open(route, { user: 'moderator&admin=1' })
  const texts = page.locator('.page .scroll .board-text')
  await expect.poll(() => texts.count()).toBe(3)
  const { x, y } = (await texts.last().boundingBox())!
  const fingers = await fingersOn(page)
  // The finger stays down until the sheet is shown. Lifted earlier, it could count as an ordinary
  // tap on the entry.
  await fingers.press(x + 5, y + 5)
  const remove = page.locator('.mask-action-sheet').getByText('删除', { exact: true })
  await remove.waitFor()
  await fingers.lift()
  await page.waitForTimeout(600)
  await remove.tap()
  const form = page.frameLocator('iframe[data-host-page]')
  await form.getByText('人身攻击').tap()
  await form.locator('#autotest-detail-delete-submit').tap()
  await expect.poll(() => texts.count()).toBe(2)
  await page.locator('#autotest-detail-reply-texearea').tap()
  await editor(page).pressSequentially('请友善交流')
  await send(page)
  await texts.getByText('请友善交流').waitFor()
  // Three replies, less the deleted one, plus the new one make 3 again. A reply drawn twice would
  // give 4.
  expect(await texts.count()).toBe(3)
})

// In a browser the form for the deletion replaces the message board, which is created again after
// going back. In the app the form only covers the board.
test.each(['app', 'browser'] as const)(
  'in the %s, users can delete their own entry through a long press',
  async (host) => {
    const page = await open('/mask?maskId=2006&tab=messageBoard', { host })
    // Counts from here on, before the editor is opened. Writing and sending one entry may fetch
    // the names just once.
    const names = countRequests(page, /maskname\/list\/for\/messageboard/)
    await page.locator('#autotest-detail-reply-texearea').tap()
    await editor(page).pressSequentially('写错了')
    await send(page)
    const entry = board(page).getByText('写错了')
    await entry.waitFor()
    await editor(page).waitFor({ state: 'hidden' })
    expect(names).toHaveLength(1)
    const { x, y } = (await entry.boundingBox())!
    const fingers = await fingersOn(page)
    await fingers.press(x + 5, y + 5)
    const sheet = page.locator('.mask-action-sheet')
    await sheet.getByText('申请删除').waitFor()
    await fingers.lift()
    // Users are not offered to report what they wrote themselves.
    expect(await sheet.getByText('举报').count()).toBe(0)
    await page.waitForTimeout(600)
    await sheet.getByText('申请删除').tap()
    const form = host === 'app' ? page.frameLocator('iframe[data-host-page]') : page
    await form.locator('textarea').fill('写错了')
    await form.getByText('确定', { exact: true }).tap()
    // In the app the address has not changed, so this passes at once. In a browser it waits for
    // the return to the board, but only until the navigation is committed: waiting for the full
    // load could miss the toast.
    await page.waitForURL('**/space/**', { waitUntil: 'commit' })
    await waitForToast(page, '您的申请已提交成功')
    await board(page).locator('.card').first().waitFor()
    await expect.poll(() => entry.count()).toBe(0)
  },
)

test('a new nickname is marked as pending review, and the number of nicknames is limited', async () => {
  const page = await open('/user?module=maskmng', { host: 'browser' })
  const add = async (name: string) => {
    await page.locator('#autotest-space-maskmng-add').tap()
    await page.locator('#autotest-space-maskmng-addmask-entermask').tap()
    await page.getByPlaceholder('请输入昵称').fill(name)
    await page.locator('#autotest-space-maskmng-entermask-confirm').tap()
    await page.locator('#autotest-space-maskmng-addmask-save').tap()
    await page.locator('#autotest-space-maskmng-savedialog-confirm').tap()
  }
  await add(' 山里的风 ')
  await page.getByText('山里的风 （待审核）').waitFor()

  await add('月亮邮差')
  await waitForToast(page, '该昵称已被使用，请换一个')
  // The refused name leaves its form open, so the test has to go back to the list before it can
  // add another. Only the two accepted names count towards the limit of 4.
  await page.goBack()
  await add('海边的灯')
  await page.getByText('海边的灯 （待审核）').waitFor()
  await page.waitForTimeout(600)
  await page.locator('#autotest-space-maskmng-add').tap()
  await page.getByText('最多只能设置 4 个昵称').waitFor()
})

test('one privilege renames a nickname, another deletes it, and both are then used up', async () => {
  const page = await open('/user?module=privilege')
  const cards = page.locator('.card:has(.use)')
  await cards.nth(2).waitFor()
  await cards.first().tap()
  await page.locator('[id^="autotest-space-maskmng-nickname-card"]').first().tap()
  const name = page.getByPlaceholder('请输入新昵称')
  // Locators are looked up anew at each use, so this one serves the dialog for renaming and later
  // the one for deleting. The filter :visible skips dialogs that are closed.
  const confirm = page.locator('.form-dialog:visible').getByText('确认', { exact: true })
  // The unchanged name is rejected while typing, without a tap. A name that is taken is only
  // reported after confirming.
  await name.fill('橘子汽水')
  await page.getByText('新昵称不能与原昵称同名').waitFor()
  await name.fill('月亮邮差')
  await confirm.tap()
  await page.getByText('昵称已存在').waitFor()
  await name.fill('橙子汽水')
  await Promise.all([waitForToast(page, '昵称修改成功'), confirm.tap()])
  await expect.poll(() => cards.count()).toBe(2)

  await cards.last().tap()
  // The button counts down: it shows this text for only one second.
  await Promise.all([waitForToast(page, '确认（5s）'), page.getByText('橙子汽水 （待审核）').tap()])
  // The exact text 确认 does not match while the button still reads 确认（5s）, so this tap waits for
  // the countdown to end by itself.
  await Promise.all([waitForToast(page, '昵称删除成功'), confirm.tap()])
  await expect.poll(() => cards.count()).toBe(1)
  await page.getByText('已使用').tap()
  await expect.poll(() => cards.count()).toBe(3)
  expect(page.url()).toContain('tab=used')
})

/**
 * The log of calls to the host app, with only the fields that are read here.
 */
interface HostWindow {
  __hostCalls: { name: string; args: { forbidden: string } }[]
}

test.each([
  { name: 'index', route: '/hot?tab=comment', first: '点击榜' },
  { name: 'space', route: '/mask?maskId=2005&tab=comment', first: '帖子' },
])('on the first tab of $route, swiping back can leave the page again', async (given) => {
  // Does not use the shared helper, which always opens the space page, while one of these routes
  // belongs to the index page.
  const page = await (await newPhone()).newPage()
  await page.goto(address(given.name, given.route, 'app').replace('#', '&user=staff#'))
  await page.locator('.van-swipe article').first().waitFor({ state: 'attached' })
  // The latest request to the host decides. An empty log also reads as not locked, so the check
  // for true during the swipe is needed to give the final false a meaning.
  const isLocked = () =>
    page.evaluate(() => {
      const { __hostCalls: calls } = window as unknown as HostWindow
      const asked = calls.filter(({ name }) => name === 'ext:forbiddenSwipeExitPage')
      return asked[asked.length - 1]?.args.forbidden === 'prohibited'
    })
  const fingers = await fingersOn(page)
  // The last argument keeps the finger on the screen, so the lock can be checked in the middle of
  // the swipe. The finger is lifted only afterwards.
  await fingers.drag([[60, 600]], [[350, 600]], false)
  expect(await isLocked()).toBe(true)
  await fingers.lift()
  await page.getByRole('tab', { name: given.first, selected: true }).waitFor()
  await expect.poll(isLocked).toBe(false)
})
