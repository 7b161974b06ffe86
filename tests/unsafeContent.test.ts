/*
 * Loads pages while a server answer is rewritten on its way, so that HTML with intrusive CSS
 * reaches them as user content. `openChanged` sets up the rewriting before it navigates, and
 * `change` has to edit the parsed `data` in place, as its return value is dropped. The tests then
 * read computed styles, or tap an element that the CSS would cover.
 */
import { expect, test } from 'vitest'
import type { CommentAudit, PostField } from '../src/core/records'
import { address, newPhone } from './browser'

/** Opens a page whose responses from `path` are changed by `change`. */
async function openChanged<Data>(url: string, path: string, change: (data: Data) => void) {
  const page = await (await newPhone()).newPage()
  await page.route(`**/${path}`, async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    change(json.data)
    await route.fulfill({ response, json })
  })
  await page.goto(url)
  return page
}

test('the style sheet of an icon in a post changes nothing else on the page', async () => {
  const icon = '<svg><style>rect { fill: red } .user-content { opacity: 0 }</style><rect /></svg>'
  const url = address('detail', '/index?uuid=1001')
  const page = await openChanged(url, 'posts/1001', ({ fields }: { fields: PostField[] }) => {
    for (const field of fields) if (field.fieldType === 'CONTENT') field.fieldValue = icon
  })
  const shape = page.locator('.user-content rect')
  // Red proves that the style sheet is applied at all. Without this check, the one for the opacity
  // would also pass if the whole sheet were dropped.
  expect(await shape.evaluate((element) => getComputedStyle(element).fill)).toBe('rgb(255, 0, 0)')
  const text = page.locator('.user-content').first()
  expect(await text.evaluate((element) => getComputedStyle(element).opacity)).toBe('1')
})

test('a comment in the review queue cannot cover the others', async () => {
  const cover =
    '<p style="position: absolute; top: 0; left: -99px; width: 999px; height: 9999px">a</p>'
  const url = address('admin', '/replymng', 'app').replace('#', '&user=moderator&admin=1#')
  const path = 'comments/audit/*/list'
  const page = await openChanged(url, path, ({ list }: { list: CommentAudit[] }) => {
    Object.assign(list[0], { content: cover, contentKey: [] })
  })
  // This fails if another element covers the checkbox.
  await page.locator('.scroll-item').getByRole('checkbox').nth(1).tap({ timeout: 10_000 })
})
