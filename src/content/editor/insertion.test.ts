/*
 * Passes stored texts through `setEditorHtml` and checks the HTML that the editor then holds.
 */
import { expect, test } from 'vitest'
import { createEditor } from './editor'
import { setEditorHtml } from './insertion'

// The first text contains `<`, so its `%25` isn't decoded; the second has only `%3C` and is.
test.each([
  ['percent signs stay unchanged', '<p>50%25 off, 100%</p>', '<p>50%25 off, 100%</p>'],
  ['URL-encoded text is decoded', '%3Cp%3Ea%20b%3C/p%3E', '<p>a b</p>'],
  ['the wrapper element is removed', '<div class="x article-editor"><p>a</p></div>', '<p>a</p>'],
  [
    'emojis keep the id that is sent',
    '<p><img src="/5.png" alt="[emoji:5]" data="5" class="editor-emoji"></p>',
    '<p><img src="/5.png" alt="[emoji:5]" class="editor-emoji" data="5"></p>',
  ],
  ['scripts are removed', '<p>a<img src="x" onerror="alert(1)"></p>', '<p>a<img src="x"></p>'],
])('a stored text is put into the editor: %s', (_name, stored, shown) => {
  // This editor has no text area, so the result is read from `html`.
  const editor = createEditor()
  setEditorHtml(editor, stored)
  expect(editor.html).toBe(shown)
})
