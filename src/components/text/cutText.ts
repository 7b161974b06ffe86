/** Returns the largest count up to `length` that fits. All smaller counts must fit as well. */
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
const lowSurrogate = /[\uDC00-\uDFFF]/
const letter = /[\wÀ-ɏ'’-]/
/** Longer words are URLs or typing errors, and may be cut anywhere. */
const LONGEST_WORD = 30

/** Reduces `count` so that no word or emoji is split. Punctuation belongs to the word before it. */
export function cutAtWordEnd(text: string, count: number): number {
  const isWithin = (cut: number) =>
    punctuation.test(text[cut]) ||
    lowSurrogate.test(text[cut]) ||
    (letter.test(text[cut]) && letter.test(text[cut - 1]))
  let cut = Math.min(count, text.length)
  while (cut > 0 && cut < text.length && isWithin(cut)) cut--
  return cut > 0 && count - cut <= LONGEST_WORD ? cut : count
}

export function lastNode(node: Node): Node {
  let last = node
  while (last.lastChild) last = last.lastChild
  return last
}

export function startOfContent(source: Element, count: number): DocumentFragment {
  const range = document.createRange()
  range.selectNodeContents(source)
  range.collapse(true)
  const texts = document.createTreeWalker(source, NodeFilter.SHOW_TEXT)
  for (let left = count; left > 0 && texts.nextNode(); ) {
    const { data } = texts.currentNode as Text
    range.setEnd(texts.currentNode, left < data.length ? cutAtWordEnd(data, left) : data.length)
    left -= data.length
  }
  const start = range.cloneContents()
  const last = lastNode(start)
  if (last instanceof Text) last.data += '...'
  else start.append('...')
  return start
}
