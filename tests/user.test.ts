/*
 * Drives the pages of the user's space in a simulated phone and checks what they show after going
 * back, after a login has expired and when requests fail or answer late. The signed-in user comes
 * from the `user` parameter or, where it must change during a test, from the `sandbox_user`
 * cookie. Late answers are made with `holdResponses`, whose result releases them, so a test can
 * act in between. Failures are set up as faults in the sandbox or in the simulated host. Checks
 * that something is absent come after a wait for something else, as they would also pass on an
 * empty page.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import {
  address,
  type HostName,
  holdResponses,
  newPhone,
  openPage,
  scrollTo,
  waitForToast,
} from './browser'
import { others } from './engines'

/**
 * The `user` parameter has to stand before the `#`, because what follows it is the route with its
 * own query, such as `/user?module=post`.
 */
async function openSpace(query: string, host: HostName = 'app', user = 'staff'): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.goto(address('space', `/user${query}`, host).replace('#', `&user=${user}#`))
  return page
}

const card = (page: Page, name: string) => page.locator(`[id^="autotest-${name}-card"]`)

// An empty `module` is not the same as a missing one: without the parameter, staff see their
// favourites, but `?module=` counts as a wrong address.
test.each([
  { query: '', user: 'staff', text: '我的收藏' },
  { query: '', user: 'guest', text: '欢迎来到Zefora社区！' },
  { query: '?module=collect', user: 'guest', text: '请使用员工账号登录后查阅' },
  { query: '?module=', user: 'staff', text: '地址不正确' },
  { query: '?module=settings', user: 'staff', text: '地址不正确' },
])('/user$query shows a $user $text', async ({ query, user, text }) => {
  const page = await openSpace(query, 'messenger', user)
  await page.getByText(text).first().waitFor()
})

test('going back shows own posts at once, but not to the next user of the phone', async () => {
  const phone = await newPhone()
  // The cookie chooses the user here, not a parameter in the address, so that going back opens the
  // same address for a different user.
  const signIn = (value: string) =>
    phone.addCookies([{ name: 'sandbox_user', value, url: inject('origin') }])
  await signIn('staff')
  const page = await phone.newPage()
  await page.goto(address('space', '/user?module=post'))
  const post = page.getByText('强烈建议保留清蒸鲈鱼')
  await post.waitFor()
  await page.goto('about:blank')
  // While this answer is held, the page cannot learn from it who the user is, so the post has to
  // appear without it.
  const answerUser = await holdResponses(page, 'users/info')
  await page.goBack()
  await post.waitFor()
  await answerUser()

  await page.goto('about:blank')
  await signIn('moderator')
  await page.goBack()
  // This wait has to come before the count, which would be 0 as well while the list is still
  // empty.
  await page.getByText('半糖去冰').first().waitFor()
  expect(await post.count()).toBe(0)
})

test.each(others)(
  'after going back, the next user sees their own posts in $engine',
  async ({ open }) => {
    const page = await open()
    const folder = `${inject('origin')}/h5/space`
    const signIn = async (user: string) => {
      // A script can set a cookie only for the site of the current page, so this opens a plain
      // file of the same origin first. `path=/` makes the cookie valid outside this folder too.
      await page.goto(`${folder}/descriptor.json`)
      await page.look(`document.cookie = 'sandbox_user=${user}; path=/'`)
    }
    const waitForText = (text: string) => {
      // The text is put between single quotes in a script, so it must not contain a quote or a
      // backslash.
      const isShown = `document.body.innerText.includes('${text}')`
      // Errors while the page reloads count as false.
      return expect.poll(() => page.look(isShown).catch(() => false)).toBe(true)
    }
    // The two addresses below differ only behind the `#`, so the second one is opened without
    // loading the document again. Going back later returns to the second, the list of posts.
    await signIn('staff')
    // The home page shows this text once it knows the user.
    for (const [module, text] of Object.entries({ home: '感谢您陪伴', post: '清蒸鲈鱼' })) {
      await page.goto(`${folder}/new.html?host=browser#/user?module=${module}`)
      await waitForText(text)
    }
    await signIn('moderator')
    await page.goBack()
    await waitForText('半糖去冰')
  },
)

