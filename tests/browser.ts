import { EventEmitter, once } from 'node:events'
import {
  type Browser,
  type BrowserContext,
  chromium,
  devices,
  type FrameLocator,
  type Locator,
  type Page,
  type Route,
} from 'playwright-core'
import { inject, onTestFinished } from 'vitest'
import { findChromium } from '../tools/chromium'

// Ends this worker if the test run is killed, as it would otherwise continue its tests. Vitest
// replaces `process.exit`, so that does not work. The browser closes by itself with the worker.
process.once('disconnect', () => process.kill(process.pid, 'SIGKILL'))

/** Shared by all test files of a worker. It closes when the worker ends. */
let browser: Promise<Browser> | undefined

export type HostName = 'browser' | 'messenger' | 'app' | 'legacy-app' | 'pc'

/**
 * Opens a browser context with its own sample data, so that tests don't affect each other.
 * `device`: {} is a computer with a mouse and without a touch screen.
 */
export async function newPhone(device = devices['Pixel 7'] as object): Promise<BrowserContext> {
  browser ??= chromium.launch({ executablePath: findChromium() })
  const context = await (await browser).newContext({ ...device, locale: 'zh-CN' })
  const world = { name: 'sandbox_world', value: String(Math.random()), url: inject('origin') }
  onTestFinished(async () => {
    // The test's route handlers may still be running. Their errors must not fail the test.
    const ignoring = { behavior: 'ignoreErrors' } as const
    await Promise.all([context, ...context.pages()].map((place) => place.unrouteAll(ignoring)))
    await context.close()
    // The sandbox server stores the data of a limited number of tests. If finished tests kept
    // theirs, it could delete that of a running one.
    const headers = { cookie: `${world.name}=${world.value}` }
    await fetch(`${world.url}/sandbox/world`, { method: 'DELETE', headers })
  })
  await context.addCookies([world])
  return context
}

const entryFiles: Partial<Record<HostName, string>> = {
  messenger: 'pexa.html',
  app: 'pexa.html',
  'legacy-app': 'index.html',
}

export const address = (name: string, route: string, host: HostName = 'browser'): string => {
  const file = entryFiles[host] ?? 'new.html'
  return `${inject('origin')}/h5/${name}/${file}?host=${host}#${route}`
}

export async function openPage(name: string, route: string, host?: HostName): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.goto(address(name, route, host))
  return page
}

/**
 * The page that a tap has opened. In the messenger and the app, it is a frame over the first page,
 * which is always `page` itself.
 */
export const opened = (page: Page, host: HostName = 'app'): FrameLocator | Page =>
  host === 'browser' ? page : page.frameLocator('iframe[data-host-page]').last()

/** Scrolls, and waits for the next frame: by then the page has handled the scroll event. */
export const scrollTo = (box: Locator, place: number): Promise<void> =>
  box.evaluate((element, top) => {
    element.scrollTo(0, top)
    return new Promise<void>((resolve) => requestAnimationFrame(() => resolve()))
  }, place)

/** Holds back the next responses of a service until the returned function is called. */
export async function holdResponses(page: Page, path: string, times = 1) {
  const events = new EventEmitter()
  const released = once(events, 'release')
  const arrived = once(events, 'arrived')
  let free = times
  let missing = times
  // Not with the option `times` of `page.route`: after the last request, the first response would
  // release all other held requests.
  const hold = async (route: Route) => {
    if (!free) return route.continue()
    free--
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
    if (!--missing) events.emit('arrived')
  }
  await page.route((url) => url.pathname.includes(path), hold)
  return async (): Promise<void> => {
    events.emit('release')
    await arrived
    // Time for the page to handle the response, or a test could miss a wrong reaction.
    await page.waitForTimeout(200)
  }
}

/** Repeats `read` until two results are equal: elements may still be loading or moving. */
export async function waitUntilStable<T>(read: () => Promise<T | undefined>): Promise<T> {
  for (let before = await read(); ; ) {
    await new Promise((resolve) => setTimeout(resolve, 100))
    const now = await read()
    if (now !== undefined && now === before) return now
    before = now
  }
}

/**
 * Waits for a message that the page or one of its frames shows for one or two seconds. On a busy
 * machine `locator.waitFor` could miss it, as it looks for the text only twice a second.
 */
export async function waitForToast(page: Page, text: string): Promise<void> {
  const isShown = (text: string) => {
    const textOf = (shown?: Document | null): string => {
      const phone = shown?.querySelector('sandbox-host')?.shadowRoot
      const frames = [...(shown?.querySelectorAll('iframe') ?? [])]
      const texts = frames.map(({ contentDocument }) => textOf(contentDocument))
      return [shown?.body?.textContent, phone?.textContent, ...texts].join(' ')
    }
    return textOf(document).includes(text)
  }
  await page.waitForFunction(isShown, text, { polling: 50 })
}
