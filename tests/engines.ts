/*
 * Opens a page in one of three browser engines and hides their different drivers behind one
 * interface. Today's Chromium comes from the shared phone helper, the old one is unpacked and
 * driven by `puppeteer-core`, and WebKit is controlled with HTTP requests to WebKitWebDriver. The
 * last two register their clean-up with the running test, so they can only be opened inside a
 * test. Which engines `others` contains is decided once, when the module loads.
 */
import { spawn } from 'node:child_process'
import { chmodSync, existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { createServer } from 'node:net'
import { fileURLToPath } from 'node:url'
import { brotliDecompressSync } from 'node:zlib'
import { devices } from 'playwright-core'
import { onTestFinished, vi } from 'vitest'
import { endWithParent } from '../tools/endWithParent'
import { findWebKit } from '../tools/webkit'
import { newPhone } from './browser'

export interface EnginePage {
  goto(address: string): Promise<unknown>
  goBack(): Promise<unknown>
  /**
   * Takes one expression as text, no statements, because WebKit gets it behind a `return`.
   * Variables of the test do not exist in the page: their values must be written into the text.
   */
  look(expression: string): Promise<unknown>
  /** Uncaught errors of the page. Only `openOldChromium` records them. */
  errors?: string[]
}

/**
 * An ES module has no `require` of its own. Here it loads the old driver and finds a file inside
 * an npm package.
 */
const require = createRequire(import.meta.url)

/** Types for the functions used here: the driver for Chromium 74 has none of its own. */
interface OldBrowser {
  newPage(): Promise<{
    goto(address: string): Promise<unknown>
    goBack(): Promise<unknown>
    evaluate(expression: string): Promise<unknown>
    on(event: 'pageerror', handler: (error: Error) => void): void
  }>
  close(): Promise<void>
}
const oldDriver: {
  defaultArgs(options: { args: string[] }): string[]
  launch(options: {
    executablePath: string
    args: string[]
    ignoreDefaultArgs: boolean
  }): Promise<OldBrowser>
} = require('puppeteer-core')

/** Path of Chromium 74, the oldest supported engine. An npm package contains it compressed. */
function oldChromium(): string {
  const folder = fileURLToPath(new URL('../.cache/', import.meta.url))
  const file = `${folder}chromium-74`
  // Unpacking happens once: later calls, also in later runs, find the file in the cache folder.
  if (existsSync(file)) return file
  const packed = require.resolve('chrome-aws-lambda/bin/chromium-74.0.3723.0.br')
  mkdirSync(folder, { recursive: true })
  writeFileSync(file, brotliDecompressSync(readFileSync(packed)))
  // A newly written file is not executable, and the shell could not start it.
  chmodSync(file, 0o755)
  return file
}

async function openOldChromium(): Promise<EnginePage> {
  const args = ['--no-sandbox', '--disable-dev-shm-usage', '--single-process', '--no-zygote']
  // The program that the driver starts is a shell, which then runs Chromium. The driver would put
  // its default arguments directly behind the shell, so they are switched off and added by hand
  // after the path of Chromium.
  const browser = await oldDriver.launch({
    executablePath: '/bin/sh',
    args: [...endWithParent, oldChromium(), ...oldDriver.defaultArgs({ args })],
    ignoreDefaultArgs: true,
  })
  onTestFinished(() => browser.close())
  const page = await browser.newPage()
  const errors: string[] = []
  // The returned page shares this array, so errors that occur later appear in it too.
  page.on('pageerror', ({ message }) => errors.push(message))
  return {
    goto: (address) => page.goto(address),
    goBack: () => page.goBack(),
    look: (expression) => page.evaluate(expression),
    errors,
  }
}

/**
 * Port 0 makes the system choose a free port. The number is passed on only after the server has
 * closed, because the driver has to listen on the same port.
 */
const freePort = () =>
  new Promise<number>((resolve) => {
    const server = createServer().listen(0, () => {
      const { port } = server.address() as { port: number }
      server.close(() => resolve(port))
    })
  })

async function openWebKit(): Promise<EnginePage> {
  const port = await freePort()
  const command = ['xvfb-run', '-a', 'WebKitWebDriver', `--port=${port}`]
  const driver = spawn('sh', [...endWithParent, ...command], {
    detached: true,
    stdio: ['pipe', 'ignore', 'ignore'],
  })
  // The input pipe stays open during the test. Closing it is all that happens at the end: nothing
  // here kills the process directly.
  onTestFinished(() => void driver.stdin.end())
  // WebDriver wraps each answer in `value`, and reports a failure as an object with `error` in it,
  // which becomes an exception here. `value` can also be null, for example after a navigation.
  const send = async (path: string, body: object) => {
    const request = { method: 'POST', body: JSON.stringify(body) }
    const { value } = await (await fetch(`http://127.0.0.1:${port}/session${path}`, request)).json()
    if (value?.error) throw new Error(`${value.error}: ${value.message}`)
    return value
  }
  const args = ['--automation', `--user-agent=${devices['iPhone 13'].userAgent}`]
  const options = { 'webkitgtk:browserOptions': { binary: findWebKit(), args } }
  const begin = () => send('', { capabilities: { alwaysMatch: options } })
  // The driver needs some time until it listens, so refused connections are repeated every 200 ms
  // for up to 20 seconds. The paths of all later commands contain the session id.
  const { sessionId } = await vi.waitFor(begin, { timeout: 20000, interval: 200 })
  return {
    goto: (url) => send(`/${sessionId}/url`, { url }),
    goBack: () => send(`/${sessionId}/back`, {}),
    look: (expression) =>
      send(`/${sessionId}/execute/sync`, { script: `return ${expression}`, args: [] }),
  }
}

async function openChromium(): Promise<EnginePage> {
  const page = await (await newPhone()).newPage()
  return {
    goto: (address) => page.goto(address),
    goBack: () => page.goBack(),
    look: (expression) => page.evaluate(expression),
  }
}

const hasOldChromium = process.platform === 'linux' && process.arch === 'x64'

export const today = { engine: 'Chromium', open: openChromium }
/**
 * An engine that is not available adds no entry, so its tests are not created instead of failing.
 */
export const others = [
  ...(hasOldChromium ? [{ engine: 'a web view of 2019', open: openOldChromium }] : []),
  ...(findWebKit() ? [{ engine: 'WebKit', open: openWebKit }] : []),
]
