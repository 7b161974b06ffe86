import { readdirSync, readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { Hono } from 'hono'
import { type Browser, type BrowserContext, chromium, devices, type Page } from 'playwright-core'
import { servePackages } from '../sandbox/packages'
import { createSandbox, listen } from '../sandbox/server'
import { packages } from '../zqs/packages'
import { buildPackages, localDist } from './build'
import { ensureChromium } from './chromium'

const RUNS = 5

const phone = { cpuSlowdown: 4, latency: 150, kilobytesPerSecond: 200 }

const uuid = process.env.POST ?? '1001'

/**
 * A minimal page that only loads the post and shows its text. Results are given as multiples of its
 * time, so that they hardly depend on the speed of this machine.
 */
const barePage = `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>bare</title><h1></h1><div></div><script>
fetch('/qzapi/app/user/v1/posts/${uuid}').then((r) => r.json()).then(({ data }) => {
  document.querySelector('h1').textContent = data.title
  document.querySelector('div').textContent =
    data.fields.find((field) => field.fieldType === 'CONTENT').fieldValue.replace(/<[^>]*>/g, '')
})</script>`

/** Milliseconds from the start of the navigation. Scripts that load later are not counted. */
const WATCHED = 6000

interface PostRun {
  /** Milliseconds from the start of the navigation until the text is shown. */
  text: number
  /** Milliseconds until the main script has rendered the whole post. */
  post: number
  comment: number
  /** Like `text`, but on a second visit, with all files in the cache. */
  textAgain: number
  /** Compressed size of all loaded scripts, in kilobytes. */
  weight: number
  files: number
  /** Longest task after the post is shown, in milliseconds. Touches get no reaction during it. */
  task: number
}

async function newPhone(browser: Browser): Promise<BrowserContext> {
  const context = await browser.newContext(devices['Pixel 7'])
  await context.addInitScript(() => {
    const tasks: [number, number][] = []
    Object.assign(window, { tasks })
    new PerformanceObserver((list) => {
      for (const { startTime, duration } of list.getEntries()) tasks.push([startTime, duration])
    }).observe({ type: 'longtask', buffered: true })
  })
  return context
}

async function open(context: BrowserContext, url: string): Promise<Page> {
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: phone.latency,
    downloadThroughput: phone.kilobytesPerSecond * 1024,
    uploadThroughput: (phone.kilobytesPerSecond / 4) * 1024,
  })
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: phone.cpuSlowdown })
  await page.goto(url, { waitUntil: 'commit' })
  return page
}

/** Waits for an element with the text. Returns the milliseconds since the navigation started. */
async function shownIn(page: Page, selector: string, text = ''): Promise<number> {
  const found = await page.waitForFunction(
    ([selector, text]) =>
      document.querySelector(selector)?.textContent?.includes(text) && performance.now(),
    [selector, text],
    { polling: 'raf', timeout: 60000 },
  )
  return (await found.jsonValue()) as number
}

const TEXT = '#app, div:not(.htmlfullLoading)'

async function measureBare(browser: Browser, url: string, text: string): Promise<number> {
  const context = await newPhone(browser)
  const time = await shownIn(await open(context, url), TEXT, text)
  await context.close()
  return time
}

async function measurePost(browser: Browser, url: string, text: string): Promise<PostRun> {
  const context = await newPhone(browser)
  const page = await open(context, url)
  const times = {
    text: await shownIn(page, TEXT, text),
    post: await shownIn(page, '.main-build'),
    comment: await shownIn(page, '.comment-list .comment-card'),
  }
  await page.waitForFunction((end) => performance.now() > end, WATCHED, { polling: 100 })
  const load = await page.evaluate(
    ([post, end]) => {
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
      // A preloaded script has a second entry without a size, for its use from the cache.
      const scripts = files.filter(
        ({ name, transferSize, responseEnd }) =>
          /\.js$/.test(name.split('?')[0]) && transferSize > 0 && responseEnd <= end,
      )
      const { tasks } = window as unknown as { tasks: [number, number][] }
      return {
        files: scripts.length,
        weight: scripts.reduce((sum, file) => sum + file.encodedBodySize, 0) / 1024,
        task: Math.max(0, ...tasks.filter(([start]) => start >= post).map(([, time]) => time)),
      }
    },
    [times.post, WATCHED],
  )
  await page.close()
  const textAgain = await shownIn(await open(context, url), TEXT, text)
  await context.close()
  return { ...times, ...load, textAgain }
}

const median = (values: number[]) => [...values].sort((a, b) => a - b)[values.length >> 1]

function printWeights(): void {
  for (const name of Object.keys(packages)) {
    const folder = join(localDist, name)
    const files = (readdirSync(folder, { recursive: true }) as string[])
      .filter((file) => /\.(js|css|html)$/.test(file))
      .map((file) => ({ file, size: gzipSync(readFileSync(join(folder, file))).length / 1024 }))
      .sort((a, b) => b.size - a.size)
    const sum = files.reduce((sum, { size }) => sum + size, 0)
    console.log(`\n${name}: ${sum.toFixed(0)} KB compressed`)
    for (const { file, size } of files.slice(0, 12))
      console.log(`${size.toFixed(1).padStart(8)}  ${file}`)
  }
}

/** `npm run bench`: measures how fast a post loads on a slow phone, and the size of built files. */
export async function run(): Promise<void> {
  await buildPackages()
  printWeights()

  const app = new Hono()
  app.get('/h5/bare.html', (c) => c.html(barePage))
  app.route('/', createSandbox())
  app.route('/', servePackages(localDist))
  const server = await listen(app, 0)
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`
  const { data } = await (await fetch(`${origin}/qzapi/app/user/v1/posts/${uuid}`)).json()
  const content = data.fields.find((field: { fieldType: string }) => field.fieldType === 'CONTENT')
  const text = content.fieldValue.replace(/<[^>]*>/g, '\n').match(/[^\s&[\]]{8,}/)[0]

  const browser = await chromium.launch({ executablePath: ensureChromium() })
  // `host=none` leaves out the script that simulates a phone's apps: real phones don't load it.
  const post = `${origin}/h5/detail/new.html?host=none#/index?uuid=${uuid}`
  const bareTimes: number[] = []
  const runs: PostRun[] = []
  // Alternates between both pages, so that other work on this machine slows down both equally.
  for (let i = 0; i < RUNS; i++) {
    bareTimes.push(await measureBare(browser, `${origin}/h5/bare.html`, text))
    runs.push(await measurePost(browser, post, text))
  }
  await browser.close()

  const bare = median(bareTimes)
  const middle = (key: keyof PostRun) => median(runs.map((run) => run[key]))
  const line = (name: string, value: string, goal = '') =>
    console.log(`  ${name.padEnd(24)}${value.padStart(8)}${goal && `   (goal: ${goal})`}`)
  const times = (key: keyof PostRun) => (middle(key) / bare).toFixed(2)
  console.log(`\nA post on a slow phone, median of ${RUNS}, in times of a bare static page:`)
  line('bare page', `${bare.toFixed(0)} ms`)
  line('text', times('text'), '1.3')
  line('text at second visit', times('textAgain'), 'no more than at the first')
  line('whole post', times('post'), '2.4')
  line('first comment', times('comment'), '3.5')
  console.log(`In its first ${WATCHED / 1000} s:`)
  line('scripts', `${middle('weight').toFixed(0)} KB`, '220')
  line('script files', middle('files').toFixed(0))
  line('longest task after it', `${middle('task').toFixed(0)} ms`, '200')
  process.exit(0)
}
