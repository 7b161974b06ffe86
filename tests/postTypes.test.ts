/*
 * Drives the post composer in a phone browser, from the choice of a post type to the finished
 * post. Most tests take the same path: `openComposer` opens a tab, `write` fills the fields,
 * `publish` sends the post, and `readPost` returns the frame that shows it. The checks after
 * publishing use that frame instead of the page, because the post may open in a frame of its own.
 * Faults from `failOnce` must be planted before the upload that they are meant to hit.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { address, type HostName, newPhone, waitForToast, waitUntilStable } from './browser'
import { fingersOn } from './fingers'

async function openComposer(host: HostName, tab: string): Promise<Page> {
  const page = await (await newPhone()).newPage()
  // `replace` changes just the first `#`, so the user lands in the query in front of the route and
  // not inside the route.
  await page.goto(address('space', '/post', host).replace('#', '&user=staff#'))
  await page.getByRole('tab', { name: tab }).tap()
  return page
}

/**
 * Makes one matching request fail. The fault is then used up, so a retry in the same test gets
 * through.
 */
const failOnce = (page: Page, match: string) =>
  page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: [{ match, kind: 'http500', times: 1 }],
  })

/**
 * `fill` alone does not check whether something covers the field. The tap before it does, so a
 * field that a finger can't reach fails the test.
 */
async function write(page: Page | Frame, placeholder: string, text: string): Promise<void> {
  await page.getByPlaceholder(placeholder).tap()
  await page.getByPlaceholder(placeholder).fill(text)
}

/** Waits until this page is on top. The messenger and the app stack pages as frames. */
async function frontPage(page: Page, address: string): Promise<Frame> {
  // Reads the list of frames again on each call, because opening a page adds a frame while
  // `expect.poll` is waiting. If there is a single frame, it is the page's main frame.
  const front = () => page.frames()[page.frames().length - 1]
  await expect.poll(() => front().url()).toContain(address)
  return front()
}

/**
 * Each text may occur more than once in the post. `first()` keeps Playwright from rejecting such a
 * locator as ambiguous.
 */
async function readPost(page: Page, texts: string[]): Promise<Frame> {
  const post = await frontPage(page, '/index?uuid=')
  for (const text of texts) await post.getByText(text).first().waitFor()
  return post
}

/**
 * A tap through this selector waits until the button is no longer dimmed. Tests that tap too early
 * on purpose use the bare id instead.
 */
const next = '#autotest-post-next:not(.dimmed)'

/** Waits for the author's name first: users can't publish before they have seen it. */
async function publish(page: Page): Promise<void> {
  await page.getByText('林晓舟').waitFor()
  await page.getByRole('button', { name: '发表', exact: true }).tap()
}

