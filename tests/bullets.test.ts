import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { address, newPhone, waitForToast } from './browser'

/**
 * Opens a post with a video. Bullets are comments that fly over the video. Phones with the same
 * `world` use the same sample data, so they see each other's bullets.
 */
async function openVideo(user: string, world = `bullets-${Math.random()}`): Promise<Page> {
  const phone = await newPhone()
  const url = inject('origin')
  await phone.addCookies([
    { name: 'sandbox_world', value: world, url },
    { name: 'sandbox_user', value: user, url },
  ])
  const page = await phone.newPage()
  // Marks the page while its WebSocket is open. Tests wait for it: earlier bullets do not arrive.
  await page.addInitScript(() => {
    window.WebSocket = class extends WebSocket {
      constructor(url: string | URL) {
        super(url)
        const mark = (on: boolean) => document.documentElement.toggleAttribute('data-connected', on)
        this.addEventListener('open', () => mark(true))
        this.addEventListener('close', () => mark(false))
      }
    }
  })
  await page.goto(address('detail', '/index?uuid=1008', 'app'))
  return page
}

/** Waits until the video plays: before that, setting its time has no effect. */
async function playing(page: Page): Promise<void> {
  const time = () =>
    page.evaluate(() => document.querySelector<HTMLVideoElement>('.field-video video')?.currentTime)
  await expect.poll(time).toBeGreaterThan(0)
}

/**
 * Bullets start while the video shows their second, so a busy page could miss them. At this speed a
 * second of the video takes ten.
 */
const SLOW = 0.1

const video = (page: Page, change: { at?: number; play?: boolean; speed?: number }) =>
  page.evaluate(async ({ at, play, speed }) => {
    const element = document.querySelector<HTMLVideoElement>('.field-video video')!
    if (speed) element.playbackRate = speed
    if (play === false) element.pause()
    if (at !== undefined) {
      element.currentTime = at
      // Until then, the bullets of the previous position are still there.
      await new Promise((resolve) => element.addEventListener('seeked', resolve, { once: true }))
    }
    if (play) await element.play()
  }, change)

async function send(page: Page, words: string): Promise<void> {
  await page.locator('#autotest-detail-videobullet-showbullet').tap()
  const field = page.locator('#autotest-detail-videobullet-textarea')
  const hasFocus = () => field.evaluate((element) => element === document.activeElement)
  await expect.poll(hasFocus).toBe(true)
  await field.fill(words)
  // On iPhones this Enter confirms a Chinese word. It must not send the text and close the input.
  await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 })
  expect(await hasFocus()).toBe(true)
  await field.press('Enter')
}

/** Responds to the page's request for bullets. The key "t3" contains those of second 3. */
const giveBullets = (page: Page, barrages: Record<string, object[]>) =>
  page.route('**/video/barrage?*', (route) => {
    const data = { socketUrl: '', barrageTotal: 1, barrages, config: '{}' }
    return route.fulfill({ json: { status: '0', message: 'success', data } })
  })

const bullet = (id: number, content: string) => ({ id, content, isSelf: '0', publishMaskId: '1' })

test('a bullet sent by one phone appears over the video on another, as plain text', async () => {
  const world = `bullets-${Math.random()}`
  const writer = await openVideo('staff', world)
  const watcher = await openVideo('moderator', world)
  await Promise.all([playing(writer), playing(watcher)])
  // Until the earlier bullets have loaded, the page does not follow the time of the video.
  for (const page of [writer, watcher]) await page.getByText('60条弹幕').waitFor()
  await video(writer, { at: 12.2, play: false })
  await video(watcher, { at: 11.9, play: false })
  await watcher.locator('[data-connected]').waitFor({ state: 'attached' })

  const words = '<img src=x onerror=alert(1)>好看'
  await send(writer, words)
  await writer.getByText('61条弹幕').waitFor()
  await watcher.getByText('61条弹幕').waitFor()
  const flying = watcher.locator('.qz-bullet-item', { hasText: words })
  expect(await flying.count()).toBe(0)
  await video(watcher, { play: true, speed: SLOW })
  await flying.waitFor()
}, 60000)

test('a refused bullet stays in the input and can be sent again', async () => {
  const page = await openVideo('staff')
  await page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: { match: 'barrage/send', kind: 'status', message: '内容不合规', times: 1 },
  })
  await playing(page)
  await Promise.all([waitForToast(page, '内容不合规'), send(page, '第二次就好')])
  await page.getByText('60条弹幕').waitFor()
  const field = page.locator('#autotest-detail-videobullet-textarea')
  expect(await field.inputValue()).toBe('第二次就好')

  // After sending, the page ignores taps for half a second, in case of a double tap.
  await page.waitForTimeout(500)
  await send(page, '第二次就好')
  await page.locator('.qz-bullet-item.active', { hasText: '第二次就好' }).waitFor()
  expect(await field.inputValue()).toBe('')
})

