/*
 * Works through the menu of a post as staff or moderator, and checks that its entries, the page
 * and its counters reflect what was done. `openPost` brings up a post for a user, `choose` opens
 * the menu and taps an entry, and `agree` confirms the question that may follow. Several tests
 * open the menu again afterwards, since an entry changes its name with the state of the post.
 * Faults of the kind `lose` are ordered before an action, so that its success must show without
 * the response.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, type HostName, newPhone, waitForToast } from './browser'

type User = 'staff' | 'moderator'

/**
 * `more` adds further parameters and starts with `&`, such as `&missing=openShareComponent`. They
 * go before the hash, as the route follows it.
 */
async function openPost(uuid: string, host: HostName, user: User, more = ''): Promise<Page> {
  const page = await (await newPhone()).newPage()
  const who = `&user=${user}&admin=${Number(user === 'moderator')}${more}`
  await page.goto(address('detail', `/index?uuid=${uuid}`, host).replace('#', `${who}#`))
  return page
}

/**
 * Resolves the path against the page's address, so the call reaches the same origin with the
 * page's cookies.
 */
const postTo = (page: Page, path: string, data = {}) =>
  page.request.post(new URL(path, page.url()).href, { data })

const entry = (page: Page, name: string) => page.locator(`#autotest-detail-operation-${name}`)

async function openMenu(page: Page): Promise<void> {
  await page.locator('#autotest-detail-navbar-operation').tap()
  await entry(page, 'close').waitFor()
}

async function choose(page: Page, name: string): Promise<void> {
  await openMenu(page)
  await entry(page, name).tap()
}

