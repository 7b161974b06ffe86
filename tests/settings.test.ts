/*
 * Checks the settings pages in three kinds of host: the app, the messenger and a plain browser.
 * The tests tap a setting and then compare the page with the calls that the simulated host has
 * recorded in `window`. Some tests change the host's faults or storage in between, followed by a
 * reload where the page has to read the new value at its start. Calls are often made after a
 * delay, so the tests poll until the expected one appears before they check that others are
 * absent.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, type HostName, newPhone, waitForToast } from './browser'

interface HostCall {
  name: string
  args: unknown[]
}
/**
 * Globals of the simulated host. The standard `Window` type lacks them, hence the casts through
 * `unknown`. Faults are keyed by the name of the call that should fail.
 */
interface HostWindow {
  __hostCalls: HostCall[]
  __hostFaults: Record<string, string>
  __host: { storage: { get(key: string): unknown; set(key: string, value: string): void } }
}

/**
 * An empty module opens the main list: `''` gives `/setting`, while `'darkmode'` gives
 * `/setting?module=darkmode`. The user goes in front of the `#`, because what follows it belongs
 * to the page's own route.
 */
async function open(module: string, host: HostName = 'app', user = 'staff'): Promise<Page> {
  const page = await (await newPhone()).newPage()
  const route = `/setting${module && `?module=${module}`}`
  await page.goto(address('space', route, host).replace('#', `&user=${user}#`))
  return page
}

/**
 * Returns the arguments of matching calls as JSON text. The default `part` is contained in any
 * text, so it keeps all calls with that name. The function runs inside the page and cannot see
 * variables of the test, so both values are passed in.
 */
const callsTo = (page: Page, name: string, part = '') =>
  page.evaluate(
    ([wanted, text]) =>
      (window as unknown as HostWindow).__hostCalls
        .filter((call) => call.name === wanted)
        .map(({ args }) => JSON.stringify(args))
        .filter((args) => args.includes(text)),
    [name, part],
  )
const DARK_MODE = 'qz_app_common_darkmode_data'
const isDark = (page: Page) =>
  page.evaluate(() => document.documentElement.classList.contains('dark-mode'))

test('choosing dark mode applies it at once, stores the change and notifies the app', async () => {
  const page = await open('darkmode')
  await page.getByText('浅色模式').waitFor()
  expect(await callsTo(page, 'ext:setStorage', DARK_MODE)).toEqual([])
  await page.locator('.radio-list').getByText('深色模式').tap()
  await expect.poll(() => isDark(page)).toBe(true)
  await expect.poll(() => callsTo(page, 'ext:bus', 'darkModeSet')).toHaveLength(1)
  // Needs no polling: the change is stored before the app is notified, and the notification has
  // already been seen.
  const stored = await callsTo(page, 'ext:setStorage', DARK_MODE)
  expect(stored).toHaveLength(1)
  // The unescaped quotes matter. Data passed as a JSON string would appear as
  // `\"darkModeSet\":true` and not match.
  expect(stored[0]).toContain('"darkModeSet":true')
  expect(stored[0]).not.toContain('followSys')
})

test('dark mode is not applied if it cannot be stored', async () => {
  const page = await open('darkmode')
  await page.getByText('浅色模式').waitFor()
  // Set after the page has started, so that just the attempt to store the choice fails.
  await page.evaluate(() => {
    ;(window as unknown as HostWindow).__hostFaults['ext:setStorage'] = 'fail'
  })
  const dark = page.locator('.radio-list').getByText('深色模式')
  // The wait for the message starts together with the tap, so that a short-lived message is not
  // missed.
  await Promise.all([waitForToast(page, '操作失败'), dark.tap()])
  expect(await isDark(page)).toBe(false)
  expect(await callsTo(page, 'ext:bus', 'darkModeSet')).toEqual([])
})

test('in the messenger, all dark mode settings are stored together, once for several quick taps', async () => {
  const page = await open('darkmode', 'messenger')
  await page.locator('.radio-list').getByText('深色模式').tap()
  await expect.poll(() => isDark(page)).toBe(true)
  // In all lists of settings, only the switch reacts to taps, not the text of its row.
  await page.getByText('跟随系统').tap()
  // Clicks within the page: real taps could be too slow on a busy machine.
  await page.getByRole('switch').evaluate(async (element: HTMLElement) => {
    // An odd number of clicks leaves the switch on: on, off, on. Awaiting a resolved promise lets
    // pending microtasks run between two clicks, as they would between real taps.
    for (let tap = 0; tap < 3; tap++) {
      element.click()
      await Promise.resolve()
    }
  })
  // The list of modes disappears while the system setting is followed, which shows that the switch
  // ended up on.
  await page.getByText('浅色模式').waitFor({ state: 'detached' })
  const stored = await page.evaluate(
    (key) => String((window as unknown as HostWindow).__host.storage.get(key)),
    DARK_MODE,
  )
  expect(JSON.parse(stored)).toMatchObject({ darkModeSet: true, followSys: true })
  // One call for choosing dark mode and one for the three quick taps together.
  expect(await callsTo(page, 'setStorage', DARK_MODE)).toHaveLength(2)
})