test('a saved bullet is reported as successful even if the response does not arrive', async () => {
  const page = await openVideo('staff')
  await playing(page)
  await page.request.post(`${inject('origin')}/sandbox/faults`, {
    data: { match: 'barrage/send', kind: 'lose', times: 1 },
  })
  await Promise.all([waitForToast(page, '发送成功'), send(page, '只发一次')])
})

test('a bullet is sent with the default nickname, or not at all if the nicknames fail to load', async () => {
  const page = await openVideo('staff')
  const sent: string[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('barrage/send')) sent.push(request.postDataJSON().maskId)
  })
  const giveNames = (answer: object) =>
    page.route('**/comments/masks', (route) => route.fulfill({ json: answer }))
  await giveNames({ status: '500' })
  // The page may have loaded the nicknames already.
  await page.reload()
  await playing(page)
  await Promise.all([waitForToast(page, '发送失败'), send(page, '匿名')])

  const masks = [{ maskId: '2001' }, { maskId: '4001', isDefault: 1 }]
  const data = masks.map((mask) => ({ ...mask, maskType: 'NICKNAME' }))
  await giveNames({ status: '0', message: 'success', data })
  await page.waitForTimeout(500)
  await send(page, '匿名')
  await expect.poll(() => sent).toEqual(['4001'])
})

test('of hundreds of bullets only those that fit are shown, without overlaps', async () => {
  const page = await openVideo('staff')
  const crowd = (second: number) =>
    Array.from({ length: 200 }, (_, i) => bullet(i, '好'.repeat(1 + ((i * 7 + second) % 15))))
  const seconds = Array.from({ length: 26 }, (_, second) => [`t${second}`, crowd(second)])
  await giveBullets(page, Object.fromEntries(seconds))
  await page.reload()
  await playing(page)

  const countBullets = () =>
    page.evaluate(() => {
      const layer = document.querySelector('.qz-bullet')!.getBoundingClientRect()
      const boxes = Array.from(document.querySelectorAll('.qz-bullet-item'), (item) =>
        item.getBoundingClientRect(),
      ).filter(({ left, right }) => right > layer.left && left < layer.right)
      const touches = boxes.flatMap((a, i) =>
        boxes
          .slice(i + 1)
          .filter(
            (b) => a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom,
          ),
      )
      const outside = boxes.filter(({ top, bottom }) => top < layer.top || bottom > layer.bottom)
      return { count: boxes.length, touches: touches.length, outside: outside.length }
    })
  await expect.poll(async () => (await countBullets()).count).toBeGreaterThan(6)
  for (let i = 0; i < 20; i++) {
    expect(await countBullets()).toMatchObject({ touches: 0, outside: 0 })
    await page.waitForTimeout(100)
  }
})

test('seeking in the video removes the visible bullets, and no bullet appears twice', async () => {
  const page = await openVideo('staff')
  await giveBullets(page, { t3: [bullet(1, '第三秒')], t20: [bullet(2, '第二十秒')] })
  await page.reload()
  await playing(page)
  await video(page, { at: 3.1, speed: SLOW })
  await page.getByText('第三秒').waitFor()
  await video(page, { at: 20.1 })
  await page.getByText('第二十秒').waitFor()
  expect(await page.getByText('第三秒').count()).toBe(0)
  await video(page, { at: 20.3 })
  await page.getByText('第二十秒').waitFor()
  await page.waitForTimeout(700)
  expect(await page.getByText('第二十秒').count()).toBe(1)
})

test("a tap on another user's bullet pauses the video and offers to report it", async () => {
  const page = await openVideo('staff')
  // A long text, so that the moving bullet is still at this place if a busy machine delays the tap.
  await giveBullets(page, { t1: [bullet(77, '广告'.repeat(30))] })
  await page.reload()
  await playing(page)
  await video(page, { at: 1.1, speed: SLOW })
  const ad = page.locator('.qz-bullet-item')
  const place = async () => (await ad.boundingBox())!
  await expect.poll(async () => (await place()).x).toBeLessThan(300)
  // Not with `ad.tap()`, which waits until an element stops moving.
  const { x, y } = await place()
  await page.touchscreen.tap(Math.max(x, 0) + 10, y + 8)
  await page.getByText('举报').tap()
  await expect
    .poll(() => page.frames().map((frame) => frame.url()))
    .toContainEqual(expect.stringMatching(/reportPage.*bulletId=77/))
  expect(await page.evaluate(() => document.querySelector('video')?.paused)).toBe(true)
})

test('leaving the video closes its WebSocket', async () => {
  const page = await openVideo('staff')
  const connected = page.locator('[data-connected]')
  await connected.waitFor({ state: 'attached' })
  await page.evaluate(() => {
    window.location.hash = '#/index?uuid=1001'
  })
  await connected.waitFor({ state: 'detached' })
})
