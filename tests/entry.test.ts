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
  await page.locator('.main-build').waitFor()
  expect(answered).toBe(true)
})

test.each([
  ['index', '/hot'],
  ['space', '/rule'],
] as const)(
  '%s%s shows that it loads until the program has its own to show',
  async (name, route) => {
    const page = await (await newPhone()).newPage()
    await page.clock.install()
    let letProgramCome = () => {}
    const held = new Promise<void>((resolve) => {
      letProgramCome = resolve
    })
    await page.route(program, (route) => held.then(() => route.continue()))
    await page.goto(address(name, route), { waitUntil: 'commit' })
    const overlay = page.locator('.htmlfullLoading')
    await overlay.waitFor({ state: 'visible' })
    await page.clock.fastForward(5000)
    expect(await overlay.isVisible()).toBe(true)
    letProgramCome()
    await overlay.waitFor({ state: 'hidden' })
    await page.locator('#app > div > *').first().waitFor()
  },
)

test('nothing lies over the first words of a post', async () => {
  const page = await (await newPhone()).newPage()
  await page.route(program, () => {})
  await page.goto(address('detail', '/index?uuid=1001'), { waitUntil: 'commit' })
  await page.locator('.first-text').waitFor()
  expect(await page.locator('.htmlfullLoading').isVisible()).toBe(false)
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

test('the reload button also appears when the retry gets no response', async () => {
  const page = await (await newPhone()).newPage()
  await page.route(program, (route) =>
    route.request().resourceType() === 'fetch' ? undefined : route.abort(),
  )
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.getByText('重新加载').waitFor()
})
