/*
 * Covers attached documents, the picture gallery inside the PC site, pictures above a short video
 * and the row of related videos. Besides what is on screen, the tests check what a page reports to
 * its surroundings: the calls logged on window in the app, and the list of messages on the PC
 * site.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { newPhone, openPage } from './browser'
import { fingersOn, tapLikeOnIPhone } from './fingers'

/**
 * Packs the data as JSON, then base64, then URI encoding. The file name is encoded beforehand, so
 * the base64 contains only ASCII; the outer encoding protects the +, / and = that base64 can
 * contain.
 */
const attachment = (attachId: string, watermark = 0) => {
  const text = JSON.stringify({
    attachId,
    attachName: encodeURIComponent('时刻表.pdf'),
    watermark,
  })
  return `/attachPreview?attach=${encodeURIComponent(Buffer.from(text).toString('base64'))}`
}

test('an attached document opens in the office viewer', async () => {
  const page = await openPage('detail', attachment('78010011'), 'app')
  await page.getByText('时刻表.pdf', { exact: true }).waitFor()
  const sheet = page.frameLocator('.attach-preview-iframe iframe')
  await sheet.getByRole('heading', { name: '园区班车时刻表.pdf' }).waitFor()
})

test('a document shows a watermark only if its post has one', async () => {
  const page = await openPage('detail', attachment('78010011'), 'app')
  await page.locator('.watermark').waitFor()
  // Changing only the hash does not reload the document, so the running page itself has to notice
  // the new attachment data and remove the watermark.
  await page.evaluate((route) => window.location.replace(`#${route}`), attachment('78010011', 2))
  await page.locator('.watermark').waitFor({ state: 'detached' })
})

test('a document that fails to load can be retried', async () => {
  const page = await (await newPhone()).newPage()
  let requests = 0
  await page.route(/attachments\/preview/, (route) =>
    ++requests > 1
      ? route.continue()
      : route.fulfill({ json: { status: '55060', message: '稍后再试', data: null } }),
  )
  await page.goto(`${inject('origin')}/h5/detail/pexa.html?host=app#${attachment('78010011')}`)
  await page.getByText('稍后再试').waitFor()
  await page.getByText('点击重试').tap()
  await page.locator('.attach-preview-iframe iframe').waitFor()
})

test("the PC site shows a picture of the gallery and receives the page's messages", async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(`${inject('origin')}/next/detail/#/imageDetail?uuid=1019`)
  const frame = page.frameLocator('iframe')
  const like = frame.locator('.button-bar button').first()
  await frame.getByText('清晨六点半').waitFor()
  const likes = Number(await like.innerText())

  await like.click()
  await expect.poll(async () => Number(await like.innerText())).toBe(likes + 1)
  const messages = () => page.locator('#messages b').allTextContents()
  // Compares the complete list in the order shown, so an extra or repeated message fails too.
  await expect.poll(messages).toEqual(['forbidden', 'data', 'forbidden', 'ready'])
  await frame.getByText('下载原图').click()
  await expect.poll(messages).toContain('download')
})

/**
 * Reduces the log to the values of one flag, in order. Searching the serialized arguments finds it
 * at any depth, even inside a nested JSON string, since \W+ also skips escaped quotes. Calls
 * without the flag add nothing.
 */
const notices = (page: Page) =>
  page.evaluate(() => {
    const { __hostCalls: calls } = window as unknown as { __hostCalls: { args: unknown }[] }
    const texts = calls.map(({ args }) => JSON.stringify(args))
    return texts.flatMap((text) => /isPreviewImage\W+(true|false)/.exec(text)?.[1] ?? [])
  })

test('the app is notified when a picture covers its short video, and when it closes', async () => {
  const page = await openPage('detail', '/shortVideo?uuid=1004', 'app')
  await page.locator('.comment-list .qz-content-image').first().tap()
  await page.locator('.img-swiper-fullscreen.visible').waitFor()
  expect(await notices(page)).toEqual(['true'])
  await page.locator('#autotest-detail-preview-close').tap()
  await expect.poll(() => notices(page)).toEqual(['true', 'false'])
})

test('the row of related videos scrolls by touch, and a tap opens the post of a video', async () => {
  const page = await openPage('detail', '/index?uuid=1008', 'app')
  const strip = page.locator('.mock-row-scroll')
  // Counts from 1, so video(5) is the element with index 4.
  const video = (number: number) => strip.locator('.video-album').nth(number - 1)
  // Waits until the strip has unfolded and stopped moving.
  await strip.tap({ trial: true })
  const { drag } = await fingersOn(page)
  const { y = 0 } = (await strip.boundingBox()) ?? {}
  const { x: before = 0 } = (await video(5).boundingBox()) ?? {}
  await drag([[300, y + 20]], [[100, y + 22]])
  const { x: after = 0 } = (await video(5).boundingBox()) ?? {}
  // The finger moves 200 pixels to the left. Asking for more than 150 leaves room for the distance
  // a browser uses up before it starts scrolling.
  expect(before - after).toBeGreaterThan(150)

  // Read before the tap, because the strip may be drawn anew with the opened post.
  const title = await video(5).locator('.name').innerText()
  await tapLikeOnIPhone(video(5))
  await page.locator('#autotest-detail-mainbuild').getByText(title).first().waitFor()
  await expect.poll(() => strip.locator('.video-album-active .name').innerText()).toBe(title)
})
