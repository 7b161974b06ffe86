import { type Browser, type BrowserContext, chromium, devices, type Page } from 'playwright-core'
import { afterAll, inject, onTestFinished } from 'vitest'
import { findChromium } from '../tools/chromium'

let browser: Promise<Browser> | undefined
afterAll(async () => (await browser)?.close())

export type HostName = 'browser' | 'messenger' | 'app' | 'legacy-app' | 'pc'

/** A phone of its own, in a community of its own: what one test writes or breaks meets no other. */
export async function newPhone(): Promise<BrowserContext> {
  browser ??= chromium.launch({ executablePath: findChromium() })
  const context = await (await browser).newContext({ ...devices['Pixel 7'], locale: 'zh-CN' })
  onTestFinished(() => context.close())
  const world = { name: 'sandbox_world', value: String(Math.random()), url: inject('origin') }
  await context.addCookies([world])
  return context
}

const entryFiles: Partial<Record<HostName, string>> = {
  messenger: 'pexa.html',
  app: 'pexa.html',
  'legacy-app': 'index.html',
}

/** The address of a page, such as `address('detail', '/index?uuid=1001', 'app')`. */
export const address = (name: string, route: string, host: HostName = 'browser'): string => {
  const file = entryFiles[host] ?? 'new.html'
  return `${inject('origin')}/h5/${name}/${file}?host=${host}#${route}`
}

export async function openPage(name: string, route: string, host?: HostName): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.goto(address(name, route, host))
  return page
}