test('a vote is published with a picture, multiple choice and a custom end time', async () => {
  const page = await openComposer('messenger', '投票')
  await write(page, '请输入标题', '年会去哪里')
  await write(page, '请输入主题', '地点')
  await page.getByText('添加选项').tap()
  const options = page.getByPlaceholder('选项（必填')
  // `entries()` yields 0 海边, 1 山里, 2 海边. The third option repeats the first, which has to be
  // refused below. It also needs a third field, hence the tap on 添加选项.
  for (const [place, text] of ['海边', '山里', '海边'].entries()) {
    await options.nth(place).fill(text)
  }
  const button = page.locator('#autotest-post-next')
  // The wait for the message starts together with the tap. Started after it, the wait could miss a
  // message that is shown only briefly.
  await Promise.all([waitForToast(page, '投票选项不能重复'), button.tap()])
  await options.nth(2).fill('城里')
  await page.getByText('投票设置').tap()
  await page.getByText('多选').tap()

  await page.getByText('截止时间').tap()
  await page.getByText('自定义').tap()
  const confirm = page.getByRole('button', { name: '确定' })
  // Confirms the custom end time before one is chosen. The sheet has to stay open and ask for a
  // time.
  await confirm.tap()
  await page.getByText('请选择时间').first().waitFor()
  await page.getByText('结束时间', { exact: true }).tap()
  // `attached` is enough here: the year only has to exist in the wheel, not to be turned into
  // view.
  await page.getByText('2100年').waitFor({ state: 'attached' })
  // Two sheets are open, each with a button 确定. The last one belongs to the time picker on top,
  // the first one to the settings below it, so the picker has to be gone before the first is
  // tapped.
  await confirm.last().tap()
  await page.getByText('设置结束时间').waitFor({ state: 'hidden' })
  await confirm.first().tap()
  await page.getByText(/\d 23:59结束/).waitFor()

  await page.locator('.qz-editor-body').tap()
  await page.getByLabel('图片', { exact: true }).tap()
  await page.locator('qz-editor-img').first().waitFor()
  await page.locator(next).tap()
  const { clock } = page
  // Moves the page's clock beyond the chosen end time, so publishing must now be refused. Timers
  // keep running under `setFixedTime`, so the page still works normally.
  await clock.setFixedTime('2101-01-01')
  await Promise.all([waitForToast(page, '无法选择早于当前的时间'), publish(page)])
  // Back to the present, or the second attempt would be refused as well. The refusal must have
  // kept the post, since nothing is typed again.
  await clock.setFixedTime(new Date())
  await page.locator(next).tap()
  await publish(page)
  const post = await readPost(page, ['年会去哪里', '地点', '城里', ':59'])
  // The vote has three options, of which a reader may pick at most two.
  await post.getByText(/最多可以选2项/).waitFor()
  await post.locator('qz-content-img').first().waitFor()
}, 60000)

test('confirming a date while its wheel still turns selects the value at which it stops', async () => {
  const page = await openComposer('messenger', '投票')
  await page.getByText('投票设置').tap()
  await page.getByText('截止时间').tap()
  await page.getByText('自定义').tap()
  await page.getByText('结束时间', { exact: true }).tap()
  // Wait until the sheet has stopped moving.
  const sheet = page.locator('.bottom-sheet:not(.van-popup-slide-bottom-enter-active)')
  await sheet.getByText('设置结束时间').waitFor()
  const years = page.locator('.van-picker-column').first()
  const top = await waitUntilStable(async () => (await years.boundingBox())?.y)
  // Moves the finger up by 100 pixels, from 200 to 100 below the top of the column, which turns
  // the wheel to later years.
  await (await fingersOn(page)).drag([[60, top + 200]], [[60, top + 100]])
  // There must be no wait before this tap: the wheel has to be still turning when the date is
  // confirmed.
  await page.getByRole('button', { name: '确定' }).last().tap()
  await page.getByText('设置结束时间').waitFor({ state: 'hidden' })
  // For a text such as `2031-05-01 23:59`, `slice(0, 4)` gives 2031, which has to be later than
  // the current year. An unturned wheel would fail this.
  const end = await page.getByText(/^\d{4}-.* 23:59$/).innerText()
  expect(Number(end.slice(0, 4))).toBeGreaterThan(new Date().getFullYear())
})

test('the title ignores taps until the video field above it has loaded and moved it', async () => {
  const page = await (await newPhone()).newPage()
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  // Holds back the script of the video field until `letGo` is called, so the page stays in the
  // state before the title moves.
  await page.route(/VideoField/, async (route) => {
    await held
    await route.continue()
  })
  await page.goto(address('space', '/post', 'app').replace('#', '&user=staff#'))
  await page.getByRole('tab', { name: '视频' }).tap()
  const title = page.getByPlaceholder('请输入标题')
  // The tap has to fail within a second while the script is held. The same tap succeeds after
  // `letGo`, which shows that the field was blocked just for that time.
  await expect(title.tap({ timeout: 1000 })).rejects.toThrow()
  letGo()
  await title.tap()
})

