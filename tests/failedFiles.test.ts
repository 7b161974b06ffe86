/*
 * Checks how pages recover when files, services or the whole network fail. The failures come from
 * faults posted to the sandbox server, from routes in the browser or from its offline mode. Faults
 * are posted with `page.request`, which shares the cookies of the page, so both must belong to the
 * same phone. The pages retry by themselves, and several tests count these attempts, so their
 * numbers and pauses depend on the retry times of the pages.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test, vi } from 'vitest'
import { address, newPhone } from './browser'
import { fingersOn } from './fingers'

/**
 * A page to open under failures. `parts`, `button` and `opens` are Playwright selectors, where
 * `text=` searches for a text instead of an element's name or class.
 */
interface Tried {
  name: string
  route: string
  /** Elements that must appear without any action of the user. */
  parts: string[]
  /** The test repeats this tap until it works: the first one loads a script, which fails once. */
  tap?: { button: string; opens: string }
}

const pages: Tried[] = [
  {
    name: 'detail',
    route: '/index?uuid=1001',
    parts: ['#autotest-detail-comment-1', 'text=内容由AI大模型生成', 'text=我想说'],
    tap: { button: '#autotest-detail-navbar-operation', opens: '#autotest-detail-operation-close' },
  },
  { name: 'index', route: '/hot', parts: ['text=一千楼挑战', 'text=新人第一周'] },
  { name: 'space', route: '/user?module=reply', parts: ['text=今天中午的面', 'text=橘子汽水'] },
  {
    name: 'space',
    route: '/post',
    parts: ['.qz-editor-body'],
    tap: { button: '[role=tab]:text("投票")', opens: 'text=投票主题' },
  },
]

/**
 * Posts the faults before navigating, so they already apply to the first request of the page. The
 * user has to stand in the query, before the route: `?a=1#/hot` becomes `?a=1&user=staff#/hot`.
 */
const open = async ({ name, route }: Tried, faults: object[]): Promise<Page> => {
  const page = await (await newPhone()).newPage()
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })
  await page.goto(address(name, route, 'messenger').replace('#', '&user=staff#'))
  return page
}

test('a page is complete even if the first request for each file and service fails', async () => {
  // Used twice below, without `match` and for `/assets/`. With `each`, the one failure is counted
  // separately for each file or service, not once for all of them.
  const once = { kind: 'drop', times: 1, each: true }
  const check = async (tried: Tried) => {
    const page = await open(tried, [once, { ...once, match: '/assets/' }])
    for (const part of tried.parts) await page.locator(part).first().waitFor({ timeout: 30000 })
    if (!tried.tap) return
    const { button, opens } = tried.tap
    const opened = page.locator(opens).first()
    // Throws if nothing opens within two seconds, and `vi.waitFor` then calls it again.
    const tap = async () => {
      // An earlier tap may have worked late. What it has opened can cover the button.
      if (!(await opened.isVisible())) await page.locator(button).tap({ timeout: 5000 })
      await opened.waitFor({ timeout: 2000 })
    }
    await vi.waitFor(tap, { timeout: 30000 })
  }
  // The pages are checked at the same time, each on its own phone, so they have to fit into one
  // minute together.
  await Promise.all(pages.map(check))
}, 60000)

test('a failed style sheet of the HTML page is retried and keeps its place before the others', async () => {
  const page = await (await newPhone()).newPage()
  // Stays at 1 if the page repairs itself. A second load would mean that it got its styles by
  // reloading.
  let loads = 0
  page.on('load', () => loads++)
  let tries = 0
  // Aborts the requests 1 to 3 and lets the fourth one through.
  await page.route(/new-[^/]*\.css/, (route) => (++tries > 3 ? route.continue() : route.abort()))
  await page.goto(address('detail', '/index?uuid=1001'))
  await expect.poll(() => tries).toBeGreaterThan(3)
  // `sheet` is null until the file has loaded. The position matters because, of equally specific
  // rules, the later one wins: moved to the end, this sheet would override the others.
  const isFirst = () =>
    page.evaluate(() => {
      const [sheet] = document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')
      return Boolean(sheet.sheet) && sheet.href.includes('new-')
    })
  await expect.poll(isFirst).toBe(true)
  expect(loads).toBe(1)
})

