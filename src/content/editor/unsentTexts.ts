import { watch } from 'vue'
import { watchPageVisibility } from '../../core/page/visibility'
import { ownEntries, userId } from '../../core/user/ownEntries'
import type { Editor } from './editor'
import { resetEditor, setEditorHtml } from './insertion'
import { getUploadedEditorHtml } from './serialize'

/** One for each thing that can be answered, by its name. */
const texts = ownEntries<string>('unsent-texts', (own, early) => own + early)

/** For an editor that writes about one thing after the other: each text stays until it was sent. */
export function createUnsentTexts(editor: Editor) {
  let shown = ''
  let writer = ''

  const readEditor = () => (editor.editorHasContent ? getUploadedEditorHtml(editor) : '')
  function save(): void {
    if (shown) texts.set(shown, readEditor(), writer)
  }
  watchPageVisibility({ onHide: save })

  /** Puts the text about this into the editor, where another one may stand. */
  function show(name: string): void {
    if (name === shown && writer === userId.value) return
    save()
    shown = name
    writer = userId.value
    const html = texts.get(name) ?? ''
    if (html === readEditor()) return
    resetEditor(editor)
    setEditorHtml(editor, html)
  }
  // The editor may open before the user is known, and another user may sign in while it is open.
  watch(userId, () => shown && show(shown))

  return {
    save,
    show,
    /** It has been sent. */
    drop(name: string): void {
      texts.delete(name)
      if (name === shown) resetEditor(editor)
    },
  }
}
