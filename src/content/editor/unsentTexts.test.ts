/*
 * Checks that unsent texts stay with the user who typed them while users change, and that a
 * restored page doesn't bring back a sent text. The store behind createUnsentTexts is shared by
 * the tests, so each one uses its own user ids and post names.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { userAllInfo } from '../../core/user/user'
import { createEditor } from './editor'
import { setEditorHtml } from './insertion'
import { createUnsentTexts } from './unsentTexts'

/**
 * Vue runs watchers after the current code, so the editor has switched to the new user only after
 * nextTick.
 */
async function signIn(userId: string): Promise<void> {
  userAllInfo.value = { userId }
  await nextTick()
}

test('an unsent text is shown only to its author', async () => {
  const editor = createEditor()
  const texts = createUnsentTexts(editor)
  await signIn('1')
  texts.show('post 5')
  setEditorHtml(editor, '<p>secret</p>')
  await signIn('2')
  expect(editor.html).toBe('')
  setEditorHtml(editor, '<p>other</p>')
  await signIn('1')
  expect(editor.html).toBe('<p>secret</p>')
})

// The empty id stands for an unknown user. Signing in as 3 first saves two under that empty id,
// then shows it appended to the stored one.
test("text typed before the user is known is added to that user's earlier text", async () => {
  const editor = createEditor()
  const texts = createUnsentTexts(editor)
  await signIn('3')
  texts.show('post 6')
  setEditorHtml(editor, '<p>one</p>')
  await signIn('')
  expect(editor.html).toBe('')
  setEditorHtml(editor, '<p>two</p>')
  await signIn('3')
  expect(editor.html).toBe('<p>one</p><p>two</p>')
  texts.save()
  await signIn('')
  expect(editor.html, 'nobody else gets it').toBe('')
})

test('a text sent from another page is gone when the browser restores this page', async () => {
  const editor = createEditor()
  const texts = createUnsentTexts(editor)
  await signIn('4')
  texts.show('post 7')
  setEditorHtml(editor, '<p>sent</p>')
  texts.save()
  await nextTick()
  window.sessionStorage.removeItem('unsent-texts')
  // A plain Event has no persisted property, so it is added by hand. True means that the browser
  // brought the page back from its back/forward cache.
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
  expect(editor.html).toBe('')
})
