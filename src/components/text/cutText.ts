/** The largest count from 0 to `length` that still fits; `fits` holds up to some count, then never. */
export function largestFitting(length: number, fits: (count: number) => boolean): number {
  let low = 0
  let high = length
  while (low < high) {
    const middle = Math.ceil((low + high) / 2)
    if (fits(middle)) low = middle
    else high = middle - 1
  }
  return low
}

const punctuation = /[,.!?;:，。！？；：、]/
const secondHalf = /[\uDC00-\uDFFF]/

/** Moves a cut forward so that the rest begins neither with punctuation nor with half an emoji. */
export function goodCut(text: string, count: number): number {
  let cut = count
  while (cut > 0 && cut < text.length && punctuation.test(text[cut])) cut--
  return cut > 0 && cut < text.length && secondHalf.test(text[cut]) ? cut - 1 : cut
}

export function lastNode(node: Node): Node {
  let last = node
  while (last.lastChild) last = last.lastChild
  return last
}

/** The first `count` characters of an element's text, in their tags, ending in "...". */
export function startOfContent(source: Element, count: number): DocumentFragment {
  const range = document.createRange()
  range.selectNodeContents(source)
  range.collapse(true)
  const texts = document.createTreeWalker(source, NodeFilter.SHOW_TEXT)
  for (let left = count; left > 0 && texts.nextNode(); ) {
    const { data } = texts.currentNode as Text
    range.setEnd(texts.currentNode, left < data.length ? goodCut(data, left) : data.length)
    left -= data.length
  }
  const start = range.cloneContents()
  const last = lastNode(start)
  if (last instanceof Text) last.data += '...'
  else start.append('...')
  return start
}
