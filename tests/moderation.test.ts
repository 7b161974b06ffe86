/*
 * Plays through the forms with which users and moderators report, delete, recommend or review
 * posts, comments and pictures. A test opens a page as staff or moderator, reaches a form by a
 * menu or by its own address, and follows the messages on the screen and the requests that the
 * page sends. With `waitForToast`, the wait starts before the tap that causes the message, so that
 * a short one is not missed. Some tests first order a fault from the sandbox and expect the page
 * to cope with it.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import {
  address,
  type HostName,
  holdResponses,
  newPhone,
  opened,
  waitForToast,
  waitUntilStable,
} from './browser'
import { fingersOn } from './fingers'

/**
 * The user goes into the query, ahead of the hash, where the route starts: staff give
 * `&user=staff&admin=0#`, moderators `&user=moderator&admin=1#`. The text begins with `&`, so
 * `address` must already have put a query there. A string pattern replaces just the first `#`,
 * which leaves the route as it is.
 */
async function open(route: string, host: HostName, user: 'staff' | 'moderator'): Promise<Page> {
  const page = await (await newPhone()).newPage()
  const who = `&user=${user}&admin=${Number(user === 'moderator')}`
  await page.goto(address('detail', route, host).replace('#', `${who}#`))
  return page
}

const commentText = (page: Page, number: number) =>
  page.locator(`#autotest-detail-comment-${number} .user-content`).first()

/**
 * Holds a finger on the comment until its menu shows the entry, then lifts it and taps the entry
 * until the menu is gone. The name is the last part of the entry's id, such as `report` or
 * `delete`.
 */
async function chooseCommentAction(page: Page, comment: Locator, name: string): Promise<void> {
  const entry = page.locator(`#autotest-detail-comment-${name}`)
  const fingers = await fingersOn(page)
  // The summary of the post appears late, and moves the comments.
  await page.locator('.main-build .ai-summray').waitFor()
  await comment.scrollIntoViewIfNeeded()
  // The press below goes to fixed coordinates and does not follow the comment, so a measure taken
  // while it still moves would hit something else.
  await waitUntilStable(async () => (await comment.boundingBox())?.y)
  const box = await comment.boundingBox()
  // Eight pixels inside the top left corner: a comment at x 16 and y 300 is pressed at 24, 308.
  await fingers.press((box?.x ?? 0) + 8, (box?.y ?? 0) + 8)
  // The finger stays down until the entry shows, so the test needs no guess at how long a long
  // press takes.
  await entry.waitFor()
  await fingers.lift()
  // The page ignores taps for half a second after a long press.
  await expect
    .poll(async () => {
      // The menu may close during the tap.
      if (await entry.isVisible()) await entry.tap({ timeout: 500 }).catch(() => {})
      return entry.isVisible()
    })
    .toBe(false)
}

async function choosePostAction(page: Page, name: string): Promise<void> {
  await page.locator('#autotest-detail-navbar-operation').tap()
  await page.locator(`#autotest-detail-operation-${name}`).tap()
}

test.each(['browser', 'messenger', 'app'] as const)(
  'in the %s, a user reports a comment with a reason in their own words',
  async (host) => {
    const page = await open('/index?uuid=1036', host, 'staff')
    await chooseCommentAction(page, commentText(page, 2), 'report')
    const form = opened(page, host)
    const submit = form.locator('#autotest-detail-report-submit')
    await form.getByText('其他').tap()
    await Promise.all([waitForToast(page, '原因不能为空'), submit.tap()])
    await form.getByPlaceholder('请输入举报原因').fill(`同样的话发了很多遍 ${host}`)
    await Promise.all([waitForToast(page, '感谢您的反馈'), submit.tap()])
    expect(await commentText(page, 2).isVisible()).toBe(true)
  },
  60000,
)

