import { watch } from 'vue'
import { onDocumentRestored, watchPageVisibility } from '../../core/page/visibility'
import { ownEntries, userId } from '../../core/user/ownEntries'
import type { Editor } from './editor'
import { resetEditor, setEditorHtml } from './insertion'
import { getUploadedEditorHtml } from './serialize'

/**
 * Unsent texts. Their keys name what they reply to, for example "post 5". Text typed before the
 * user is known is added to the text that is already stored for this user.
 */
const texts = ownEntries<string>('unsent-texts', (stored, added) => stored + added)

/** For an editor that is used for several replies: keeps the text of each until it is sent. */
export function createUnsentTexts(editor: Editor) {
  let currentName = ''
  let author = ''

  const readEditor = () => (editor.editorHasContent ? getUploadedEditorHtml(editor) : '')
  function save(): void {
    if (currentName) texts.set(currentName, readEditor(), author)
  }
  watchPageVisibility({ onHide: save })

  function show(name: string): void {
    if (name === currentName && author === userId.value) return
    save()
    currentName = name
    author = userId.value
    const html = texts.get(name) ?? ''
    if (html === readEditor()) return
    resetEditor(editor)
    setEditorHtml(editor, html)
  }
  // The editor may open before the user is known, and another user may sign in while it is open.
  watch(userId, () => currentName && show(currentName))
  onDocumentRestored(() => {
    const name = currentName
    currentName = ''
    if (name) show(name)
  })

  return {
    save,
    show,
    drop(name: string): void {
      texts.delete(name)
      if (name === currentName) resetEditor(editor)
    },
  }
}
