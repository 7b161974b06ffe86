import { expect, inject, test } from 'vitest'
import type { HostCall } from '../sandbox/hosts/page/types'
import { newPhone } from './browser'

const address = (route: string, host: string) =>
  `${inject('origin')}/h5/detail/index.html?host=${host}#${route}`

test('the older app shows a post, its settings and the pages opened from it', async () => {
  const page = await (await newPhone()).newPage()
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error.stack)))
  await page.goto(address('/index?uuid=1001', 'legacy-app'))
  await page.locator('.user-content-container').first().waitFor()
  const calls = () => page.evaluate(() => window.__hostCalls as HostCall[])
  const asked = (await calls())
    .filter(({ name }) => name === 'qz:QZ_FETCH')
    .map(({ args }) => (args as { data: { url: string } }).data.url)
  expect(asked.filter((url) => url === '/qzapi/app/user/v1/posts/1001')).toHaveLength(1)
  expect(asked.filter((url) => url.endsWith('/users/info'))).toHaveLength(1)

  const { body } = { body: page.locator('body') }
  await page.evaluate(() => {
    const app = window as unknown as Record<string, (value: number) => void>
    app.setFontStyle(5)
    app.setCurrentColorMode(1)
  })
  expect(await body.getAttribute('class')).toMatch(/large4-font-size/)
  expect(await body.getAttribute('class')).toMatch(/dark-mode/)
  expect(errors).toEqual([])
})

test('any other visitor reads the post in the current page', async () => {
  const page = await (await newPhone()).newPage()
  await page.goto(address('/index?uuid=1001', 'browser'))
  await page.waitForURL('**/h5/detail/new.html?host=browser#/index?uuid=1001')
  await page.locator('.user-content-container').first().waitFor()
})
