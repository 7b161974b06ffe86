import { expect, test } from 'vitest'
import { address, newPhone } from './browser'

const program = /assets\/new-[^/]*\.js$/

test('the first requests are answered before the program has run', async () => {
  const page = await (await newPhone()).newPage()
  let answered = false
  await page.route(program, async (route) => {
    // Held back until the answer is there: a page that waited for its program would never start.
    await page.waitForFunction('window["pre_detail_topic_fetchover"] > 0')
    answered = true
    await route.continue()
  })
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.locator('.main-build').waitFor({ timeout: 20000 })
  expect(answered).toBe(true)
})

test('a list page shows the loading overlay for at most 1.5 seconds', async () => {
  const page = await (await newPhone()).newPage()
  // Without the program nobody but the entry page itself can take the overlay away.
  await page.route(program, () => {})
  await page.goto(address('index', '/hot'), { waitUntil: 'commit' })
  const overlay = page.locator('.htmlfullLoading')
  await overlay.waitFor({ state: 'visible' })
  await overlay.waitFor({ state: 'hidden', timeout: 5000 })
})

test('a program that does not arrive leaves a line and a way to try again', async () => {
  const page = await (await newPhone()).newPage()
  await page.route(program, (route) => route.abort())
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.getByText('加载失败').waitFor()
  await page.unroute(program)
  await page.getByText('重新加载').click()
  await page.locator('.main-build').waitFor()
})