test('the page offers to reload if a script can be downloaded but not run', async () => {
  const page = await (await newPhone()).newPage()
  // The same address fails for a script element but works for a download with `fetch`.
  await page.route(/FloatingBubble-[^/]*\.js/, (route) =>
    route.request().resourceType() === 'script' ? route.abort() : route.continue(),
  )
  await page.goto(address('detail', '/index?uuid=1001'))
  await page.getByText('页面没有加载完整').waitFor()
})

test('a tap that needs a missing file tells the user that there is no network', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('space', '/user?module=feedback'))
  const anonymous = page.getByRole('switch').first()
  await anonymous.waitFor()
  // The page goes offline only once the switch is there, so what is missing is what the tap
  // requests.
  await page.context().setOffline(true)
  await anonymous.tap()
  await page.getByText('网络连接断开').waitFor()
})

test('a question whose files load slowly shows a loading sign until it appears', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('space', '/user?module=feedback'))
  const anonymous = page.getByRole('switch').first()
  await anonymous.waitFor()
  // Files that the page still loads by itself would otherwise be delayed too, and not just those
  // that the tap needs.
  await page.waitForLoadState('networkidle')
  const faults = `${inject('origin')}/sandbox/faults`
  await page.request.post(faults, { data: [{ match: '/assets/', kind: 'wait', ms: 3000 }] })
  await anonymous.tap()
  // The limit is shorter than the delay of three seconds, so the sign has to appear while the
  // files are still on their way.
  await page.locator('.qz-full-loading > *').waitFor({ timeout: 2500 })
  await page.getByText('确定要匿名提交吗').waitFor()
})

test('failed content reloads by itself when the network is back', async () => {
  const page = await (await newPhone()).newPage()
  const faults = `${inject('origin')}/sandbox/faults`
  // Without `times` the fault stays until it is deleted, so the page's own retries fail as well.
  await page.request.post(faults, { data: [{ match: '/reply', kind: 'drop' }] })
  await page.goto(address('detail', '/floor?commentId=10030001&uuid=1003'))
  await page.getByText('点击重试').waitFor()
  // While the page is offline, no retry can succeed between deleting the old fault and posting the
  // new one.
  await page.context().setOffline(true)
  await page.request.delete(faults)
  // The first request can still fail, as the connection may not be ready yet.
  await page.request.post(faults, { data: [{ match: '/reply', kind: 'drop', times: 1 }] })
  await page.context().setOffline(false)
  await page.locator('.comment-card-item').first().waitFor()
})

test('a tap hits its button, although the touch makes a failed picture above it load again', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('detail', '/index?uuid=1001'))
  let requests = 0
  await page.route(/flower-9/, (route) => (++requests > 3 ? route.continue() : route.abort()))
  await page.locator('#autotest-detail-mainbuild').evaluate((post) => {
    const text = document.createElement('p')
    text.innerHTML = '<img src="/qzmedia/tinyimage/flower-9_600x600.jpg"><br><button>打开</button>'
    // The button removes itself, so its disappearance below proves that the tap has hit it.
    text.querySelector('button')!.onclick = () => text.lastElementChild!.remove()
    post.prepend(text)
  })
  // The page itself retries after 0.4, 1.6 and 6.4 seconds. The touch must come before the last one.
  await expect.poll(() => requests).toBeGreaterThan(2)
  // A touch only retries pictures that failed some time ago: here at least 1.6 seconds.
  await page.waitForTimeout(1800)
  const button = page.getByRole('button', { name: '打开' })
  // The position is measured before the touch. The finger stays there, even if the picture gets
  // its height during the touch and would push the button down.
  const { x, y } = (await button.boundingBox())!
  const { press, lift } = await fingersOn(page)
  // Without waiting until a busy page confirms the touch, or this could become a long press.
  const pressed = press(x + 9, y + 9)
  await page.waitForTimeout(100)
  await Promise.all([pressed, lift()])
  await button.waitFor({ state: 'detached' })
  // Three requests were aborted before the touch. The fourth one shows that the touch did start
  // the picture again.
  await expect.poll(() => requests).toBe(4)
})
