/*
 * Uses the editor and the picture counter with mouse and keyboard instead of touch, on pages from
 * `openAtDesk`.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { address, newPhone } from './browser'

async function openAtDesk(url: string): Promise<Page> {
  const page = await (await newPhone({})).newPage()
  await page.goto(url)
  return page
}

test('with a mouse, text typed after an emoji is kept', async () => {
  const page = await openAtDesk(`${inject('origin')}/h5/gallery/index.html?host=app#/Editor`)
  await page.getByRole('textbox').click()
  await page.keyboard.type('hello')
  await page.getByRole('button', { name: '表情' }).click()
  await page.locator('.emoji-panel .cell').first().click()
  await page.keyboard.type('bye')
  // The number of the emoji is free, but it must stand between both words: `hello[emoji:12]bye`
  // passes, and `hello[emoji:12]` alone does not.
  await expect.poll(() => page.locator('#sent').textContent()).toMatch(/^hello\[emoji:\d+\]bye$/)
})

test('with a mouse, a click on the counter shows the next picture of a sale post', async () => {
  const page = await openAtDesk(address('detail', '/index?uuid=1017', 'messenger'))
  await page.getByText('1/3', { exact: true }).click()
  await page.getByText('2/3', { exact: true }).waitFor()
})