async function agree(page: Page, question: string): Promise<void> {
  await page.getByRole('dialog').getByText(question, { exact: true }).waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  // Without this wait, the next step could find the old dialog or tap a menu that it covers.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

test('a moderator can pin a post, hide it from guests, forbid copying or sharing it, and undo this', async () => {
  const page = await openPost('1036', 'app', 'moderator')
  // The response to the first action gets lost once, and the post must still end up pinned.
  await postTo(page, '/sandbox/faults', { match: 'isTop', kind: 'lose', times: 1 })
  for (const [name, question] of [
    ['settop', '确认置顶吗？'],
    ['invisible', '确认设置为游客不可见吗？'],
    ['copywithwatermarks', '确认设置为禁拷有水印吗？'],
    ['banhot', '确认禁热榜吗？'],
    ['shareable', '确认禁止分享吗？'],
  ]) {
    await choose(page, name)
    await agree(page, question)
  }
  await openMenu(page)
  // Each of these names replaces one chosen above: `settop` has become `setuntop`, and so on. One
  // open menu is enough to look for them.
  for (const name of ['setuntop', 'invisibled', 'unbanhot', 'shareabled'])
    await entry(page, name).waitFor()
  await entry(page, 'uncopywithwatermarks').tap()
  await agree(page, '取消禁拷有水印')
  await openMenu(page)
  await entry(page, 'copywithwatermarks').waitFor()
}, 60000)

test('a moderator sends a post back to review and approves it', async () => {
  const page = await openPost('1034', 'app', 'moderator')
  await choose(page, 'approval')
  await agree(page, '确认转审核吗？')
  await page.locator('#autotest-detail-mainbuild-approve').tap()
  await agree(page, '确认审核通过吗?')
  await page.locator('#autotest-detail-mainbuild-approve').waitFor({ state: 'detached' })
})

test('a post can be moved to another section, after a retry if the list of sections fails', async () => {
  const page = await openPost('1032', 'app', 'moderator')
  await postTo(page, '/sandbox/faults', {
    match: 'transfer/sections',
    kind: 'http500',
    times: 2,
  })
  await choose(page, 'transfer')
  await page.getByText('加载失败，点击重试').waitFor()
  const submit = page.locator('#autotest-detail-transfer-submit')
  // Without the list there is no section to choose, so the form must not be sent.
  expect(await submit.isDisabled()).toBe(true)

  await page.getByText('加载失败，点击重试').tap()
  await page.getByRole('button', { name: '通勤班车' }).tap()
  await submit.tap()
  await page.locator('.detail-nav-bar').getByText('通勤班车').waitFor()
})

test('authors can move their small ad to the top, end it and publish it again', async () => {
  const page = await openPost('1030', 'messenger', 'staff')
  await choose(page, 'woatop')
  await agree(page, '是否将帖子设置版块列表顶部')
  await openMenu(page)
  await entry(page, 'woatoped').waitFor()
  await entry(page, 'woaend').tap()
  await agree(page, '是否将帖子设置为结束？')
  await postTo(page, '/sandbox/faults', { match: '/reship', kind: 'lose', times: 1 })
  await choose(page, 'woaresend')
  await agree(page, '是否将帖子重新发送？')
  // Publishing again creates a post with its own number, and the page moves on to it.
  await page.waitForURL((url) => !url.hash.includes('1030'))

  // The new post is from today, which the page must answer with a refusal to move it up. The wait
  // for the message starts first, while `choose` still opens the menu.
  await Promise.all([waitForToast(page, '抱歉，发帖当日不能顶帖~'), choose(page, 'woatop')])
})

test('an author ends a job offer', async () => {
  const page = await openPost('1037', 'app', 'staff')
  await choose(page, 'recruitmentend')
  await agree(page, '是否将结束招聘？')
  await page.getByText('[已结束]').waitFor()
})

test.each([
  { where: 'the app', host: 'app', more: '', counted: 1 },
  { where: 'the messenger', host: 'messenger', more: '', counted: 1 },
  {
    where: 'a messenger that cannot share',
    host: 'messenger',
    more: '&missing=openShareComponent',
    counted: 0,
  },
] as const)('only completed shares are counted: $where', async ({ host, more, counted }) => {
  const page = await openPost('1028', host, 'staff', more)
  const share = page.locator('#autotest-detail-mainbuilding-share')
  // The counter may still be empty, and `Number` would turn that into 0.
  await share.getByText(/\d/).waitFor()
  const before = Number(await share.innerText())
  await share.tap()
  if (host === 'app') await page.getByText('微信好友').tap()
  else await page.waitForTimeout(1000) // an uncounted share changes nothing to wait for
  // From a count of 5, a completed share must give 6, and the messenger that cannot share must
  // stay at 5.
  await expect.poll(async () => Number(await share.innerText())).toBe(before + counted)
})

test('the post page closes once after its post was deleted', async () => {
  const page = await openPost('1035', 'app', 'moderator')
  await choose(page, 'delete')
  // The form for the deletion is in a frame of the host, and the last one in the document is
  // taken.
  const deletePage = page.frameLocator('iframe[data-host-page]').last()
  await deletePage.getByText('广告或垃圾信息').tap()
  // The message is shown for three seconds, until the page closes.
  await Promise.all([
    waitForToast(page, '帖子不存在'),
    deletePage.locator('#autotest-detail-delete-submit').tap(),
  ])
  await page.getByText('页面已关闭').waitFor()
})

test("comments by the author's other nicknames can be shown alone, and then all comments again", async () => {
  const page = await openPost('1033', 'browser', 'staff')
  const notice = page.getByText('本帖使用分身：半糖去冰，会飞的土豆')
  const comments = page.locator('[data-comment-id]')
  // Index 5 is the sixth comment, so at least six exist before the filter leaves one.
  await comments.nth(5).waitFor({ state: 'attached' })
  await notice.getByText('查看其所有发言').tap()
  await expect.poll(() => comments.count()).toBe(1)
  await page.waitForTimeout(300) // the page ignores a second tap within 300 ms
  await notice.getByText('返回').tap()
  await comments.nth(5).waitFor({ state: 'attached' })
})

test('a post is added to the favourites even if the response does not arrive', async () => {
  const page = await openPost('1003', 'app', 'staff')
  await postTo(page, '/sandbox/faults', [{ match: 'PUT /post/favorite', kind: 'lose', times: 1 }])
  await Promise.all([waitForToast(page, '收藏成功'), choose(page, 'favorite')])
  await openMenu(page)
  await entry(page, 'favorited').waitFor()
})

test('moderators who switch the admin mode off get the normal comments back', async () => {
  const page = await openPost('1001', 'app', 'moderator')
  await choose(page, 'patrol')
  const replyMark = page.getByText('楼中楼', { exact: true }).first()
  await replyMark.waitFor()
  // The switch is on another page. The app then sends this event to all open pages.
  await page.evaluate(() => {
    const { __host: host } = window as unknown as {
      __host: { bus(key: string, on: boolean): void }
    }
    // Sends the event by hand; `false` means that the mode is off.
    host.bus('admin', false)
  })
  await replyMark.waitFor({ state: 'detached' })
  await page.locator('.comment-card .pin').first().waitFor()
})
