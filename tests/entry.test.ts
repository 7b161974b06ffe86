/*
 * Checks what a page requests and shows before its main script has run, and how it reacts if that
 * script is late or fails. Each test puts a route on the script's request before it navigates, and
 * then holds, aborts or continues that request. Where the script is held back, the navigation must
 * not wait for the load event, which would not come.
 */
import { expect, test } from 'vitest'
import { address, newPhone } from './browser'

/**
 * Needs `.js` at the end, so a style sheet that is also called `new-…` is not intercepted.
 */
const program = /assets\/new-[^/]*\.js$/

test('the first requests are sent without waiting for the main script', async () => {
  const page = await (await newPhone()).newPage()
  let answered = false
  await page.route(program, async (route) => {
    // Hold the main script back until the first request has been answered. If sending the request
    // needed the script, this would wait forever.
    await page.waitForFunction('window["pre_detail_topic_fetchover"] > 0')
    answered = true
    await route.continue()
  })
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.locator('.main-build').waitFor()
  // Proves that the route was used: if the pattern matched no request, the waits above would pass
  // as well.
  expect(answered).toBe(true)
})

test.each([
  ['index', '/hot'],
  ['space', '/rule'],
] as const)(
  '%s%s shows a loading sign until the main script has rendered the page',
  async (name, route) => {
    const page = await (await newPhone()).newPage()
    // The clock has to be replaced before the page loads, or timers that the page starts early
    // would keep running in real time.
    await page.clock.install()
    let letProgramCome = () => {}
    // Keeps the promise open until `letProgramCome` is called. After that, later requests for the
    // script pass at once.
    const held = new Promise<void>((resolve) => {
      letProgramCome = resolve
    })
    await page.route(program, (route) => held.then(() => route.continue()))
    await page.goto(address(name, route), { waitUntil: 'commit' })
    const overlay = page.locator('.htmlfullLoading')
    await overlay.waitFor({ state: 'visible' })
    // Lets five seconds pass for the page's timers, so a sign that hides after a fixed time would
    // be gone in the next check.
    await page.clock.fastForward(5000)
    expect(await overlay.isVisible()).toBe(true)
    letProgramCome()
    await overlay.waitFor({ state: 'hidden' })
    await page.locator('#app > div > *').first().waitFor()
  },
)

test('the loading sign does not cover the text of a post', async () => {
  const page = await (await newPhone()).newPage()
  // The handler does nothing with the route, so the request stays unanswered during the whole
  // test.
  await page.route(program, () => {})
  await page.goto(address('detail', '/index?uuid=1001'), { waitUntil: 'commit' })
  await page.locator('.first-text').waitFor()
  expect(await page.locator('.htmlfullLoading').isVisible()).toBe(false)
})

test('if the main script fails to load, the page shows an error and a reload button', async () => {
  const page = await (await newPhone()).newPage()
  // Counts navigations: it is 1 after the first opening and 2 after the reload, which is when the
  // script is let through.
  let documents = 0
  page.on('request', (request) => {
    if (request.isNavigationRequest()) documents++
  })
  // Fails until the reload: the page checks the script, and would reload by itself before the click.
  await page.route(program, (route) => (documents > 1 ? route.continue() : route.abort()))
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.getByText('加载失败').waitFor()
  await page.getByText('重新加载').click()
  await page.locator('.main-build').waitFor()
})

test('the reload button also appears if the retry of the main script gets no response', async () => {
  const page = await (await newPhone()).newPage()
  // The first attempt comes from a script element and is aborted at once. The retry has the type
  // `fetch`: nothing handles it, so it stays open without a response.
  await page.route(program, (route) =>
    route.request().resourceType() === 'fetch' ? undefined : route.abort(),
  )
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.getByText('重新加载').waitFor()
})