test('a failed video upload can be retried, and the post is published with the video', async () => {
  const page = await openComposer('app', '视频')
  await failOnce(page, '/attachments/video/upload')
  await write(page, '请输入标题', '水面上的光')
  await page.locator('.qz-editor-body').tap()
  // The markup is typed as plain text. The published post must show the characters `<b>`
  // themselves, as `readPost` checks below.
  await page.keyboard.type('早上拍的 <b>一分钟</b>')
  await page.getByText('点击上传视频').tap()
  await page.getByText('上传失败').waitFor()
  const message = waitForToast(page, '视频上传失败，请点击重试或者删除后重新上传')
  await Promise.all([message, page.locator('#autotest-post-next').tap()])
  await page.getByRole('button', { name: '点击重试' }).tap()
  await page.getByText('更换封面').tap()
  await page.getByAltText('封面').waitFor()
  await page.locator(next).tap()
  await publish(page)
  const post = await readPost(page, ['水面上的光', '早上拍的 <b>一分钟</b>'])
  await post.locator('.video-view-container').waitFor()
}, 60000)

test('for a section that accepts only classified ads, the composer opens with their templates', async () => {
  const page = await (await newPhone()).newPage()
  // No tab is tapped here: the templates have to appear by themselves.
  await page.goto(address('space', '/post?id=106', 'app').replace('#', '&user=staff#'))
  await page.getByText('转让').waitFor()
})

test('a second-hand offer keeps all its fields as a draft and can then be published', async () => {
  const page = await openComposer('app', '更多模板')
  await failOnce(page, '/images/')
  await page.getByText('转让').tap()
  await write(page, '请输入标题', '九成新的书桌')
  await page.getByLabel('添加图片').tap()
  await page.getByText('点击重试').tap()
  // `first()` is looked up again each time, so this ends when no picture has a veil any more, not
  // just the one that was retried.
  await page.locator('.picture-field .veil').first().waitFor({ state: 'detached' })
  await write(page, '请输入价格', '300 元')
  await page.getByText('新旧程度').tap()
  await page.getByText('八成新').tap()
  await page.getByText('请选择城市').tap()
  await page.getByText('成都').tap()
  await write(page, '街道', '湖畔新城 3 栋')
  await write(page, '请输入详细说明', '自提')

  const pictures = page.locator('.picture-field .thumbnail')
  const sources = () => pictures.evaluateAll((all) => all.map((one) => one.getAttribute('src')))
  const [first, second, third] = await sources()
  const fingers = await fingersOn(page)
  const [from, to] = [await pictures.first().boundingBox(), await pictures.nth(2).boundingBox()]
  if (!from || !to) throw new Error('no pictures')
  const start: [number, number] = [from.x + 36, from.y + 36]
  // The finger stays down until the page shows the copy of the picture that follows it. Moving
  // earlier could count as scrolling.
  await fingers.press(...start)
  await page.locator('.post-pic-drag-clone').waitFor()
  // Ends 20 pixels inside the left edge of the third picture, at the same height. The first
  // picture is then dropped before the third and not behind it: 1, 2, 3 becomes 2, 1, 3.
  await fingers.slide([start], [[to.x + 20, start[1]]])
  await fingers.lift()
  await expect.poll(sources).toEqual([second, first, third])

  await page.locator('.editing-page .item.left').tap()
  await page.getByRole('button', { name: '保存草稿' }).tap()
  await page.getByText('页面已关闭').waitFor()
  // Opens the draft from the user's list, so the fields checked below come from the saved draft
  // and not from the composer that was closed.
  await page.goto(address('space', '/user?module=draft', 'app'))
  await page.getByText('九成新的书桌').tap()
  const composer = await frontPage(page, '/post?draftsId=')
  await composer.locator(next).tap()
  const post = await readPost(page, [
    '九成新的书桌',
    '300 元',
    '八成新',
    '成都, 湖畔新城 3 栋',
    '自提',
  ])
  // The counter shows that all three pictures survived the draft, including the one whose upload
  // failed at first.
  await post.getByText('1/3').waitFor()
}, 60000)