test('new messages are shown first, requested once and marked as read', async () => {
  const page = await (await newPhone()).newPage()
  const requestedPaths: string[] = []
  page.on('request', (request) => {
    // Takes the part behind `/messages/` up to a `?` or the end, so `/messages/unread/count?x=1`
    // gives `unread/count`. Other requests give no path and are skipped.
    const [, path] = /\/messages\/(.*?)(\?|$)/.exec(request.url()) ?? []
    if (path) requestedPaths.push(path)
  })
  // Starts to wait before the page is opened, so that the response cannot be missed. The `$` keeps
  // `interactive/read/list/get` from matching.
  const markedRead = page.waitForResponse(/interactive\/read$/)
  await page.goto(address('space', '/user?module=message').replace('#', '&user=moderator#'))
  await page.getByText('新增 7 条互动消息').waitFor()
  await page.getByText('以下是历史消息').waitFor()
  // The reload below would cancel the request.
  await markedRead
  // Sorted, because requests that run side by side have no fixed order. A path that was requested
  // twice would make the list longer and fail the test.
  expect([...requestedPaths].sort()).toEqual([
    'interactive/list/get',
    'interactive/read',
    'interactive/read/list/get',
    'interactive/unread/id',
    'unread/count',
  ])

  // The messages that are still unread now decide which tab opens.
  await page.reload()
  await page.getByText('新增 2 条系统消息').waitFor()
})

// Neither text occurs in `interactive/read/list/get`, so the list of read messages still arrives.
test.each(['unread/id', 'interactive/list/get'])(
  'if %s fails, only the read messages are shown, with a retry button',
  async (match) => {
    const page = await (await newPhone()).newPage()
    const faults = `${inject('origin')}/sandbox/faults`
    await page.request.post(faults, { data: [{ match, kind: 'http500' }] })
    await page.goto(address('space', '/user?module=message').replace('#', '&user=moderator#'))
    const retry = page.getByText('加载失败，点击重试')
    await retry.waitFor()
    await page.getByText('给你留言了').first().waitFor()
    // The fault has to be gone before the tap, or the retry would fail as well.
    await page.request.delete(faults)
    await retry.tap()
    await page.getByText('新增 7 条互动消息').waitFor()
  },
)

test('a late response for one tab is not shown in the next one', async () => {
  const page = await openSpace('?module=follow', 'browser')
  await card(page, 'space-follow-user').first().waitFor()
  // The answer for the topics stays held until the circles are shown. Only then is it released,
  // when its tab is no longer the open one.
  const letGo = await holdResponses(page, 'myfollow/topic')
  await page.getByText('关注的话题').tap()
  await page.getByText('加入的圈子').tap()
  await card(page, 'space-follow-circle').first().waitFor()
  await letGo()
  expect(await card(page, 'space-follow-topic').count()).toBe(0)
  expect(await card(page, 'space-follow-circle').count()).toBe(3)
})

test('a tab opened after the login had expired appears when the user has signed in again', async () => {
  const page = await openSpace('?module=follow', 'messenger')
  await card(page, 'space-follow-user').first().waitFor()
  const signInAs = (value: string) =>
    page.context().addCookies([{ name: 'sandbox_user', value, url: inject('origin') }])
  // Changing the cookie to a guest behind the page's back acts like an expired login: the page
  // still shows the list of the former user, but its next request is refused.
  await signInAs('guest')
  await page.getByText('关注的话题').tap()
  await page.getByText('请使用员工账号登录后查阅').waitFor()
  await signInAs('staff')
  // The page is never really hidden in this test, so the event that a browser sends when the user
  // returns is dispatched by hand.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await card(page, 'space-follow-topic').first().waitFor()
})

