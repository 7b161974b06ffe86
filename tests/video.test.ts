/*
 * Plays the sample videos of the gallery in a real browser and checks which of them run, from
 * which position and what the simulated host was told. Most tests call `startFirstVideo` first,
 * which gives them a known state: the first video runs and the muted one has already had its
 * automatic start. `playing` reads the state from the video elements themselves, and `lastCall`
 * reads the calls that the host has recorded. Since both change with a delay, the tests mostly
 * poll them.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { type HostName, newPhone } from './browser'

async function openSamples(section: string, host: HostName = 'browser'): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.goto(`${inject('origin')}/h5/gallery/index.html?host=${host}#/${section}`)
  return page
}

/**
 * Returns the positions of the running videos among all places on the page, so `[1]` means that
 * only the second one plays. A place whose player has not been created has no `video` element and
 * is left out.
 */
const playing = (page: Page) =>
  page.evaluate(() =>
    Array.from(document.querySelectorAll('.qz-video'), (place, i) => ({ place, i }))
      .filter(({ place }) => place.querySelector('video')?.paused === false)
      .map(({ i }) => i),
  )

const firstVideo = (page: Page) => page.locator('.qz-video-box').first()
const time = (page: Page, place = 0) =>
  page
    .locator('.qz-video-box')
    .nth(place)
    .locator('video')
    .first()
    .evaluate((video: HTMLVideoElement) => video.currentTime)

/**
 * The muted sample is the third on the page, hence place 2. When this returns, the first video has
 * really moved on, past 0.2 seconds, and was not merely told to play.
 */
async function startFirstVideo(page: Page): Promise<void> {
  // The controls disappear after four seconds, which a busy machine may need for the next tap.
  await page.addStyleTag({ content: '.video-control-part { pointer-events: auto !important }' })
  // The muted video starts by itself. If it started after the tap, it would pause the tapped one.
  await expect.poll(() => time(page, 2)).toBeGreaterThan(0)
  await firstVideo(page).tap()
  await expect.poll(() => time(page)).toBeGreaterThan(0.2)
}

test('starting a video pauses the one that was playing', async () => {
  const page = await openSamples('VideoPlayer')
  await startFirstVideo(page)
  await expect.poll(() => playing(page)).toEqual([0])
  await page.locator('.qz-video-box').nth(1).tap()
  await expect.poll(() => playing(page)).toEqual([1])
})

test('a late `play` event of another video does not pause the tapped one', async () => {
  const page = await (await newPhone()).newPage()
  // An init script runs before the scripts of the page, so this listener is the first on `window`
  // and can hide an event from those added later.
  await page.addInitScript(() => {
    let muted: EventTarget | null = null
    const delayFirst = (event: Event) => {
      if (muted) {
        // Without the removal, the event sent again below would come back to this listener, which
        // would send it once more, without end.
        window.removeEventListener('play', delayFirst, true)
        window.setTimeout(() => muted?.dispatchEvent(new Event('play')))
      } else {
        muted = event.target
        // Holds back the first `play` event, that of the muted video. It is sent again after the
        // event of the second video, as if it had arrived late.
        event.stopImmediatePropagation()
      }
    }
    // Media events do not bubble, so `window` sees them only in the capture phase.
    window.addEventListener('play', delayFirst, true)
  })
  await page.goto(`${inject('origin')}/h5/gallery/index.html?host=browser#/VideoPlayer`)
  await startFirstVideo(page)
  // Gives the late event time to do harm: if it paused the tapped video, its time would stop
  // before one second.
  await expect.poll(() => time(page)).toBeGreaterThan(1)
  expect(await playing(page)).toEqual([0])
})

test('changing the quality of a video keeps its position and speed', async () => {
  const page = await openSamples('VideoPlayer')
  await startFirstVideo(page)
  await page.locator('#autotest-videocontrol-fullscreen').first().tap()
  const video = firstVideo(page).locator('video').first()
  await page.getByText('倍速').tap()
  await page.getByText('1.5x').tap()
  await video.evaluate((element: HTMLVideoElement) => {
    element.currentTime = 55
  })
  const before = await video.evaluate((element: HTMLVideoElement) => element.currentSrc)
  await page.getByText('高清').tap()
  await page.getByText('流畅').tap()

  const state = () =>
    video.evaluate((element: HTMLVideoElement, source) => {
      const { currentSrc, currentTime, paused, playbackRate } = element
      // A video that starts over would be near 0. The upper limit leaves 30 seconds of film for
      // loading and polling, which is 20 real seconds at 1.5 times the speed.
      const goesOn = currentTime > 55 && currentTime < 85
      return { isNew: currentSrc !== source, goesOn, paused, playbackRate }
    }, before)
  await expect.poll(state).toEqual({ isNew: true, goesOn: true, paused: false, playbackRate: 1.5 })
})

