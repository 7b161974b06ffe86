/*
 * Runs page checks in several browser engines through the small `EnginePage` interface, so a test
 * can only navigate and evaluate expression strings. Each test opens a page, some tell the sandbox
 * server which requests to disturb, and then expressions are polled until the page has reached the
 * expected state. Apart from the post with failing files, which also runs in `today`, the tests
 * run for `others`. That list can be empty, and then these tests do not exist on the machine.
 */
import { expect, inject, test } from 'vitest'
import { type EnginePage, others, today } from './engines'

/** Waits until the expression is true in the page. Errors while the page reloads count as false. */
const waitFor = (page: EnginePage, expression: string) =>
  expect.poll(() => page.look(expression).catch(() => false)).toBe(true)

/**
 * The text is pasted between single quotes, so it must not contain a quote, a backslash or a line
 * break. `innerText` leaves out text that styles hide.
 */
const shows = (text: string) => `document.body.innerText.includes('${text}')`

test.each(others)('pages of detail, index, space and admin open in $engine', async ({ open }) => {
  const page = await open()
  const pages = [
    ['detail', '/index?uuid=1001', '到公司的第一天'],
    ['index', '/hot', '点击榜'],
    ['space', '/user?module=home', '浏览历史'],
    ['admin', '/adminhome', '管理模式'],
  ]
  // The pages open one after another in the same browser page, so an uncaught error on an early
  // one is still in the list that is checked at the end.
  for (const [name, route, text] of pages) {
    await page.goto(`${inject('origin')}/h5/${name}/new.html?host=browser#${route}`)
    await waitFor(page, shows(text))
  }
  // An engine that does not record errors has no list and passes with the empty fallback.
  expect(page.errors ?? []).toEqual([])
})

/**
 * Registers the faults under a random cookie value and then gives the page the same cookie, so the
 * page's later requests carry the value that the faults were posted with. The address is relative
 * to `/h5/`.
 */
async function openWith(faults: object[], page: EnginePage, address: string): Promise<void> {
  const origin = inject('origin')
  const cookie = `sandbox_world=${Math.random()}`
  const body = JSON.stringify(faults)
  await fetch(`${origin}/sandbox/faults`, { method: 'POST', headers: { cookie }, body })
  // A cookie can only be set from a document of the same origin. A JSON file is such a document,
  // and it runs no script of the app before the cookie exists.
  await page.goto(`${origin}/h5/detail/descriptor.json`)
  await page.look(`document.cookie = '${cookie}; path=/'`)
  await page.goto(`${origin}/h5/${address}`)
}

/**
 * `failure` completes the test title, while `kind` and `times` go into the fault that the test
 * posts.
 */
const failures = [
  { failure: 'the first request for each file fails', kind: 'drop', times: 1 },
  { failure: 'a captive portal first responds with its own page', kind: 'notjson', times: 2 },
]
// Pairs each engine with each failure: three engines give 3 × 2 = 6 tests, `today` alone gives
// two.
test.each(
  [today, ...others].flatMap((engine) => failures.map((failure) => ({ ...engine, ...failure }))),
)('$engine shows a complete post even if $failure', async ({ open, kind, times }) => {
  const page = await open()
  const once = { match: '/assets/', kind, times, each: true }
  await openWith([once], page, 'detail/new.html?host=browser#/index?uuid=1001')
  await waitFor(page, `Boolean(document.querySelector('#autotest-detail-comment-1'))`)
  await waitFor(page, shows('我想说'))
  const sheets = `Array.from(document.querySelectorAll('link[rel=stylesheet]'))`
  // A style sheet that failed to load exists, but has no rules.
  const isThere = '({ sheet }) => Boolean(sheet && sheet.cssRules.length)'
  // The length is needed as well, because `every` is also true for an empty list.
  await waitFor(page, `${sheets}.length > 5 && ${sheets}.every(${isThere})`)
  // This comes after the waits: looked up earlier, the message could be absent just because the
  // page had not given up yet.
  expect(await page.look(shows('页面没有加载完整'))).toBe(false)
})

test.each(others)(
  'the emoji panel deletes one emoji with each tap in $engine',
  async ({ open }) => {
    const page = await open()
    await page.goto(`${inject('origin')}/h5/gallery/index.html?host=app#/Editor`)
    // Here WebKit runs on a computer with a mouse, for which the panel works differently.
    await page.look(`void (window.matchMedia = () => ({ matches: false }))`)
    // Waits first, as `click()` on a missing element would throw in the page.
    const tap = async (selector: string) => {
      await waitFor(page, `Boolean(document.querySelector('${selector}'))`)
      await page.look(`document.querySelector('${selector}').click()`)
    }
    const hasEmojis = (count: number) =>
      waitFor(page, `document.querySelectorAll('[role=textbox] .editor-emoji').length === ${count}`)
    await tap('[aria-label=表情]')
    for (const count of [1, 2, 3]) {
      await tap('.emoji-panel .cell')
      await hasEmojis(count)
    }
    await tap('.emoji-panel [aria-label=删除]')
    await hasEmojis(2)
  },
)

test.each(others)(
  'text fields get their full height while another style sheet loads in $engine',
  async ({ open }) => {
    const page = await open()
    const slow = { match: 'DurationField', kind: 'wait', ms: 1500 }
    // The two delays differ, so files that are requested together do not arrive together.
    const next = { match: 'VoteField', kind: 'wait', ms: 1800, times: 1, each: true }
    await openWith([slow, next], page, 'space/new.html?host=browser&user=staff#/post')
    // This is source text, not an element: each use searches the tab again, also after the page
    // has rendered it anew.
    const tab = `Array.from(document.querySelectorAll('[role=tab]')).find((tab) => tab.innerText === '投票')`
    await waitFor(page, `Boolean(${tab})`)
    await page.look(`${tab}.click()`)
    const fields = `Array.from(document.querySelectorAll('.vote-subject textarea'))`
    // With its padding, a field is higher than 40 pixels. If it computes its height before its
    // styles apply, the padding is missing.
    await waitFor(page, `${fields}.filter((field) => field.clientHeight > 40).length > 2`)
  },
)

test.each(others)(
  'the search field keeps its text after going back in $engine',
  async ({ open }) => {
    const page = await open()
    const field = `document.querySelector('#autotest-search-input')`
    await page.goto(`${inject('origin')}/h5/index/new.html?host=browser#/globalSearch`)
    await waitFor(page, `Boolean(${field})`)
    await page.look(`${field}.focus()`)
    // `insertText` writes at the cursor and fires input events as typing does, so the field must
    // have the focus first. Setting `value` would fire none.
    await page.look(`document.execCommand('insertText', false, '湖边')`)
    await page.look(`${field}.form.dispatchEvent(new Event('submit', { cancelable: true }))`)
    await waitFor(page, shows('橘猫'))
    // Loads another document, so that going back is a real history navigation and not a change of
    // route inside the page.
    await page.goto(`${inject('origin')}/h5/detail/descriptor.json`)
    await page.goBack()
    await waitFor(page, shows('橘猫'))
    // WebKit empties the field some milliseconds after it has restored the page.
    await new Promise((resolve) => setTimeout(resolve, 300))
    expect(await page.look(`${field}.value`)).toBe('湖边')
  },
)
