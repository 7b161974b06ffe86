import { onUnmounted, useHost } from 'vue'
import { type Editor, editorAround } from '../editor'
import { reviveMedia } from '../media'

/** The text and the record that a placeholder stands for; `leave` runs when it is deleted. */
export function useMediaElement(leave: (editor: Editor, id: string) => void) {
  const element = useHost()
  const editor = element ? editorAround(element) : undefined
  const id = element?.id ?? ''
  if (editor) reviveMedia(editor, id)

  onUnmounted(() => {
    // When the whole area goes, the text keeps what belongs to it.
    const area = editor?.editorElement
    if (area && !area.querySelector(`[id="${id}"]`)) leave(editor, id)
  })

  /** Looking at a picture must not bring up the keyboard. */
  const giveUpFocus = () => editor?.editorElement?.blur()
  return { editor, id, giveUpFocus }
}
