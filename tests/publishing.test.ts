/*
 * Checks that builds are reproducible and that pages survive a new release. The first test builds
 * the packages again and compares them with the existing build. The next ones answer requests for
 * scripts with 404, to put a page between two releases, and count its `load` events to see whether
 * it reloads. Such routes must be set before the page asks for the files. The last test covers
 * addresses that name no route.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, inject, onTestFinished, test } from 'vitest'
import { buildPackages } from '../tools/build'
import { address, newPhone, openPage, waitForToast } from './browser'

/**
 * The recursive listing also contains folders, which `statSync` filters out. Sorting makes two
 * lists comparable whatever order the file system returns.
 */
const filesIn = (folder: string) =>
  (readdirSync(folder, { recursive: true }) as string[])
    .filter((file) => !file.startsWith('gallery') && statSync(join(folder, file)).isFile())
    .sort()

test('two builds of the same sources produce identical files', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'second-'))
  // Registered before the build starts, so the temporary folder is removed even if the build or a
  // comparison fails.
  onTestFinished(() => rmSync(folder, { recursive: true }))
  await buildPackages(folder)
  const files = filesIn(inject('folder'))
  // Compares the names first. With equal lists, the reading below can't hit a file that exists in
  // just one folder.
  expect(filesIn(folder)).toEqual(files)
  const differs = (file: string) =>
    !readFileSync(join(folder, file)).equals(readFileSync(join(inject('folder'), file)))
  // Compares a list of names instead of a boolean, so that a failure shows which files differ.
  expect(files.filter(differs)).toEqual([])
}, 180_000)

const program = /assets\/new-[^/"]*\.js/

/** Simulates a new release: the HTML page names other files, and the old ones are missing. */
const publish = async (page: Page, gone: RegExp) => {
  // Besides hiding the old files, the HTML gets other names for its scripts. `assets/./new-`
  // differs from `assets/new-` as text but resolves to the same address, so the "new" files still
  // load.
  await page.route(gone, (route) => route.fulfill({ status: 404 }))
  await page.route('**/new.html*', async (route) => {
    const response = await route.fetch()
    await route.fulfill({
      response,
      body: (await response.text()).replaceAll('assets/new-', 'assets/./new-'),
    })
  })
}

test('an outdated HTML page whose files are missing is replaced by the current one', async () => {
  const page = await (await newPhone()).newPage()
  let isOld = true
  // `isOld` is read at each request: the program is missing until the first `load` event and
  // available afterwards, when the page has fetched itself again.
  await page.route(program, (route) => (isOld ? route.fulfill({ status: 404 }) : route.continue()))
  page.once('load', () => {
    isOld = false
  })
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.locator('.main-build').waitFor()
})

test('without its scripts a post still shows its text, with a reload button below', async () => {
  const page = await (await newPhone()).newPage()
  let loads = 0
  page.on('load', () => loads++)
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await page.goto(address('detail', '/index?uuid=1001'))
  // Less than the 8 seconds after which any page that has not started shows the button.
  await page.getByText('重新加载').waitFor({ timeout: 7500 })
  expect(await page.locator('.first-text h1').innerText()).not.toBe('')
  // The page must offer the button without having reloaded by itself.
  expect(loads).toBe(1)
  // The page checks by itself whether its files are back. That must not reload it before the click.
  await page.route('**/new.html*', (route) =>
    route.request().isNavigationRequest() ? route.continue() : route.fulfill({ status: 503 }),
  )
  // The scripts come back only after the route above blocks the page's own check. In the other
  // order, the page could reload before the click and the test would prove nothing.
  await page.unroute('**/assets/**')
  await page.getByText('重新加载').click()
  await page.locator('.main-build').waitFor()
})

test.each([
  { typed: '', words: '有新版本，正在加载...' },
  { typed: '写了一半', words: '有新版本，写完后请刷新页面' },
])('after a new release, an open page shows $words', async ({ typed, words }) => {
  const page = await openPage('detail', '/index?uuid=1001')
  await page.locator('#autotest-detail-comment-1').waitFor()
  if (typed) {
    await page.getByText('我想说').first().click()
    await page.locator('[contenteditable=true]').fill(typed)
  }
  // The reply page's script has not been loaded yet. Changing the hash below requests it and gets
  // the 404 that reveals the new release.
  await publish(page, /FloorPage-[^/?]*$/)
  let loads = 0
  page.on('load', () => loads++)
  const message = waitForToast(page, words)
  await page.evaluate(() => {
    window.location.hash = '#/floor?commentId=1&uuid=1001'
  })
  await message
  await page.getByText(words).waitFor({ state: 'detached' })
  // Polling for 0 succeeds at once, so this relies on the wait above: the message must have gone
  // before the absence of a reload means anything.
  await expect.poll(() => loads).toBe(typed ? 0 : 1)
})

test.each([
  { name: 'detail', file: '' },
  { name: 'space', file: 'new.html' },
  { name: 'index', file: 'new.html' },
])('$name/$file without a route redirects to the rankings', async ({ name, file }) => {
  const page = await (await newPhone()).newPage()
  // An empty `file` gives `/h5/detail/`, the address of the folder itself.
  await page.goto(`${inject('origin')}/h5/${name}/${file}`)
  await page.waitForURL('**/h5/index/new.html#/hot*')
  await page.locator('.bottom-split-line, .hot-item, [id^=autotest]').first().waitFor()
})
