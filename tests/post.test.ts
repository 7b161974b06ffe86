/*
 * Follows the page of a post through loading, failing, scrolling, leaving and coming back. Several
 * tests put the network into a chosen order: a route holds a request until a promise resolves, and
 * the test lets it go once the state in question is on the screen. Routes and listeners are set
 * before the step that triggers their requests, as they do not see earlier ones. Visits to
 * `about:blank` leave the document, whereas a change of the hash keeps it.
 */
import { expect, inject, test } from 'vitest'
import { address, holdResponses, newPhone, openPage, scrollTo, waitForToast } from './browser'

test('the page of a deleted post stays open while another page covers it', async () => {
  const page = await openPage('detail', '/index?uuid=1025', 'app')
  const setCovered = (value: boolean) => page.evaluate(`__host.setCovered(${value})`)
  await page.getByText('帖子不存在').waitFor()
  await setCovered(true)
  // Four seconds exceed the delay after which such a page closes, so it is the cover that keeps it
  // open.
  await page.waitForTimeout(4000)
  expect(await page.getByText('帖子不存在').isVisible()).toBe(true)
  await setCovered(false)
  await page.getByText('页面已关闭').waitFor()
})

test('after quick changes between posts, the last one is shown with its own comments', async () => {
  const page = await openPage('detail', '/index?uuid=1023')
  await page.getByRole('heading', { name: '今天的云很好看' }).waitFor()
  // The promise runs its function at once, so `letGo` is replaced before the test can call it; the
  // empty function only satisfies the type checker.
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  // Holds the requests for 1001 from the visits below, while the other posts answer at their own
  // pace.
  await page.route('**/posts/1001', async (route) => {
    await held
    await route.continue()
  })
  await page.evaluate(async () => {
    // Post 1001 comes up three times and 1020 is last, so a held answer belongs to a page already
    // left.
    const ids = ['1001', '1018', '1026', '1001', '1017', '1025', '1002', '1033', '1001', '1020']
    for (const id of ids) {
      window.location.hash = `/index?uuid=${id}`
      await new Promise((resolve) => setTimeout(resolve, 40))
    }
  })
  const title = page.getByRole('heading', { name: '资料下载' })
  await title.waitFor()
  const late = page.waitForResponse('**/posts/1001')
  letGo()
  // Until the late answer is complete, the checks below would prove nothing.
  await (await late).finished()
  await page.locator('[data-comment-id]').first().waitFor()

  expect(await title.isVisible()).toBe(true)
  const comments = await page.locator('[data-comment-id]').all()
  // The id of a comment begins with the number of its post.
  for (const comment of comments)
    expect(await comment.getAttribute('data-comment-id')).toMatch(/^1020/)
})

test.each([
  { post: '1025', says: '帖子不存在' },
  { post: '1026', says: '您暂无权限访问' },
])('post $post does not open and says $says', async ({ post, says }) => {
  const page = await openPage('detail', `/index?uuid=${post}`)
  await page.getByText(says).waitFor()
  expect(await page.locator('#detail').isVisible()).toBe(false)
})

test.each(['http500', 'drop'])('a post that fails to load (%s) can be retried', async (kind) => {
  const phone = await newPhone()
  // No `times` here, so the fault lasts until the click removes its cookie.
  const value = encodeURIComponent(JSON.stringify({ match: 'GET posts/1023', kind }))
  await phone.addCookies([{ name: 'sandbox_fault', value, url: inject('origin') }])
  const page = await phone.newPage()
  await page.goto(address('detail', '/index?uuid=1023'))
  // The click itself ends the fault. Earlier, the page could load the post without the click, as it
  // also retries by itself.
  await page.evaluate(() => {
    const endFault = () => {
      // biome-ignore lint/suspicious/noDocumentCookie: the cookie store would delete it too late.
      document.cookie = 'sandbox_fault=; path=/; max-age=0'
    }
    // `true` selects the capture phase: the cookie is gone before the button's own handler sends
    // the new request.
    document.addEventListener('click', endFault, true)
  })
  await page.getByText('重试').click()
  await page.getByText('下午五点半').waitFor()
})

test('scripts that an author has typed into a post never run', async () => {
  const page = await openPage('detail', '/index?uuid=1002')
  await page.getByText('下面每一行都想运行脚本').waitFor()
  await page.locator('.user-content').getByText('矢量图').click()
  // `all` takes the links present at this moment and does not wait, which the lines above have
  // done.
  for (const link of await page.locator('.user-content a').all()) await link.click()
  expect(await page.evaluate(() => 'hacked' in window)).toBe(false)
})

