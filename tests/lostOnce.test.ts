/*
 * Loads pages while the sandbox drops requests, and checks that their content still arrives
 * without a reload by the test. Faults are posted before the first navigation, so that even the
 * earliest requests meet them. One test loses things once and lets the page recover alone or
 * through repeated taps; the other keeps replies failing until the connection returns.
 */
import type { Page } from 'playwright-core'
import { inject, test, vi } from 'vitest'
import { address, newPhone } from './browser'

interface Tried {
  name: string
  route: string
  /** What has to stand there in the end, though nobody does anything for it. */
  parts: string[]
  /** Loads with its first tap, which may only say that the file did not come. */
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

const open = async ({ name, route }: Tried, faults: object[]): Promise<Page> => {
  const page = await (await newPhone()).newPage()
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: faults })
  await page.goto(address(name, route, 'messenger').replace('#', '&user=staff#'))
  return page
}

test('no part of a page stays away because its file or its answer was lost once', async () => {
  const once = { kind: 'drop', times: 1, each: true }
  const check = async (tried: Tried) => {
    const page = await open(tried, [once, { ...once, match: '/assets/' }])
    for (const part of tried.parts) await page.locator(part).first().waitFor({ timeout: 30000 })
    if (!tried.tap) return
    const { button, opens } = tried.tap
    // Tap and wait are repeated as one step. If the first tap is spent on a failed load, nothing
    // opens within 2 seconds, and vi.waitFor taps again for up to 30 seconds.
    const tap = async () => {
      await page.locator(button).tap()
      await page.locator(opens).first().waitFor({ timeout: 2000 })
    }
    await vi.waitFor(tap, { timeout: 30000 })
  }
  await Promise.all(pages.map(check))
}, 60000)

test('what failed without a line loads by itself when that is back', async () => {
  const page = await (await newPhone()).newPage()
  const faults = `${inject('origin')}/sandbox/faults`
  await page.request.post(faults, { data: [{ match: '/reply', kind: 'drop' }] })
  await page.goto(address('detail', '/floor?commentId=10030001&uuid=1003'))
  await page.getByText('点击重试').waitFor()
  // The fault is lifted while the page is offline, so the replies can only arrive after the
  // connection is back. Nothing taps 点击重试.
  await page.context().setOffline(true)
  await page.request.delete(faults)
  await page.context().setOffline(false)
  await page.locator('.comment-card-item').first().waitFor()
})