test('in the older app, a user whose login has expired can cancel signing in', async () => {
  const page = await openSpace('?module=follow', 'legacy-app')
  await card(page, 'space-follow-user').first().waitFor()
  // A refused request for the user's record would open the login page before the tap.
  await page.waitForLoadState('networkidle')
  const guest = { name: 'sandbox_user', value: 'guest', url: inject('origin') }
  await page.context().addCookies([guest])
  await page.getByText('关注的话题').tap()
  const loginPage = page.locator('iframe[data-host-page]')
  // Held from before the login page is closed, so that a request sent on closing gets its answer
  // only after the tap. That answer must not open the login page again.
  const answerUser = await holdResponses(page, 'users/info')
  await loginPage.contentFrame().getByText('返回', { exact: true }).tap()
  await answerUser()
  expect(await loginPage.count()).toBe(0)
})

test.each(['app', 'legacy-app'] as const)(
  'in the %s, a user whose login has expired sees one login page, and can leave it',
  async (host) => {
    const page = await (await newPhone()).newPage()
    const answerUser = await holdResponses(page, 'users/info')
    await page.goto(address('space', '/user?module=maskmng', host).replace('#', '&user=guest#'))
    const loginPage = page.locator('iframe[data-host-page]')
    await loginPage.waitFor()
    // The login page is already open when this second refusal arrives, and the count must stay at
    // 1.
    await answerUser()
    expect(await loginPage.count()).toBe(1)

    const answerNicknames = await holdResponses(page, 'mask/list')
    await loginPage.contentFrame().getByText('返回', { exact: true }).tap()
    await answerNicknames()
    expect(await loginPage.count()).toBe(0)
  },
)

test.each(['app', 'legacy-app'] as const)(
  'in the %s, a user whose login expires while nicknames are shown can cancel signing in',
  async (host) => {
    const page = await openPage('space', '/user?module=maskmng', host)
    const add = page.getByText('添加昵称')
    await add.waitFor()
    const expired = { kind: 'status', status: '55000' }
    // Gives one fault for each path, the first being `{ kind: 'status', status: '55000', match:
    // 'mask/list' }`. The cookie stays as it is, so the refusals come from these faults alone.
    const data = ['mask/list', 'nickname/setting'].map((match) => ({ ...expired, match }))
    await page.request.post(`${inject('origin')}/sandbox/faults`, { data })
    await add.tap()
    const loginPage = page.locator('iframe[data-host-page]')
    const answerNicknames = await holdResponses(page, 'mask/list')
    await loginPage.contentFrame().getByText('返回', { exact: true }).tap()
    await answerNicknames()
    expect(await loginPage.count()).toBe(0)

    // The button ignores taps for half a second. Screen readers send a click without a touch.
    await page.waitForTimeout(500)
    await add.dispatchEvent('click')
    // Cancelling must not block signing in for good: the next click has to open the login page
    // again.
    await loginPage.waitFor()
  },
)

test('a post that is no longer a favourite leaves the list after going back', async () => {
  const page = await openSpace('?module=collect')
  const favourite = card(page, 'space-collect').filter({ hasText: '访谈' })
  await favourite.tap()
  const post = page.frameLocator('iframe[data-host-page]')
  const back = post.locator('#autotest-common-navbar-back').first()
  await back.waitFor()
  // Cancels the favourite with a request of its own instead of a tap in the post, so the list has
  // to find out when the user comes back. The empty `then` keeps `evaluate` from having to return
  // the response.
  await page.evaluate(() =>
    fetch('/qzperson/app/user/v1/post/favorite/cancel', {
      method: 'PUT',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ postId: '1015' }),
    }).then(() => {}),
  )
  await back.tap()
  await favourite.waitFor({ state: 'detached' })
  expect(await card(page, 'space-collect').count()).toBeGreaterThan(5)
})

test('my comments are filtered by the chosen nickname', async () => {
  const page = await openSpace('?module=reply', 'messenger')
  await page.locator('#autotest-space-tab-maskname-select').tap()
  const name = page.locator('#autotest-space-tab-maskname-3')
  // Read before the tap, as choosing a name may close the menu.
  const chosen = await name.innerText()
  await name.tap()
  const authors = card(page, 'space-reply').locator('.author .name')
  // The set reduces the authors to their different names, so a single comment by someone else
  // fails the check. So does an empty list, which gives `[]`.
  await expect
    .poll(async () => [...new Set(await authors.allInnerTexts())])
    .toEqual([chosen.trim()])
})