test('the text of a post is shown before the main script has loaded', async () => {
  const page = await (await newPhone()).newPage()
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  await page.route(/assets\/new-.*\.js/, async (route) => {
    await held
    await route.continue()
  })
  // The text must also appear if the styles load later than the post.
  const answered = page.waitForResponse(/posts\/1001$/)
  await page.route(/assets\/new-.*\.css/, async (route) => {
    await (await answered).finished()
    await route.continue()
  })
  // By default, `goto` waits for the load event, which the held script would delay without end, as
  // `letGo` comes later.
  await page.goto(address('detail', '/index?uuid=1001'), { waitUntil: 'commit' })
  await page.getByText('欢迎加入').waitFor()
  letGo()
  await page.locator('.main-build').getByText('欢迎加入').waitFor()
  // The main script must take over the early text and not add a second copy.
  expect(await page.getByText('欢迎加入').count()).toBe(1)
})

test('a post keeps its scroll position after opening another post or site and going back', async () => {
  const page = await openPage('detail', '/index?uuid=1001')
  const box = page.locator('.page-container-scroll')
  const top = () => box.evaluate((element) => element.scrollTop)
  await page.locator('#autotest-detail-comment-1').waitFor()
  await scrollTo(box, 600)
  await expect.poll(top).toBeGreaterThan(500)
  await page.evaluate(() => {
    window.location.hash = '/index?uuid=1023'
  })
  await page.getByRole('heading', { name: '今天的云很好看' }).waitFor()
  // A post opened for the first time starts at the top and does not inherit the scroll position.
  expect(await top()).toBe(0)
  await page.evaluate(() => window.history.back())
  await page.getByRole('heading', { name: '写给新同事' }).waitFor()
  // Not exactly 600: rows above the text may load later.
  await expect.poll(top).toBeGreaterThan(500)
  // Wait for the comments: the page then restores the position again, which would undo a scroll.
  await page.locator('#autotest-detail-comment-1').waitFor()
  await page.evaluate(() => new Promise(requestAnimationFrame))

  // After a visit to another site, this position exists only once the comments have loaded.
  await expect.poll(() => scrollTo(box, 3600).then(top)).toBeGreaterThan(3500)
  await page.goto('about:blank')
  await page.goBack()
  await expect.poll(top).toBeGreaterThan(3500)
})

test('a new like is still shown after leaving the site and going back', async () => {
  const page = await openPage('detail', '/index?uuid=1001')
  const like = page.locator('#autotest-detail-mainbuilding-like')
  const isGiven = () => like.getAttribute('aria-pressed')
  await like.tap()
  await expect.poll(isGiven).toBe('true')
  await page.goto('about:blank')
  await page.goBack()
  await expect.poll(isGiven).toBe('true')
})

test('the text does not move when pictures and the summary appear', async () => {
  const page = await (await newPhone()).newPage()
  let letGo = () => {}
  const held = new Promise<void>((resolve) => {
    letGo = resolve
  })
  // Held back so that the position is measured while the pictures and the summary are still
  // missing.
  await page.route(/assets\/(elements|comments)-.*\.js/, async (route) => {
    await held
    await route.continue()
  })
  // The summary's response arrives first, so the page can reserve space for it from the start.
  const summaryLoaded = page.waitForResponse(/post\/summary/)
  await page.route('**/posts/1001', async (route) => {
    await (await summaryLoaded).finished()
    await route.continue()
  })
  await page.goto(address('detail', '/index?uuid=1001'))
  const text = page.locator('.main-build').getByText('中午十一点半以后')
  await page.locator('.summary-place').waitFor()
  const before = await text.boundingBox()
  letGo()
  await page.locator('.qz-content-image').first().waitFor()
  await page.locator('.ai-summray').first().waitFor()
  // Compared without tolerance: a shift of one pixel fails.
  expect((await text.boundingBox())?.y).toBe(before?.y)
})

test.each([
  { host: 'browser', place: 0 },
  { host: 'messenger', place: 0 },
  { host: 'app', place: 300 },
] as const)(
  'in the $host, a late summary moves the text only if the user has not scrolled down',
  async ({ host, place }) => {
    const page = await (await newPhone()).newPage()
    const answer = await holdResponses(page, '/post/summary/')
    await page.goto(address('detail', '/index?uuid=1001', host))
    await page.locator('.comment-card').first().waitFor()
    // Turns scroll anchoring off, because not every browser supports it.
    await page.addStyleTag({ content: '* { overflow-anchor: none !important }' })
    await scrollTo(page.locator('.page-container-scroll'), place)
    const text = page.locator('.main-build').getByText('中午十一点半以后')
    const top = async () => Math.round((await text.boundingBox())?.y ?? 0)
    // Measured after the scroll, which moves the text itself.
    const before = await top()
    await answer()
    await page.locator('.main-build .ai-summray').waitFor()
    // Only the app starts scrolled down. A text at 200 must end at 260 with `place` 0, but stay
    // where it was with `place` 300.
    await expect.poll(top).toBe(place ? before : before + 60)
  },
)