interface HostCall {
  name: string
  args: unknown
}
/**
 * Finds the latest call with `word` in its name or in its arguments as JSON. If there is none, it
 * returns an empty text, so that a check with `toContain` fails with a readable message.
 */
const lastCall = (page: Page, word: string) =>
  page.evaluate((part) => {
    const { __hostCalls: calls } = window as unknown as { __hostCalls: HostCall[] }
    const texts = calls.map(({ name, args }) => name + JSON.stringify(args))
    return texts.filter((text) => text.includes(part)).pop() ?? ''
  }, word)

test('after a touch that the system cancels, the video plays on and swiping back works again', async () => {
  const page = await openSamples('VideoPlayer', 'app')
  await startFirstVideo(page)
  const slider = page.locator('#autotest-videocontrol-progressbar-slider').first()
  const { x, y } = (await slider.boundingBox()) ?? { x: 0, y: 0 }
  // Playwright's own touchscreen can only tap. Moving and cancelling a touch needs the DevTools
  // protocol.
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchCancel', ...touchPoints: object[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as never })
  await touch('touchStart', { x: x + 5, y: y + 25 })
  await touch('touchMove', { x: x + 60, y: y + 25 })
  await touch('touchMove', { x: x + 90, y: y + 25 })
  await expect.poll(() => playing(page)).toEqual([])
  expect(await lastCall(page, 'forbiddenSwipe')).toContain('prohibited')

  // A cancelled touch is sent without points, as the protocol demands. The video must then go on
  // from its old position instead of jumping to where the finger was.
  await touch('touchCancel')
  await expect.poll(() => playing(page)).toEqual([0])
  await expect.poll(() => lastCall(page, 'forbiddenSwipe')).toContain('none')
  // The finger was near second 35 on the progress bar.
  expect(await time(page)).toBeLessThan(25)
})

test('leaving the page ends the full screen mode', async () => {
  const page = await openSamples('VideoPlayer', 'app')
  await startFirstVideo(page)
  await page.locator('#autotest-videocontrol-fullscreen').first().tap()
  await page.locator('.qz-video-full').waitFor()
  expect(await lastCall(page, 'videoOrientation')).toContain('true')

  // Changes the route without touching the player, so leaving the page has to undo the rotation
  // and the lock on swiping back by itself.
  await page.evaluate(() => {
    window.location.hash = '#/'
  })
  await page.locator('.qz-video-full').waitFor({ state: 'detached' })
  await expect.poll(() => lastCall(page, 'videoOrientation')).toContain('false')
  await expect.poll(() => lastCall(page, 'forbiddenSwipe')).toContain('none')
})

test('if the player fails to load, the cover is shown again and the next tap retries', async () => {
  const page = await openSamples('Media')
  let requests = 0
  // Aborts the first request for the player and lets later ones pass, so the first tap fails and
  // the second can succeed.
  await page.route(/video\.es-/, (route) => (++requests > 1 ? route.continue() : route.abort()))
  await page.getByRole('button', { name: '视频' }).tap()
  const cover = page.locator('.custom-play-button')
  await expect.poll(() => cover.count()).toBe(2)

  const failure = page.waitForEvent('requestfailed', (request) => /video\.es-/.test(request.url()))
  await cover.first().tap()
  await failure
  await expect.poll(() => page.locator('.qz-video').count()).toBe(0)
  await cover.first().tap()
  await expect.poll(() => playing(page)).toEqual([0])
})

test("in the browser's full screen, a failed video can be retried", async () => {
  const page = await openSamples('VideoPlayer')
  const retry = page.getByRole('button', { name: '点击重试' })
  const player = page.locator('.qz-video-box', { has: retry }).locator('.video-js')
  // In full screen, only this element and what it contains are shown and can be tapped, so the
  // retry button has to be inside it.
  await player.evaluate((element) => element.requestFullscreen())
  await Promise.all([page.waitForRequest(/missing\.mp4/), retry.tap()])
})

test('a video with sound does not start if the page is hidden when its player has loaded', async () => {
  const page = await openSamples('Media')
  await page.getByRole('button', { name: '视频' }).tap()
  await page.locator('.custom-play-button').first().waitFor()
  // The property on the document itself hides the one it inherits. It is set before the tap, so
  // the page already counts as hidden while the player loads.
  await page.evaluate(() => Object.defineProperty(document, 'hidden', { value: true }))
  await page.locator('.custom-play-button').first().tap()
  const video = page.locator('video')
  // State 4 means that the video has enough data to play. Without this wait, it could be paused
  // simply because it has not loaded.
  await expect.poll(() => video.evaluate((it: HTMLVideoElement) => it.readyState)).toBe(4)
  expect(await video.evaluate((it: HTMLVideoElement) => it.paused)).toBe(true)
})
