import type { FrameLocator, Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, type HostName, newPhone } from './browser'
import { fingersOn } from './fingers'

async function openPost(uuid: string, host: HostName, user: 'staff' | 'moderator'): Promise<Page> {
  const page = await (await newPhone()).newPage()
  page.setDefaultTimeout(20000)
  const who = `&user=${user}&admin=${Number(user === 'moderator')}`
  await page.goto(address('detail', `/index?uuid=${uuid}`, host).replace('#', `${who}#`))
  return page
}

/** Hosts lay an opened page over its opener; a browser shows it instead. */
const opened = (page: Page, host: HostName): FrameLocator | Page =>
  host === 'browser' ? page : page.frameLocator('iframe[data-host-page]').last()

const commentText = (page: Page, number: number) =>
  page.locator(`#autotest-detail-comment-${number} .user-content`).first()

async function chooseCommentAction(page: Page, comment: Locator, name: string): Promise<void> {
  const entry = page.locator(`#autotest-detail-comment-${name}`)
  await comment.scrollIntoViewIfNeeded()
  const box = await comment.boundingBox()
  const fingers = await fingersOn(page)
  await fingers.press((box?.x ?? 0) + 8, (box?.y ?? 0) + 8)
  await entry.waitFor()
  await fingers.lift()
  await entry.tap()
}

test.each([
  'browser',
  'messenger',
  'app',
] as const)('a reader reports a comment, in own words, and is thanked: %s', async (host) => {
  const page = await openPost('1036', host, 'staff')
  await chooseCommentAction(page, commentText(page, 2), 'report')
  const form = opened(page, host)
  const submit = form.locator('#autotest-detail-report-submit')
  await form.getByText('其他').tap()
  await submit.tap()
  await form.getByText('原因不能为空').waitFor()
  await form.getByPlaceholder('请输入举报原因').fill('同样的话发了很多遍')
  await submit.tap()
  await page.getByText('感谢您的反馈').waitFor()
  await expect.poll(() => commentText(page, 2).isVisible()).toBe(true)
}, 60000)
