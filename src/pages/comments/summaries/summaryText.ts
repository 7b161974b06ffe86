/*
 * Prepares summary HTML for display, with a fold arrow at its end, and counts the words of a post.
 * Both functions parse the HTML into a separate document, so they work on its nodes without
 * touching the page.
 */
import { emojiMarker, imageMarker, videoMarker } from '../../../core/text/contentMarkers'
import { sanitizeHtml } from '../../../core/text/sanitizeHtml'

const parse = (html: string): HTMLElement => new DOMParser().parseFromString(html, 'text/html').body
const isBlankText = (node: Node) => node instanceof Text && !node.data.trim()

/**
 * Follows the last child that is not blank text, so the arrow joins the last line instead of
 * starting a new one. For a list ending in a bold word, the path is body, ul, li, strong. If text
 * follows the last element, the parent itself is returned.
 */
function findLastTextElement(element: Element): Element | undefined {
  if (!element.children.length) return element
  let last = element.lastChild
  while (last && isBlankText(last)) last = last.previousSibling
  if (last instanceof Text) return element
  return last instanceof Element ? findLastTextElement(last) : undefined
}

export interface FoldArrow {
  src: string
  /** Name of a tap on the arrow in the usage statistics. */
  clickName: string
}

export function renderAiSummaryHtml(html: string, { src, clickName }: FoldArrow): string {
  const body = parse(sanitizeHtml(html))
  const arrow = document.createElement('img')
  arrow.src = src
  arrow.alt = ''
  arrow.className = 'ai-arrow-content'
  arrow.dataset.sensorsClick = clickName
  // A summary without visible text gets no arrow.
  if (body.textContent?.trim()) findLastTextElement(body)?.append(arrow)
  return body.innerHTML
}

/** Chinese texts have no spaces between words, so each character counts as a word. */
export function countPostWords(content = ''): number {
  const text = [imageMarker, videoMarker, emojiMarker].reduce(
    (rest, { source }) => rest.replace(new RegExp(source, 'g'), ''),
    parse(content).textContent ?? '',
  )
  // Counts each Chinese character, and each unbroken run of other characters, as one. `match`
  // returns null when nothing is found, which gives 0.
  return text.match(/[\u4e00-\u9fa5]|[^\s\u4e00-\u9fa5]+/g)?.length ?? 0
}