test('in a browser, dark mode can be chosen again after a reload, which resets it', async () => {
  const page = await open('darkmode', 'browser')
  const dark = page.locator('.radio-list').getByText('深色模式')
  await dark.tap()
  await expect.poll(() => isDark(page)).toBe(true)
  await page.reload()
  await dark.tap()
  await expect.poll(() => isDark(page)).toBe(true)
})

test('basic mode needs a confirmation', async () => {
  const page = await open('appmode')
  const opened = () => callsTo(page, 'ext:openWebview', 'baseMode')
  const basic = page.getByText('基本模式', { exact: true })
  await basic.tap()
  await page.getByText('取消', { exact: true }).tap()
  const full = page.getByRole('radio').first()
  // Cancelling must leave the first option, the full mode, selected.
  await expect.poll(() => full.getAttribute('aria-checked')).toBe('true')
  expect(await opened()).toEqual([])
  await basic.tap()
  await page.getByText('确定', { exact: true }).tap()
  await expect.poll(opened).toHaveLength(1)
})

test('a guest is sent to the login page, and a user can sign out after a confirmation', async () => {
  const guest = await open('', 'app', 'guest')
  await guest.getByText('昵称管理').tap()
  await expect.poll(() => callsTo(guest, 'ext:openWebview', 'login')).toHaveLength(1)
  await guest.getByText('登录', { exact: true }).waitFor()

  const page = await open('')
  await page.getByText('退出账号').tap()
  await page.getByText('确认退出账号吗？').waitFor()
  expect(await callsTo(page, 'ext:openWebview', 'logout')).toEqual([])
  await page.getByText('确定', { exact: true }).tap()
  await expect.poll(() => callsTo(page, 'ext:openWebview', 'logout')).toHaveLength(1)
})

test('after clearing the cache, its size is shown as 0', async () => {
  const page = await open('')
  await page.getByText('退出账号').waitFor()
  // The inner quotes are part of the value, which is stored as JSON text. The reload below makes
  // the page read it.
  await page.evaluate(() => {
    ;(window as unknown as HostWindow).__host.storage.set('qz_app_sys_cache', '"12.5MB"')
  })
  await page.reload()
  const row = page.locator('.setting-item').filter({ hasText: '清除缓存' })
  await row.getByText('12.5MB').waitFor()
  await row.tap()
  await page.getByText('确定', { exact: true }).tap()
  await row.getByText('0B').waitFor()
})

test('a tap on a pending update asks the app to upgrade', async () => {
  const page = await open('aboutus')
  // Seeing this message means that the first check is over, so the record set next cannot
  // influence it.
  await waitForToast(page, '已是最新版本')
  await page.evaluate(() => {
    const record = JSON.stringify({ isLast: false, versionName: '6.0.0' })
    ;(window as unknown as HostWindow).__host.storage.set('qz_app_version_cache', record)
  })
  await page.reload()
  await page.getByText('待更新').tap()
  await expect.poll(() => callsTo(page, 'ext:upgradeApp')).toHaveLength(1)
})

/** The last mark of the slider. */
const largestSize = (page: Page) => page.locator('.dotxs').last()

test('in a browser, a new text size applies at once and is shown in the settings after going back', async () => {
  const page = await open('', 'browser')
  await page.getByText('文字大小').tap()
  // This text belongs to the preview, so the `.title` measured next is not one of the settings
  // list.
  await page.getByText('列表页').waitFor()
  const before = await page
    .locator('.title')
    .first()
    .evaluate((title) => getComputedStyle(title).fontSize)
  await largestSize(page).tap()
  const size = () =>
    page
      .locator('.title')
      .first()
      .evaluate((title) => getComputedStyle(title).fontSize)
  await expect.poll(size).not.toBe(before)
  await page.goBack()
  await page.locator('.setting-item').filter({ hasText: '文字大小' }).getByText('极大').waitFor()
})

test('a new text size is kept even if the page closes immediately', async () => {
  const page = await open('fontsize', 'messenger')
  await largestSize(page).tap()
  // Reloads right after the tap, so a size that was still waiting to be stored would be lost.
  await page.reload()
  await page.locator('body.large4-font-size').waitFor({ state: 'attached' })
})