test('a refused report can be sent again, and a double tap sends it only once', async () => {
  const page = await open('/reportPage?uuid=1036', 'messenger', 'staff')
  const sent: unknown[] = []
  page.on('request', (request) => {
    if (request.url().includes('post/denounce')) sent.push(request.postDataJSON())
  })
  const match = 'post/denounce'
  const fault = { match, kind: 'status', status: '55070', message: '服务繁忙', times: 1 }
  // The leading slash keeps only the origin of the page's address. Requests made through the page
  // share its cookies.
  await page.request.post(new URL('/sandbox/faults', page.url()).href, { data: fault })
  const submit = page.locator('#autotest-detail-report-submit')
  await page.getByText('人身攻击').tap()
  await submit.tap()
  await expect.poll(() => sent.length).toBe(1)
  // The clicks below come from a script, which does not wait, and a click on a disabled button
  // would do nothing.
  await expect.poll(() => submit.isEnabled()).toBe(true)

  // Both clicks happen within one script run, so no response can be handled between them. Two taps
  // from the test would leave the page time to react.
  await submit.evaluate((button: HTMLButtonElement) => {
    button.click()
    button.click()
  })
  await page.getByText('页面已关闭').waitFor()
  const report = { optionId: '2', reason: null, postId: '1036' }
  // One entry is the refused attempt and the other the double tap; a third would mean that the
  // second click was sent too.
  expect(sent).toEqual([report, report])
}, 60000)

