import { watchPageVisibility } from '../../core/page/visibility'
import type { Editor } from './editor'
import { resetEditor, setEditorHtml } from './insertion'
import { getUploadedEditorHtml } from './serialize'

const KEPT = 'unsent-texts'

/** Who looks at another app comes back to a new document, where the phone was short of memory. */
function readKept(): [string, string][] {
  try {
    return JSON.parse(window.sessionStorage.getItem(KEPT) ?? '[]')
  } catch {
    return []
  }
}

/** One for each thing that can be answered, by its name. */
const texts = new Map(readKept())

function keep(): void {
  try {
    window.sessionStorage.setItem(KEPT, JSON.stringify([...texts]))
  } catch {
    // Nothing may be stored here: they live as long as the document.
  }
}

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
