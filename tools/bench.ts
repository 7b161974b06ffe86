import { readdirSync, readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { Hono } from 'hono'
import { type Browser, chromium, devices } from 'playwright-core'
import { servePackages } from '../sandbox/packages'
import { createSandbox, listen } from '../sandbox/server'
import { packages } from '../zqs/packages'
import { buildPackages, dist } from './build'
import { ensureChromium } from './chromium'

const RUNS = 7

/** A phone of some years ago on a weak mobile line. */
const phone = { cpuSlowdown: 4, latency: 150, kilobytesPerSecond: 200 }

const uuid = process.env.POST ?? '1001'

/** The least that a page can do for the same text: it sets what is possible on this machine. */
const barePage = `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>bare</title><h1></h1><div></div><script>
fetch('/qzapi/app/user/v1/posts/${uuid}').then((r) => r.json()).then(({ data }) => {
  document.querySelector('h1').textContent = data.title
  document.querySelector('div').textContent =
    data.fields.find((field) => field.fieldType === 'CONTENT').fieldValue.replace(/<[^>]*>/g, '')
})</script>`

interface Run {
  /** Milliseconds from the start of the navigation until the text stands on the page. */
  time: number
  /** The same until the program has drawn the post with all that belongs to it. */
  drawn: number
  /** Compressed kilobytes of scripts and styles loaded until then. */
  weight: number
}

async function measure(browser: Browser, url: string, text: string): Promise<Run> {
  const context = await browser.newContext(devices['Pixel 7'])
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
  const shownIn = async (selector: string): Promise<number> => {
    const found = await page.waitForFunction(
      ([selector, text]) =>
        document.querySelector(selector)?.textContent?.includes(text) && performance.now(),
      [selector, text],
      { polling: 'raf', timeout: 60000 },
    )
    return (await found.jsonValue()) as number
  }
  const time = await shownIn('#app, div:not(.htmlfullLoading)')
  const drawn = url.includes('bare') ? time : await shownIn('.main-build')
  const weight = await page.evaluate((time) => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const isCode = (file: PerformanceResourceTiming) => /\.(js|css)$/.test(file.name.split('?')[0])
    const loaded = files.filter((file) => isCode(file) && file.responseEnd <= time)
    return loaded.reduce((sum, file) => sum + file.encodedBodySize, 0) / 1024
  }, drawn)
  await context.close()
  return { time, drawn, weight }
}

const median = (values: number[]) => [...values].sort((a, b) => a - b)[values.length >> 1]

function printWeights(): void {
  for (const name of Object.keys(packages)) {
    const folder = join(dist, name)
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

/** `npm run bench`: how soon a post can be read on a slow phone, and what the packages weigh. */
export async function run(): Promise<void> {
  await buildPackages()
  printWeights()

  const app = new Hono()
  app.get('/h5/bare.html', (c) => c.html(barePage))
  app.route('/', createSandbox())
  app.route('/', servePackages(dist))
  const server = await listen(app, 0)
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`
  const { data } = await (await fetch(`${origin}/qzapi/app/user/v1/posts/${uuid}`)).json()
  const content = data.fields.find((field: { fieldType: string }) => field.fieldType === 'CONTENT')
  const text = content.fieldValue.replace(/<[^>]*>/g, '\n').match(/[^\s&[\]]{8,}/)[0]

  const browser = await chromium.launch({ executablePath: ensureChromium() })
  // Without the simulated host, whose script no phone ever loads.
  const pages = { bare: 'h5/bare.html', post: `h5/detail/new.html?host=none#/index?uuid=${uuid}` }
  const runs: Record<string, Run[]> = { bare: [], post: [] }
  // In turns, so that whatever else this machine does falls on both alike.
  for (let i = 0; i < RUNS; i++)
    for (const [name, page] of Object.entries(pages))
      runs[name].push(await measure(browser, `${origin}/${page}`, text))
  await browser.close()

  const time = (name: string) => median(runs[name].map((run) => run.time))
  const drawn = median(runs.post.map((run) => run.drawn))
  console.log(`\nFirst text of a post on a slow phone, median of ${RUNS}:`)
  console.log(`  bare static page  ${time('bare').toFixed(0)} ms`)
  console.log(`  post page         ${time('post').toFixed(0)} ms`)
  console.log(`  ratio             ${(time('post') / time('bare')).toFixed(2)} (goal: 2.30)`)
  console.log(
    `  the whole post    ${drawn.toFixed(0)} ms, ${(drawn / time('bare')).toFixed(2)} times`,
  )
  const weight = median(runs.post.map((run) => run.weight))
  console.log(`  scripts, styles   ${weight.toFixed(0)} KB (goal: 110)`)
  process.exit(0)
}
