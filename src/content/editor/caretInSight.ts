import { savedRange } from './caret'
import { getCaretRect } from './caretPlace'
import { type Editor, setEditorTimer } from './editor'

const scrollBoxOf = (editor: Editor): HTMLElement | null =>
  editor.editorScrollBox ?? document.getElementById('post-page-content')

function visibleBottom(): number {
  const { visualViewport: view } = window
  return view ? view.offsetTop + view.height : window.innerHeight
}

export function scrollCaretIntoView(editor: Editor, room = 0, behavior?: ScrollBehavior): void {
  const box = scrollBoxOf(editor)
  const caret = getCaretRect(savedRange(editor))
  if (!box || !caret) return
  const { top, bottom } = box.getBoundingClientRect()
  const below = caret.bottom + room - Math.min(bottom, visibleBottom())
  const above = caret.top - top
  const distance = below > 0 ? below : Math.min(above, 0)
  if (distance) box.scrollTo({ top: box.scrollTop + distance, behavior })
}

/** Scrolls after a delay: a tap opens the keyboard first, and pasting makes the text longer. */
export function scrollEditorForCaret(editor: Editor, reason: 'click' | 'paste' = 'click'): void {
  const delay = reason === 'click' ? 200 : 150
  const room = reason === 'click' ? 35 : 0
  setEditorTimer(editor, 'caretScroll', delay, () => scrollCaretIntoView(editor, room, 'smooth'))
}

const touched = new WeakSet<Editor>()

/**
 * Call this when a touch starts, and with `false` when it ends. Until then, `updateCaretVisibility`
 * checks the caret even if the touch has taken the focus from the text.
 */
export function setCaretTracking(editor: Editor, on = true): void {
  if (on && editor.hasFocus) touched.add(editor)
  else touched.delete(editor)
}

/** Call this on every scroll: some phones still draw a caret that has left its scroll box. */
export function updateCaretVisibility(editor: Editor, event?: Event): void {
  if (!editor.hasFocus && !touched.has(editor)) {
    editor.hideCaret = false
    return
  }
  setEditorTimer(editor, 'caretVisibility', 16, () => {
    const box = scrollBoxOf(editor) ?? (event?.target as Element | null)
    const caret = getCaretRect(savedRange(editor))
    const rect = box instanceof Element ? box.getBoundingClientRect() : undefined
    editor.hideCaret = Boolean(
      rect && caret && (caret.bottom > rect.bottom + 2 || caret.top < rect.top),
    )
  })
}

export function scrollToEditorElement(editor: Editor, id: string): void {
  setEditorTimer(editor, 'mediaScroll', 200, () => {
    const box = scrollBoxOf(editor)
    const element = editor.editorElement?.querySelector(`[id="${id}"]`)
    if (!box || !element) return
    const { top, height } = element.getBoundingClientRect()
    const distance = top + height - window.innerHeight / 2
    box.scrollTo({ top: box.scrollTop + distance, behavior: 'smooth' })
  })
}
