/*
 * Checks the post lists of sections when responses are late, the screen is rotated or a post is
 * slow to open. Expected titles are taken from the service or from the list itself, not written
 * into the tests. Delays are set up before the tap they should affect, and positions are compared
 * after the layout has settled.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import type { PostCardItem } from '../src/core/records'
import { holdResponses, openPage, scrollTo, waitUntilStable } from './browser'

const POSTS = '/qzgw/app/user/v1/sections/posts/list/get'

/**
 * Asks the service directly, bypassing the page, for the titles in the order in which the list
 * should show them.
 */
async function titlesOf(page: Page, categoryId: string): Promise<string[]> {
  const data = { sectionId: '101', categoryId, limit: 20, orderBy: '0' }
  const answer = await page.request.post(inject('origin') + POSTS, { data })
  return (await answer.json()).data.map(({ title }: PostCardItem) => title)
}

async function choose(page: Page, category: string): Promise<void> {
  await page.locator('.van-dropdown-menu__item').first().tap()
  await page.getByRole('button', { name: category, exact: true }).tap()
}

const firstTitle = (page: Page) => page.locator('.list-item .title').first()

test('late posts of an earlier filter are not shown after choosing another one', async () => {
  const page = await openPage('index', '/list?id=101')
  await firstTitle(page).waitFor()
  const [slow, quick] = await Promise.all([titlesOf(page, '1011'), titlesOf(page, '1012')])
  // With equal first titles, the checks below could not tell the two filters apart.
  expect(slow[0]).not.toBe(quick[0])

  const letGo = await holdResponses(page, POSTS)
  await choose(page, '新人求助')
  await choose(page, '经验分享')
  await page.getByText(quick[0], { exact: true }).waitFor()
  await letGo()
  expect(await firstTitle(page).textContent()).toBe(quick[0])
  expect(await page.getByText(slow[0], { exact: true }).count()).toBe(0)
})

test('a picture section has two columns and keeps its position when the phone is rotated', async () => {
  const page = await openPage('index', '/list?id=110')
  const cards = page.locator('.water-flow-card')
  await cards.first().waitFor()
  // Cards in the same column share their left edge, so the number of distinct values is the number
  // of columns.
  const lefts = await cards.evaluateAll((all) => all.map((card) => card.getBoundingClientRect().x))
  expect(new Set(lefts).size).toBe(2)

  const list = page.locator('.scroll')
  // Finds the card that crosses the top edge of the screen. One from -120 to 180 qualifies, while
  // one that ends exactly at 0 does not.
  const topCard = () =>
    cards.evaluateAll(
      (all) =>
        all.find((card) => {
          const { top, bottom } = card.getBoundingClientRect()
          return top <= 0 && bottom > 0
        })?.textContent,
    )
  await scrollTo(list, 1500)
  const before = await waitUntilStable(topCard)
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 }
  await page.setViewportSize({ width: height, height: width })
  // The wider cards show that the layout has followed the rotation. Before that, the old position
  // would match trivially.
  await expect.poll(() => cards.first().evaluate((card) => card.clientWidth)).toBeGreaterThan(300)
  await expect.poll(topCard).toBe(before)
})

test('a tapped post shows its title before the service has responded', async () => {
  const page = await openPage('index', '/list?id=101')
  const title = (await firstTitle(page).textContent()) ?? ''
  await page.waitForLoadState('networkidle')
  // The post itself is delayed by a minute, so the title must come from what the list already
  // knows.
  const fault = { match: 'GET /qzapi/app/user/v1/posts/', kind: 'wait', ms: 60000 }
  await page.request.post(`${inject('origin')}/sandbox/faults`, { data: fault })
  await firstTitle(page).tap()
  await page.waitForURL('**/detail/**')
  await page.getByText(title, { exact: true }).first().waitFor()
})
