/*
 * Writes posts in the composer and follows them through publishing, saving as a draft and
 * restoring after a reload, in a browser and in two simulated apps. The usual path is `openSpace`,
 * `write`, 下一步 to reach the settings, and then 发表. In the apps, `frontPage` returns the frame to
 * go on with, while locators on `page` itself search the main frame. Tests that come back to a
 * draft stay in the same `page`, which keeps its cookies and storage.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { address, type HostName, newPhone, waitForToast } from './browser'

/**
 * Names the user in the query, in front of the route: `#/post` becomes `&user=staff#/post`. With
 * `page` given, it goes on in the same browser context; otherwise it starts a new phone.
 */
async function openSpace(route: string, host: HostName, page?: Page): Promise<Page> {
  const shown = page ?? (await (await newPhone()).newPage())
  await shown.goto(address('space', route, host).replace('#', '&user=staff#'))
  return shown
}

/** Waits until `address` is the top page. The simulated apps open each page in a new frame. */
async function frontPage(page: Page, address: string): Promise<Frame> {
  // Read again in each round, as frames come and go. If no page lies on top, the last frame is the
  // main frame. `address` is only a part of the URL here and hides the imported function.
  const front = () => page.frames()[page.frames().length - 1]
  await expect.poll(() => front().url()).toContain(address)
  return front()
}

/**
 * Keys go to the focused field, so each field is tapped first. The body keeps the focus, and
 * callers can go on typing there.
 */
async function write(page: Page, title: string, text: string): Promise<void> {
  await page.getByPlaceholder('请输入标题').tap()
  await page.keyboard.type(title)
  await page.locator('.qz-editor-body').tap()
  await page.keyboard.type(text)
}

test.each(['app', 'messenger'] as const)(
  'in the %s, a post is published with its picture, file, section and nickname',
  async (host) => {
    const page = await openSpace('/post', host)
    await write(page, '周末去爬山', '八点东门集合。')
    await page.keyboard.press('Enter')
    await page.keyboard.type('带上水。')
    await page.getByLabel('图片', { exact: true }).tap()
    await page.locator('qz-editor-img').first().waitFor()
    await page.getByLabel('附件', { exact: true }).tap()
    await page.getByText('附件(').waitFor()
    // The button can still be dimmed when the file is already listed.
    await page.locator('.next:not(.dimmed)').waitFor()
    await page.getByText('下一步').tap()

    await page.getByText('职场交流 | 全部').tap()
    // Wait until the sheet has stopped moving.
    await page.locator('.section-sheet:not(.van-popup-slide-bottom-enter-active)').waitFor()
    await page.getByRole('button', { name: '前端' }).tap()
    await page.getByText('技术天地 | 前端').waitFor()
    await page.getByText('林晓舟').tap()
    await page.getByRole('radio', { name: '橘子汽水' }).tap()
    await page.getByRole('button', { name: '发表', exact: true }).tap()

    const post = await frontPage(page, '/index?uuid=')
    for (const text of ['周末去爬山', '八点东门集合。', '橘子汽水', '技术天地', '会议纪要.pdf']) {
      await post.getByText(text).first().waitFor()
    }
    await post.locator('qz-content-img').first().waitFor()
    // `innerText` shows line breaks as they are rendered, so the Enter pressed above has to come
    // out as a single `\n`.
    const text = post.locator('.user-content-container').first()
    expect(await text.innerText()).toContain('八点东门集合。\n带上水。')
  },
  60000,
)

test('a refused post is saved as a draft, which disappears once the post is published', async () => {
  const page = await openSpace('/post', 'messenger')
  await write(page, '第一篇', '敏感词')
  await page.getByText('下一步').tap()
  // Users can't publish before they have seen the author's name, which may load late.
  await page.getByText('林晓舟').waitFor()
  const publish = page.getByRole('button', { name: '发表', exact: true })
  await Promise.all([waitForToast(page, '内容含有敏感词'), publish.tap()])
  await page.getByText('页面已关闭').waitFor()

  // The same page is used again. The list of drafts is now its main frame, and the composer and
  // the post open in frames above it.
  await openSpace('/user?module=draft', 'messenger', page)
  await page.getByText('第一篇').tap()
  const composer = await frontPage(page, '/post?draftsId=')
  // `fill` replaces the whole text, so the refused word is gone at the second attempt.
  await composer.locator('.qz-editor-body', { hasText: '敏感词' }).fill('好词')
  await composer.getByText('下一步').tap()
  await composer.getByText('林晓舟').waitFor()
  await composer.getByRole('button', { name: '发表', exact: true }).tap()
  const post = await frontPage(page, '/index?uuid=')
  await post.getByText('好词').waitFor()

  // Going back from the post must not lead to the composer with the same text.
  await post.evaluate(() => (window as unknown as { __host: { back(): void } }).__host.back())
  // The composer was opened from the list and the post came after it, yet a single step back has
  // to reach the list. The published draft must then vanish from it.
  await frontPage(page, '/user?module=draft')
  await page.getByText('第一篇').waitFor({ state: 'detached' })
}, 60000)

