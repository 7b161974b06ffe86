/** Returns the position of a character on the screen. `index` counts the text without its tags. */
function characterTop(text: HTMLElement, index: number): number {
  const walker = document.createTreeWalker(text, NodeFilter.SHOW_TEXT)
  let before = 0
  while (walker.nextNode()) {
    const node = walker.currentNode as Text
    if (index < before + node.length) {
      const range = document.createRange()
      range.setStart(node, index - before)
      range.setEnd(node, index - before + 1)
      return range.getBoundingClientRect().top
    }
    before += node.length
  }
  return text.getBoundingClientRect().bottom
}

/**
 * Call this before the font size of a text changes, and the returned function afterwards: the same
 * words stay at the top of the screen, even if all elements inside `text` were replaced.
 */
export function keepReadingPosition(text: HTMLElement): () => void {
  let box = text.parentElement
  while (box && !box.scrollTop) box = box.parentElement
  if (!box) return () => {}
  const top = Math.max(0, box.getBoundingClientRect().top)
  const { top: start, bottom: end } = text.getBoundingClientRect()
  if (start > top || end < top) return () => {}

  let first = 0
  for (let last = text.textContent?.length ?? 0; first < last; ) {
    const middle = (first + last) >> 1
    if (characterTop(text, middle) < top) first = middle + 1
    else last = middle
  }
  const before = characterTop(text, first)
  return () => {
    box.scrollTop += characterTop(text, first) - before
  }
}
