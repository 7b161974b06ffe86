import { watchPageVisibility } from '../../core/page/visibility'
import { sessionEntries } from '../../core/state/sessionEntries'
import type { Editor } from './editor'
import { resetEditor, setEditorHtml } from './insertion'
import { getUploadedEditorHtml } from './serialize'

const kept = sessionEntries<string>('unsent-texts')
/** One for each thing that can be answered, by its name. */
const texts = new Map(kept.read())
const keep = () => kept.write([...texts])

/** For an editor that writes about one thing after the other: each text stays until it was sent. */
export function createUnsentTexts(editor: Editor) {
  let shown = ''

  function save(): void {
    if (!shown) return
    texts.set(shown, getUploadedEditorHtml(editor))
    keep()
  }
  watchPageVisibility({ onHide: save })

  return {
    save,
    /** Puts the text about this into the editor, where another one may stand. */
    show(name: string): void {
      if (name === shown) return
      save()
      shown = name
      resetEditor(editor)
      setEditorHtml(editor, texts.get(name) ?? '')
    },
    /** It has been sent. */
    drop(name: string): void {
      texts.delete(name)
      keep()
      if (name === shown) resetEditor(editor)
    },
  }
}
