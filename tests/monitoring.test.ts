/*
 * Withholds the answer to a page's report of its view, leaves for another page, and expects the
 * view to arrive from there together with the new one. Until `isUp` is set, the route collects
 * such views in `unanswered`; afterwards they go to `reported` and get a response.
 */
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { address, newPhone } from './browser'

test('a page view that its page could not report is reported by the next page', async () => {
  const phone = await newPhone()
  // Lets the real server answer and then replaces single top-level fields of its JSON.
  const changeAnswer = (address: string, changes: (answer: { data: object }) => object) =>
    phone.route(address, async (route) => {
      const answer = await (await route.fetch()).json()
      await route.fulfill({ json: { ...answer, ...changes(answer) } })
    })
  const oxmConfig = { env: 'prod', appKeys: { prod: 'community' } }
  await changeAnswer('**/user/v1/configuration', ({ data }) => ({ data: { ...data, oxmConfig } }))
  await changeAnswer('**/trackerload?*', () => ({ intervalUpload: 100 }))
  const viewsIn = (route: Route): string[] =>
    JSON.parse(route.request().postData() ?? '')
      .data.filter(({ e }: { e: string }) => e === 'pv')
      .map(({ eid, url }: { eid: string; url: string }) => `${eid} ${url}`)
  const unanswered: string[] = []
  const reported: string[] = []
  let isUp = false
  await phone.route('**/xqa/p', async (route) => {
    const views = viewsIn(route)
    // Other reports get a response: until then, the page would not send the one with the view.
    if (!isUp && views.length) {
      unanswered.push(...views)
      // Without a response, the page cannot take the view as delivered.
      return
    }
    reported.push(...views)
    await route.fulfill({ body: 'ok' })
  })

  const page = await phone.newPage()
  await page.goto(address('detail', '/index?uuid=1001'))
  await expect.poll(() => unanswered, { timeout: 40000 }).toHaveLength(1)
  isUp = true
  await page.goto('about:blank')
  await page.goto(address('detail', '/index?uuid=1002'))

  // The first view has to return unchanged, with the same `eid` and address; order and further
  // views do not matter.
  const both = [unanswered[0], expect.stringContaining('uuid=1002')]
  await expect.poll(() => reported, { timeout: 40000 }).toEqual(expect.arrayContaining(both))
}, 90000)
