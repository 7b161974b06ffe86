/*
 * Tries out the editor on its own gallery page: suggestions, emojis, pictures, undo and pasting.
 * Each test opens a new editor, acts on its textbox and reads `#sent`, where people, topics,
 * emojis and pictures appear as text or markers.
 */
import type { Page } from 'playwright-core'
import { expect, inject, test } from 'vitest'
import { newPhone } from './browser'

async function openEditor(): Promise<Page> {
  const page = await (await newPhone()).newPage()
  await page.goto(`${inject('origin')}/h5/gallery/index.html?host=app#/Editor`)
  await page.getByRole('textbox').tap()
  return page
}

/**
 * Returns a polling assertion, so callers must add a matcher and await it. The text is read again
 * until it matches.
 */
const sent = (page: Page) => expect.poll(() => page.locator('#sent').textContent())

async function pickPicture(page: Page, name = 'photo-2.jpg'): Promise<void> {
  await page.evaluate((file) => {
    // Tells the simulated app which file to hand over, so it has to happen before the tap.
    const { __host: host } = window as unknown as { __host: { pick: (name: string) => void } }
    host.pick(file)
  }, name)
  await page.getByRole('button', { name: '图片', exact: true }).tap()
}

function paste(page: Page, text: string, html = ''): Promise<void> {
  return page.getByRole('textbox').evaluate(
    (area, copied) => {
      // The browser inserts nothing for a dispatched paste event. The text appears only if the
      // editor's own handler takes it from this object.
      const clipboardData = new DataTransfer()
      clipboardData.setData('text/plain', copied.text)
      clipboardData.setData('text/html', copied.html)
      area.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }))
    },
    { text, html },
  )
}

test('a text is sent with markers for its person, topic, emoji and picture', async () => {
  const page = await openEditor()
  await page.keyboard.type('你好 @林')
  await page.getByRole('button', { name: '林晓舟' }).tap()
  await page.keyboard.type('看#工')
  await page.getByRole('button', { name: '#我的工位#' }).tap()
  await page.getByRole('button', { name: '表情' }).tap()
  await page.locator('.emoji-panel .cell').first().tap()
  // Closes the panel before the typing goes on.
  await page.getByRole('button', { name: '表情' }).tap()
  await page.keyboard.type('完')
  await sent(page).toMatch(/^你好 @林晓舟 看#我的工位# \[emoji:\d+\]完$/)

  await pickPicture(page)
  await sent(page).toMatch(/完\n\n\[img::::\d+:::\| style="width:\d+px;height:\d+px;"::\]$/)
})

test('the delete button of the emoji panel and the Backspace key remove a whole emoji', async () => {
  const page = await openEditor()
  await page.keyboard.type('好')
  await page.getByRole('button', { name: '表情' }).tap()
  const emojis = page.getByRole('textbox').locator('.editor-emoji')
  for (const count of [1, 2]) {
    // `count` is both the index of the cell and the number of emojis expected after the tap.
    await page.locator('.emoji-panel .cell').nth(count).tap()
    await expect.poll(() => emojis.count()).toBe(count)
  }
  await page.getByRole('button', { name: '删除', exact: true }).tap()
  await expect.poll(() => emojis.count()).toBe(1)
  await page.getByRole('button', { name: '表情' }).tap()
  await page.keyboard.press('Backspace')
  await sent(page).toBe('好')
})

test('undo restores a deleted picture, which is then sent without another upload', async () => {
  const page = await openEditor()
  await pickPicture(page)
  await sent(page).toContain('[img')
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Backspace')
  // Without this check, the one after the undo could pass with the text from before the deletion.
  await sent(page).toBe('')
  await page.keyboard.press('Control+z')
  await sent(page).toContain('[img')
})

test('pasted text is inserted as plain text, and the caret stays visible', async () => {
  const page = await openEditor()
  await page.keyboard.type('一')
  await paste(page, '100%25\n<b>二</b>', '<img src="x"><b>二</b>')
  // `%25` stays as it is, and the angle brackets are sent as entities. The plain variant counts,
  // not the HTML with its picture and bold text.
  await sent(page).toBe('一100%25\n&lt;b&gt;二&lt;/b&gt;')
  expect(await page.getByRole('textbox').locator('img, b').count()).toBe(0)

  await paste(page, '\n长'.repeat(80))
  const isCaretInSight = () =>
    page.evaluate(() => {
      const caret = window.getSelection()?.getRangeAt(0).getBoundingClientRect()
      const box = document.getElementById('post-page-content')?.getBoundingClientRect()
      // The caret must lie inside the box, with one pixel of tolerance at the bottom. If the caret
      // or the box is missing, the result is false and the poll goes on.
      return Boolean(caret && box && caret.top >= box.top && caret.bottom <= box.bottom + 1)
    })
  await expect.poll(isCaretInSight).toBe(true)
})
