/*
 * Opens pictures in the full-screen viewer and handles them with simulated fingers, then checks
 * the counter, the size of the picture, the lock on swiping back and the page behind.
 * `openPicture` starts from a post and `openSamples` from the gallery; both return only when the
 * viewer is marked as visible. After each swipe, `turnedTo` has to be awaited before the next
 * gesture, which would otherwise meet a track that is still moving.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { holdResponses, newPhone, openPage, waitForToast, waitUntilStable } from './browser'
import { fingersOn, tapLikeOnIPhone } from './fingers'

const viewer = (page: Page) => page.locator('.img-swiper-fullscreen')
const counter = (page: Page) => viewer(page).locator('.counter, .title-text').first().textContent()
/**
 * The new count alone does not show that the movement is over, so this also waits until the track
 * stays in one place.
 */
async function turnedTo(page: Page, count: string): Promise<void> {
  await expect.poll(() => counter(page)).toBe(count)
  await waitUntilStable(() =>
    viewer(page)
      .locator('.track')
      .evaluate((track) => track.getBoundingClientRect().x),
  )
}
const scaleOf = (page: Page, picture: number) =>
  page.locator(`#autotest-detail-swiper-${picture}`).evaluate((element) => {
    // The measured rectangle includes CSS transforms and `offsetWidth` does not, so their ratio is
    // the zoom: 800 / 400 gives 2. It is rounded to one decimal.
    const { width } = element.getBoundingClientRect()
    return Math.round((width / (element as HTMLElement).offsetWidth) * 10) / 10
  })

/** Post 1019 has six pictures, alternately of 1200 × 800 and 1200 × 1600 pixels. */
async function openPicture(number: number, post = '1019'): Promise<Page> {
  const page = await openPage('detail', `/index?uuid=${post}`, 'app')
  // `number` counts from 1 like the viewer, but `nth` counts from 0.
  await page
    .locator('.qz-content-image')
    .nth(number - 1)
    .tap()
  await viewer(page).and(page.locator('.visible')).waitFor()
  return page
}

/**
 * The last call that mentions either state decides. If the host has had no such call, swiping back
 * counts as free.
 */
const swipeBack = (page: Page) =>
  page.evaluate(() => {
    const { __hostCalls: calls } = window as unknown as { __hostCalls: { args: unknown }[] }
    const locks = calls
      .map(({ args }) => JSON.stringify(args))
      .filter((t) => /prohibited|none/.test(t))
    return locks.pop()?.includes('prohibited') ? 'locked' : 'free'
  })

test('pictures can be swiped, zoomed and moved by touch', async () => {
  const page = await openPicture(2)
  const { drag, tap } = await fingersOn(page)
  await turnedTo(page, '2/6')
  await drag([[320, 420]], [[100, 425]])
  await turnedTo(page, '3/6')

  // Both at once: a busy page confirms the first tap late, which would make two single taps.
  await Promise.all([tap(200, 420), tap(210, 420)])
  await expect.poll(() => scaleOf(page, 3)).toBe(2)
  // An enlarged picture first moves inside its own frame, so these 40 pixels do not turn the page.
  // The next drag, of 360 pixels, goes beyond the edge and does. The picture left behind returns
  // to its normal size.
  await drag([[200, 420]], [[160, 420]])
  expect(await counter(page)).toBe('3/6')
  await drag([[380, 420]], [[20, 420]])
  await turnedTo(page, '4/6')
  await expect.poll(() => scaleOf(page, 3)).toBe(1)

  // The fingers move from 30 to 330 pixels apart, 11 times the distance, but the zoom stops at 3.
  // The reverse gesture below would shrink the picture to less than a third of its normal size,
  // and stops at 1.
  await drag(
    [
      [190, 420],
      [220, 420],
    ],
    [
      [40, 420],
      [370, 420],
    ],
  )
  await expect.poll(() => scaleOf(page, 4)).toBe(3)
  await drag(
    [
      [40, 420],
      [370, 420],
    ],
    [
      [190, 420],
      [220, 420],
    ],
  )
  await expect.poll(() => scaleOf(page, 4)).toBe(1)
  // At the normal size, dragging sideways changes the picture again.
  await drag([[100, 420]], [[320, 425]])
  await turnedTo(page, '3/6')
})