test('the navigation bar shows the title of a post once it has scrolled out of the screen', async () => {
  const page = await openPage('detail', '/index?uuid=1018', 'app')
  const bar = page.locator('.detail-nav-bar')
  // At first the bar shows the section, as the title is still on the screen.
  await bar.getByText('读书观影').waitFor()
  await page.getByText('冬至的最后一页').scrollIntoViewIfNeeded()
  await scrollTo(page.locator('.page-container-scroll'), 400)
  await bar.getByText('慢慢走，也会到').waitFor()
})

test('the review buttons disappear once a moderator has approved a post', async () => {
  const page = await (await newPhone()).newPage()
  const moderator = address('detail', '/index?uuid=1027', 'app')
  await page.goto(moderator.replace('#', '&user=moderator&admin=1#'))
  await page.locator('#autotest-detail-mainbuild-approve').click()
  await page.locator('.van-dialog__confirm').click()
  await page.locator('#autotest-detail-mainbuild-approve').waitFor({ state: 'detached' })
})

test.each(['browser', 'messenger', 'app'] as const)(
  'in the %s, text can be copied only where the post allows it',
  async (host) => {
    const page = await openPage('detail', '/index?uuid=1029', host)
    // Selects the whole article by script and returns what the browser marked; where the post
    // forbids copying, that is an empty text.
    const marked = () =>
      page.evaluate(() => {
        const article = document.querySelector('.main-build')
        if (article) window.getSelection()?.selectAllChildren(article)
        return window.getSelection()?.toString()
      })
    await page.getByText('离开工位请锁屏').waitFor()
    await expect.poll(marked).toBe('')
    if (host !== 'browser') {
      const protection = () =>
        page.evaluate(() => {
          const calls = (window as { __hostCalls?: { name: string; args: unknown }[] }).__hostCalls
          const asked = calls?.filter(({ name }) => name.endsWith('setVisualEffectOnCapture'))
          // `filter` returned a new list, so `pop` takes the latest request and leaves the record
          // intact. The latest one counts, because it decides the present state.
          return asked?.pop()?.args
        })
      await expect.poll(protection).toEqual({ visualEffect: 'hidden' })
    }
    await page.evaluate(() => {
      // The document stays the same, so the protection of the first post must be lifted for the
      // next.
      window.location.hash = '/index?uuid=1023'
    })
    await page.getByText('下午五点半').waitFor()
    await expect.poll(marked).toContain('下午五点半')
  },
)

test('a loading post shows the data from its list, but not after a reload or if hidden from guests', async () => {
  const phone = await newPhone()
  const page = await phone.newPage()
  // The record must be stored under the origin of the site, hence the visit to `/guest`. The blank
  // page in between makes the next visit a full load; without it, only the hash would change.
  // Fields in `record` are added to the defaults or override them.
  const open = async (record: object) => {
    await page.goto(address('detail', '/guest'))
    await page.evaluate(
      (text) => window.localStorage.setItem('qz_app_common_nextpage_data', text),
      JSON.stringify({ uuid: '1023', title: '旧标题', status: 1, fields: [], ...record }),
    )
    await page.goto('about:blank')
    await page.goto(address('detail', '/index?uuid=1023'))
  }
  // This handler does nothing, so the post stays loading, and a title on the screen can come from
  // the stored record only.
  await page.route('**/posts/1023', () => {})
  const old = page.getByRole('heading', { name: '旧标题' })
  await open({})
  await old.waitFor()
  // The stored title must serve the first load alone.
  await page.reload()
  // The loading sign proves that the page has started, so the missing title is not just late.
  await page.locator('.loading-page').waitFor()
  expect(await old.count()).toBe(0)
  await open({ isHide: 1 })
  await page.locator('.loading-page').waitFor()
  expect(await old.count()).toBe(0)
})

test('a tap on a related video that was deleted returns to the previous post', async () => {
  const page = await openPage('detail', '/index?uuid=1008', 'app')
  // The answer says that the post is gone and carries no data, which the page must turn into a
  // message and a step back.
  const gone = { status: '69005', message: '', data: null }
  await page.route('**/posts/1010', (route) => route.fulfill({ json: gone }))
  const title = page.getByRole('heading', { name: '园区的一天' })
  await title.waitFor()
  const related = page.locator('.video-album', { hasText: '番茄牛腩煲' })
  await Promise.all([waitForToast(page, '帖子不存在'), related.tap()])
  await title.waitFor()
  // Longer than the delay after which the page of a deleted post closes.
  await page.waitForTimeout(3500)
  expect(await title.isVisible()).toBe(true)
})

test('a preview opened by QR code requests neither share data nor comments', async () => {
  const page = await (await newPhone()).newPage()
  const requestedUrls: string[] = []
  page.on('request', (request) => requestedUrls.push(request.url()))
  await page.goto(address('detail', '/index?qrcodeId=1003', 'messenger'))
  await page.getByText('满一千楼').waitFor()
  // There is no event for a request that stays away, so late ones get a second to show up.
  await page.waitForTimeout(1000)
  expect(requestedUrls.filter((url) => /share\/post\/info|comment\/list/.test(url))).toEqual([])
})
