import { onUnmounted, useHost } from 'vue'
import { type Editor, editorAround } from '../editor'
import { restoreRemovedMedia } from '../media'

export function useMediaElement(remove: (editor: Editor, id: string) => void) {
  const element = useHost()
  const editor = element ? editorAround(element) : undefined
  const id = element?.id ?? ''
  if (editor) restoreRemovedMedia(editor, id)

  onUnmounted(() => {
    // The user may have deleted this picture or video from the text. If the whole area was removed
    // instead, the editor keeps its media to show them again later.
    const area = editor?.editorElement
    if (area && !area.querySelector(`[id="${id}"]`)) remove(editor, id)
  })

  /** A tap on a picture must not open the keyboard. */
  const giveUpFocus = () => editor?.editorElement?.blur()
  return { editor, id, giveUpFocus }
}
