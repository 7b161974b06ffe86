/** Where the character at this place of the text stands on the screen, counted through all tags. */
function characterTop(text: HTMLElement, place: number): number {
  const walker = document.createTreeWalker(text, NodeFilter.SHOW_TEXT)
  let before = 0
  while (walker.nextNode()) {
    const node = walker.currentNode as Text
    if (place < before + node.length) {
      const range = document.createRange()
      range.setStart(node, place - before)
      range.setEnd(node, place - before + 1)
      return range.getBoundingClientRect().top
    }
    before += node.length
  }
  return text.getBoundingClientRect().bottom
}

/**
 * Call it before the letters of a text change, and what it returns afterwards: the words at the top
 * of the screen stay there, though all elements may have been written anew.
 */
export function holdReadingPlace(text: HTMLElement): () => void {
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