test.each([
  { way: 'a tap', close: async (page: Page) => (await fingersOn(page)).tap(200, 420) },
  {
    way: 'a tap on an iPhone',
    close: (page: Page) => tapLikeOnIPhone(page.locator('#autotest-detail-swiper-1')),
  },
  {
    way: 'the back key',
    close: (page: Page) =>
      page.evaluate(() => (window as unknown as { __host: { back(): void } }).__host.back()),
  },
  {
    way: 'pulling the picture down',
    // Moves 220 pixels down but only 10 sideways, so it counts as pulling and not as turning to
    // another picture.
    close: async (page: Page) => (await fingersOn(page)).drag([[200, 300]], [[210, 520]]),
  },
])('$way closes the picture viewer and shows the post again', async ({ close }) => {
  const page = await openPicture(1)
  expect(await swipeBack(page)).toBe('locked')
  await close(page)
  await viewer(page).waitFor({ state: 'detached' })
  expect(await swipeBack(page)).toBe('free')
  expect(await page.getByText('六张照片，同一个星期').first().isVisible()).toBe(true)
})

test('a quick double tap on an iPhone enlarges the picture', async () => {
  const page = await openPicture(1)
  const picture = page.locator('#autotest-detail-swiper-1')
  await Promise.all([tapLikeOnIPhone(picture), tapLikeOnIPhone(picture)])
  await expect.poll(() => scaleOf(page, 1)).toBe(2)
})

test('a picture that loads late does not open above a composer that was opened meanwhile', async () => {
  const page = await openPage('detail', '/index?uuid=1019', 'app')
  const letGo = await holdResponses(page, '/posts/images/get')
  const asked = page.waitForRequest('**/posts/images/get')
  await page.locator('.qz-content-image').first().tap()
  // The composer may only be opened once the request is under way, or there would be no late
  // picture to test.
  await asked
  await page.getByText('我想说').tap()
  await page.locator('.reply-pop').waitFor()
  await letGo()
  await page.locator('.reply-pop .editor, .reply-pop [contenteditable]').first().fill('还在写')
  // The viewer could still open shortly after the answer, so a count taken at once would prove
  // little.
  await page.waitForTimeout(500)
  expect(await viewer(page).count()).toBe(0)
})

test('a long press on a picture opens its menu, which can save it', async () => {
  const page = await openPicture(1)
  const { press, lift } = await fingersOn(page)
  const entries = page.locator('.picture-menu button')
  await press(200, 420)
  await entries.first().waitFor()
  // Lifted only when the menu is there. The end of the touch must neither close the menu nor
  // choose an entry.
  await lift()
  expect(await entries.allInnerTexts()).toEqual(['分享', '保存图片', '拷贝', '取消'])
  await Promise.all([waitForToast(page, '下载成功'), page.getByText('保存图片').tap()])
  await entries.first().waitFor({ state: 'detached' })
  expect(await viewer(page).isVisible()).toBe(true)
})

async function openSamples(button: string | RegExp): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.goto(`${inject('origin')}/h5/gallery/index.html?host=app#/PictureViewer`)
  await page.getByText(button).tap()
  await viewer(page).and(page.locator('.visible')).waitFor()
  return page
}

test('of many pictures only those near the current one are rendered, and all can be reached', async () => {
  const page = await openSamples('40 张图片')
  const { drag } = await fingersOn(page)
  const slides = viewer(page).locator('.slide')
  expect(await counter(page)).toBe('16/40')
  expect(await slides.count()).toBe(22)
  // Thirteen swipes to the right lead from picture 16 to picture 3. They add only four slides to
  // the 22 from the start, so far fewer than 40 are rendered.
  for (let left = 15; left >= 3; left--) {
    await drag([[80, 420]], [[330, 425]])
    await turnedTo(page, `${left}/40`)
  }
  expect(await slides.count()).toBe(26)
  expect(await viewer(page).locator('#autotest-detail-swiper-3').isVisible()).toBe(true)
})

test('removing and reordering pictures in the viewer changes the list of the page', async () => {
  const page = await openSamples(/可删除/)
  const { drag } = await fingersOn(page)
  await drag([[320, 420]], [[80, 425]])
  await turnedTo(page, '2/4')
  // Deletes picture 2, which leaves 1 3 4 and shows the first of them. The next swipe reaches
  // picture 3, and making it the first gives the order 3 1 4.
  await page.locator('#autotest-post-navbar-post-del').tap()
  await turnedTo(page, '1/3')
  await drag([[320, 420]], [[80, 425]])
  await page.getByText('设为首图').tap()
  await viewer(page).waitFor({ state: 'detached' })
  expect(await page.getByText(/可删除/).innerText()).toContain('剩 3 张：3 1 4')
})