test('the back key asks whether to save a draft, and pressed again only closes the question', async () => {
  const page = await openSpace('/post', 'messenger')
  await write(page, '第二篇', '还没写完')
  const back = () =>
    page.evaluate(() => (window as unknown as { __host: { back(): void } }).__host.back())
  await back()
  await page.getByText('是否保存草稿？').waitFor()
  await back()
  await page.getByText('是否保存草稿？').waitFor({ state: 'detached' })
  // Shows that the second press did not leave the composer or lose its text.
  await page.locator('.qz-editor-body', { hasText: '还没写完' }).waitFor()
})

test('an empty vote subject is kept when the user switches to another app', async () => {
  const page = await openSpace('/post', 'messenger')
  await page.getByRole('tab', { name: '投票' }).tap()
  await write(page, '第三篇', '去哪')
  await page.getByPlaceholder('请输入主题').tap()
  await page.keyboard.type('海边还是山里')
  await page.getByText('添加投票主题').tap()
  await page.evaluate(() => {
    // The page is not really hidden. This own property covers the getter that `document` inherits,
    // and the event makes the page look at it.
    Object.defineProperty(document, 'hidden', { configurable: true, value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  // The second subject is still empty when the page is hidden. If saving had dropped it, there
  // would be no field with index 1 to fill.
  await page.getByPlaceholder('请输入主题').nth(1).fill('几点出发')
  expect(await page.locator('.vote-subject').count()).toBe(2)
})

test.each(['browser', 'messenger', 'app'] as const)(
  'in the %s, an unsent post keeps its text and nickname after a reload',
  async (host) => {
    const page = await openSpace('/post', host)
    await write(page, '第三篇', '还没写完')
    await page.getByText('下一步').tap()
    await page.getByText('林晓舟').tap()
    await page.getByRole('radio', { name: '橘子汽水' }).tap()
    await page.reload()
    await page.locator('.qz-editor-body', { hasText: '还没写完' }).waitFor()
    // The reload happened in the settings but leads back to the text, so this step is needed
    // again.
    await page.getByText('下一步').tap()
    await page.locator('.settings-page').getByText('橘子汽水').waitFor()
    await page.locator('.settings-page .left').tap()
    // The first arrow leads from the settings to the text, and this one out of the composer. The
    // question shows that the restored post still counts as unsaved.
    await page.locator('.editing-page .left').tap()
    await page.getByText('是否保存草稿？').waitFor()
  },
)

test('a post survives a second reload while it is still being restored', async () => {
  const page = await openSpace('/post', 'messenger')
  await write(page, '第三篇', '还没写完')
  // The draft gets an owner only if the user is known by now.
  await page.waitForLoadState('networkidle')
  await page.reload()
  await page.locator('.qz-editor-body', { hasText: '还没写完' }).waitFor()
  // Delays one request for the user by 5 s, which keeps the next reload in its opening state. That
  // request uses up the rule, so the last reload is not delayed.
  const slow = { match: 'users/info', kind: 'wait', ms: 5000, times: 1 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: slow })
  await page.reload()
  await page.locator('.editing-page .opening').waitFor()
  // With these tabs, the user could begin another post, which the restored one would replace.
  expect(await page.locator('.type-tabs').count()).toBe(0)
  await page.reload()
  await page.locator('.qz-editor-body', { hasText: '还没写完' }).waitFor()
})

test('a post written before the login expired is back after signing in again', async () => {
  const page = await openSpace('/post', 'browser')
  // A cookie with the same name and origin replaces the earlier one, so this also switches users.
  const signInAs = (value: string) =>
    page.context().addCookies([{ name: 'sandbox_user', value, url: inject('origin') }])
  await write(page, '第三篇', '还没写完')
  // The draft gets an owner only if the user is known by now.
  await page.waitForLoadState('networkidle')
  await signInAs('guest')
  await page.reload()
  // Shows that the composer is ready for the guest before the user changes again.
  await page.getByRole('tab', { name: '投票' }).waitFor()
  await signInAs('staff')
  // There is no reload here: the event alone has to make the page notice the new user and bring
  // the post back.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await page.locator('.qz-editor-body', { hasText: '还没写完' }).waitFor()
})

test('a post written for a #hashtag# has it in the title, unless the author removes it', async () => {
  const page = await openSpace('/post?type=0&name=新人第一周&resourceId=115', 'browser')
  const title = page.getByPlaceholder('请输入标题')
  await expect.poll(() => title.inputValue()).toBe('#新人第一周#')
  // The URL still contains the hashtag at the reload, so the restored empty title has to win over
  // filling it in again.
  await title.fill('')
  await page.locator('.qz-editor-body').fill('没有话题')
  await page.reload()
  // The title is read only once, so the body must be back before that.
  await page.locator('.qz-editor-body', { hasText: '没有话题' }).waitFor()
  expect(await title.inputValue()).toBe('')
})