test('a late response for an earlier form does not remove the loading sign of the next page', async () => {
  const page = await open('/applyDelPage?uuid=1036', 'browser', 'moderator')
  await page.locator('#autotest-detail-applydelete-submit').waitFor()
  // Only the hash changes, so the document and its open requests live on. A full load would drop
  // the late response that this test is about.
  const follow = (route: string) => page.goto(page.url().replace(/#.*/, `#${route}`))
  const sign = page.locator('.loading-page')
  const sendReportReasons = await holdResponses(page, 'denounces/options')
  const sendDeleteReasons = await holdResponses(page, 'delete/reason')
  await follow('/reportPage?uuid=1036')
  await sign.waitFor()
  await follow('/deletePage?uuid=1036')
  await page.locator('#autotest-detail-delete-submit').waitFor()
  // Now the answer for the form already left arrives, while the present one still waits for its
  // own.
  await sendReportReasons()
  expect(await sign.isVisible()).toBe(true)
  await sendDeleteReasons()
  await sign.waitFor({ state: 'detached' })
}, 60000)

test('an author applies for the deletion of a post', async () => {
  const page = await open('/index?uuid=1030', 'messenger', 'staff')
  await choosePostAction(page, 'applydelete')
  const form = opened(page, 'messenger')
  await form.getByPlaceholder('请输入').fill('写错了日期')
  const submit = form.locator('#autotest-detail-applydelete-submit')
  await Promise.all([waitForToast(page, '您的申请已提交成功'), submit.tap()])
}, 60000)

test('a moderator deletes a comment with a reason, which fills in the message and scores', async () => {
  const page = await open('/index?uuid=1036', 'app', 'moderator')
  const comment = commentText(page, 3)
  const words = await comment.innerText()
  await chooseCommentAction(page, comment, 'delete')
  const form = opened(page, 'app')
  const submit = form.locator('#autotest-detail-delete-submit')
  await submit.tap()
  // Not with `waitForToast`, as a label of the form contains the same text.
  const hasWarned = () =>
    page.evaluate(() => {
      const { __hostCalls: calls } = window as unknown as { __hostCalls: object[] }
      return calls.some((call) => JSON.stringify(call).includes('"message":"请选择删除原因"'))
    })
  await expect.poll(hasWarned).toBe(true)
  await form.getByText('人身攻击').tap()
  const notice = form.locator('#autotest-detail-delete-notifymessage')
  await expect.poll(() => notice.inputValue()).toContain('人身攻击')
  const request = page.waitForRequest((one) => /comments\/\d+\/delete/.test(one.url()))
  await Promise.all([waitForToast(page, '操作成功'), submit.tap()])
  // The test typed none of these numbers: they come with the chosen reason. Further fields in the
  // request are allowed.
  expect((await request).postDataJSON()).toMatchObject({
    reasonIdList: ['2'],
    negativeScore: 10,
    friendlyScore: 5,
    subFriendlyScore: 1,
    isSendMessage: 1,
  })
  await page.getByText(words, { exact: true }).waitFor({ state: 'detached' })
}, 60000)

test('a moderator recommends a post with one of its pictures', async () => {
  const page = await open('/index?uuid=1034', 'app', 'moderator')
  await choosePostAction(page, 'recommend')
  const form = opened(page, 'app')
  const submit = form.locator('#autotest-detail-recommend-submit')
  await Promise.all([waitForToast(page, '请添加配图'), submit.tap()])
  await form.locator('#autotest-detail-recommend-addimg').tap()
  await form.getByText('选择已有图片').tap()
  const picture = opened(page, 'app').locator('.tile').first()
  await Promise.all([waitForToast(page, '上传成功'), picture.tap()])
  // Ordered just before the last tap: the success message must appear although one response gets
  // lost.
  const lost = { match: 'channels/recommend', kind: 'lose', times: 1 }
  await page.request.post(new URL('/sandbox/faults', page.url()).href, { data: lost })
  const request = page.waitForRequest((one) => one.url().endsWith('channels/recommend'))
  await Promise.all([waitForToast(page, '操作成功'), submit.tap()])
  const { imageIds, resourceId, imageMode } = (await request).postDataJSON()
  expect([imageIds.length, resourceId, imageMode]).toEqual([1, '1034', 2])
}, 60000)

test('a moderator reviews a picture directly in the post', async () => {
  const page = await open('/index?uuid=1034', 'app', 'moderator')
  const picture = page.locator('.qz-content-image').first()
  await picture.waitFor()
  // Deletion has to be last, as the picture is gone after it. The question about approval ends in
  // an ASCII question mark, the other two in a full-width one, and the lookup needs the right
  // character.
  for (const [action, question] of [
    ['transfer', '确认转审核吗？'],
    ['approve', '确认审核通过吗?'],
    ['delete', '确认删除图片吗？'],
  ]) {
    await page.locator(`#autotest-detail-review-image-${action}-1`).tap()
    await page.getByRole('dialog').getByText(question).waitFor()
    await page.getByRole('button', { name: '确定' }).tap()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  await picture.waitFor({ state: 'detached' })
}, 60000)

test('a post keeps its scroll position after a reload of the report form and going back', async () => {
  const page = await open('/index?uuid=1004', 'browser', 'staff')
  const comment = commentText(page, 9)
  const top = async () => Math.round((await comment.boundingBox())?.y ?? 0)
  // The summaries of the post and its comments appear late, and move the comment.
  await page.locator('.main-build .ai-summray').waitFor()
  await page.locator('.ai-summray.comment .text').waitFor({ state: 'attached' })
  await comment.scrollIntoViewIfNeeded()
  const before = await waitUntilStable(top)
  await chooseCommentAction(page, comment, 'report')
  await page.locator('#autotest-detail-report-submit').waitFor()
  await page.reload()
  await page.locator('#autotest-detail-report-submit').waitFor()
  await page.goBack()
  await comment.waitFor()
  // Less than three pixels of difference pass: from 412, a return to 414 is fine and 415 is not.
  await expect.poll(async () => Math.abs((await waitUntilStable(top)) - before)).toBeLessThan(3)
}, 60000)

test('the form for deleting several items shows the progress and closes at the end', async () => {
  const page = await (await newPhone()).newPage()
  const route = '/admindelete?backId=qz_app_pre_callback_id_0'
  await page.goto(address('admin', route, 'app').replace('#', '&user=moderator&admin=1#'))
  const preset = {
    selected: ['1', '2', '3'],
    apiName: 'themeRejected',
    showBottomBox: true,
    userViewStatus: '0',
    taskTipsText: '删除主题数',
  }
  // The host's storage is reached through the window of an open page, so the first visit just
  // serves to fill it, and the reload lets the form read the selection.
  await page.evaluate((text) => {
    const { __host: host } = window as unknown as {
      __host: { storage: { set(key: string, text: string): void } }
    }
    host.storage.set('qz_app_common_nextpage_data', text)
  }, JSON.stringify(preset))
  await page.reload()
  await page.getByText('您选择了3条记录').waitFor()
  await page.getByRole('button', { name: '人身攻击' }).tap()
  const submit = page.locator('#autotest-admin-delete-reason-submit')
  await Promise.all([waitForToast(page, '删除主题数：3 / 3'), submit.tap()])
  await page.getByText('页面已关闭').waitFor()
}, 60000)