test.each([
  '/user?module=post',
  '/user?module=reply',
  '/user?module=message',
  '/user?module=collect',
  '/mask?maskId=2005',
])('in a browser, %s keeps its scroll position after going back', async (route) => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('space', route).replace('#', '&user=staff#'))
  const list = page.locator('.scroll')
  const top = () => list.evaluate(({ scrollTop }) => Math.round(scrollTop))
  const scroll = async () => {
    await scrollTo(list, 300)
    return top()
  }
  // Polls `scroll` and not `top`, because a list that is still loading may be too short for 300
  // pixels. Each attempt scrolls again until the position is reached.
  await expect.poll(scroll).toBe(300)
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.locator('#autotest-detail-reply-texearea').waitFor()
  await page.goBack()
  await expect.poll(top).toBe(300)
})

interface HostWindow {
  __host: { storage: { set(key: string, value: string): void } }
  __hostFaults: Record<string, string | undefined>
}

test('deleted history entries disappear only if the phone has removed them from its storage', async () => {
  const page = await openSpace('?module=history')
  await page.getByText('暂无内容').waitFor()
  await page.evaluate(() => {
    // Makes the posts 1001 to 1003, with titles ending in 1 to 3. The page reads them from the
    // storage of the phone after the reload.
    const entries = [1, 2, 3].map((i) => ({ postId: `${1000 + i}`, title: `看过的帖子${i}` }))
    const { storage } = (window as unknown as HostWindow).__host
    storage.set('qz_app_common_history_data', JSON.stringify(entries))
  })
  await page.reload()
  // Called without an argument, it sets the fault to `undefined` and so clears the one of an
  // earlier call.
  const remove = async (fault?: string) => {
    await page.evaluate((kind) => {
      ;(window as unknown as HostWindow).__hostFaults['ext:removeStorage'] = kind
    }, fault)
    await page.getByText('删除', { exact: true }).tap()
    await page.getByText('确定', { exact: true }).tap()
  }
  await page.getByText('编辑').tap()
  await page.getByText('看过的帖子1').tap()
  await Promise.all([waitForToast(page, '操作失败'), remove('fail')])
  expect(await page.getByText('看过的帖子').count()).toBe(3)

  // Nothing is selected again, so the failed attempt must have kept both the edit mode and the
  // chosen entry.
  await remove()
  await page.getByText('看过的帖子1').waitFor({ state: 'detached' })
  // After a reload the list comes from the storage, which shows that the entry was deleted there
  // and not only on the screen.
  await page.reload()
  await page.getByText('看过的帖子2').waitFor()
  expect(await page.getByText('看过的帖子').count()).toBe(2)
})

test('feedback needs a text and is sent with its attachments', async () => {
  const page = await openSpace('?module=feedback')
  const submit = page.getByText('提交', { exact: true })
  await Promise.all([waitForToast(page, '内容不能为空'), submit.tap()])

  await page.locator('textarea').fill('图片打不开')
  await page.getByLabel('添加图片').tap()
  await page.getByText('从相册选择').tap()
  await page.getByText('3/4').waitFor()
  // Submitting earlier could send the feedback without the identifiers of pictures that are still
  // being uploaded.
  await expect.poll(() => page.getByText('上传中').count()).toBe(0)
  const sent = page.waitForRequest(/v1\/feedback/)
  await Promise.all([waitForToast(page, '提交成功，感谢您的反馈'), submit.tap()])
  // Further fields in the request are ignored, but the arrays have to match in length: three
  // pictures and one other attachment.
  expect((await sent).postDataJSON()).toMatchObject({
    content: '图片打不开',
    imageIds: [expect.any(String), expect.any(String), expect.any(String)],
    attachmentIds: [expect.any(String)],
    systemType: 'ANDROID',
  })
})
