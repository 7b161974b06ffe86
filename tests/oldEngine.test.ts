/*
 * Starts four packages in Chromium 74 and waits for a known text on each, with no uncaught script
 * error; a second test loses one file and expects an offer to reload. `oldChromium` unpacks the
 * browser on first use, and `launch` runs it through the old driver, which takes its page
 * conditions as script text from `isShown`.
 */
import { chmodSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { fileURLToPath } from 'node:url'
import { brotliDecompressSync } from 'node:zlib'
import { expect, inject, onTestFinished, test } from 'vitest'

/**
 * ES modules have no `require` of their own; the driver and the path of the packed browser both
 * depend on it.
 */
const require = createRequire(import.meta.url)

/** The driver of that time; it came without types. */
interface OldPage {
  setCookie(cookie: { name: string; value: string; url: string }): Promise<void>
  on(event: 'pageerror', handler: (error: Error) => void): void
  goto(address: string): Promise<unknown>
  waitForFunction(script: string, options: { timeout: number }): Promise<unknown>
  close(): Promise<void>
}
interface OldBrowser {
  newPage(): Promise<OldPage>
  close(): Promise<void>
}
const driver: {
  launch(options: { executablePath: string; args: string[] }): Promise<OldBrowser>
} = require('puppeteer-core')

/** Chromium 74, the oldest engine that the packages must run on; a package brings it along. */
function oldChromium(): string {
  const folder = fileURLToPath(new URL('../.cache/', import.meta.url))
  const file = `${folder}chromium-74`
  // Unpacked once and then reused, so later runs skip the decompression.
  if (existsSync(file)) return file
  const packed = require.resolve('chrome-aws-lambda/bin/chromium-74.0.3723.0.br')
  mkdirSync(folder, { recursive: true })
  writeFileSync(file, brotliDecompressSync(readFileSync(packed)))
  // A newly written file is not executable, and the launch would fail.
  chmodSync(file, 0o755)
  return file
}

const launch = () =>
  driver.launch({
    executablePath: oldChromium(),
    args: ['--no-sandbox', '--disable-dev-shm-usage', '--single-process', '--no-zygote'],
  })

/**
 * The driver gets a script instead of a function. `JSON.stringify` adds the quotes and escapes, so
 * quotes within the text do not end it early.
 */
const isShown = (text: string) =>
  `document.querySelector('body').innerText.includes(${JSON.stringify(text)})`

// The binary is made for Linux on the most common processors only.
const canRun = process.platform === 'linux' && process.arch === 'x64'

test.runIf(canRun)('each package starts on a web view of 2019', { timeout: 90000 }, async () => {
  const browser = await launch()
  const faults: string[] = []
  const pages = [
    ['detail', '/index?uuid=1001', '到公司的第一天'],
    ['index', '/hot', '点击榜'],
    ['space', '/user?module=home', '浏览历史'],
    ['admin', '/adminhome', '管理模式'],
  ]
  for (const [name, route, text] of pages) {
    const page = await browser.newPage()
    page.on('pageerror', (error) => faults.push(`${name}: ${error.message}`))
    await page.goto(`${inject('origin')}/h5/${name}/new.html?host=browser#${route}`)
    await page.waitForFunction(isShown(text), { timeout: 20000 })
    await page.close()
  }
  await browser.close()
  expect(faults).toEqual([])
})

test.runIf(canRun)('it never asks again for a lost file, so a reload is offered', async () => {
  const browser = await launch()
  // Closes the browser even if a wait below fails.
  onTestFinished(() => browser.close())
  const page = await browser.newPage()
  const url = inject('origin')
  // A file that no hint of the entry page asks for before.
  const fault = { match: 'assets/FloatingBubble', kind: 'drop', times: 1, each: true }
  // The fault is JSON, whose quotes and commas a cookie value may not hold, so it is
  // percent-encoded.
  const cookies = {
    sandbox_world: String(Math.random()),
    sandbox_fault: encodeURIComponent(JSON.stringify(fault)),
  }
  // Set before the first visit, so that its requests already carry them; the blank page has no
  // address, hence `url`.
  for (const [name, value] of Object.entries(cookies)) await page.setCookie({ name, value, url })
  await page.goto(`${url}/h5/detail/new.html?host=browser#/index?uuid=1001`)
  await page.waitForFunction(isShown('页面没有加载完整'), { timeout: 20000 })
})
