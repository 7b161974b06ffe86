import { nextTick, type Ref } from 'vue'
import { host } from '#host'
import { nextPaint } from '../../core/page/timing'
import { isCorvel } from '../../core/page/userAgent'
import { adaptDarkColors } from './darkColors'

type Container = Readonly<Ref<HTMLElement | null | undefined>>

const PAGE_MARGIN = 16
const boundaries = ['user-content-container', 'field-twenty-detail']

const all = (root: Element, selector: string) =>
  Array.from(root.querySelectorAll<HTMLElement>(selector))

/** The elements around `element` that belong to the text, from the inside outwards. */
function textAncestors(element: HTMLElement): HTMLElement[] {
  const found: HTMLElement[] = []
  for (let at = element.parentElement; at && at !== document.body; at = at.parentElement) {
    if (boundaries.some((name) => at?.classList.contains(name))) break
    found.push(at)
  }
  return found
}

function clearIndent({ style }: HTMLElement): void {
  style.textIndent = ''
  style.marginLeft = ''
  style.paddingLeft = ''
}

/** Indents made for a wide page: on a narrow one the words keep half of the room at least. */
function limitIndents(root: HTMLElement): void {
  const indented = ['margin', 'padding', 'indent'].map((word) => `[style*="${word}" i]`).join()
  for (const element of all(root, indented)) {
    const { marginLeft, paddingLeft, textIndent } = window.getComputedStyle(element)
    const [margin, padding, firstLine] = [marginLeft, paddingLeft, textIndent].map(
      (length) => Number.parseFloat(length) || 0,
    )
    const indent = margin + padding + firstLine
    const room = (element.closest('td, th') ?? root).clientWidth
    // Lists within lists add theirs up; what stands in a line has no width of its own.
    const width = element.clientWidth ? element.clientWidth + margin : room
    // Less than none: the words would begin outside.
    if (indent < 0 || (indent > 0 && width - indent < room / 2)) clearIndent(element)
  }
}

/** A line height in points belongs to the letters it was chosen for; larger ones would overlap. */
function freeLines(root: HTMLElement): void {
  if (!root.querySelector('[style*="line-height" i]')) return
  for (const element of all(root, '[style*="line-height" i], [style*="font-size" i], font')) {
    const { fontSize, lineHeight } = window.getComputedStyle(element)
    if (Number.parseFloat(lineHeight) < Number.parseFloat(fontSize))
      element.style.lineHeight = '1.5'
  }
}

/** The same indents push media out of the page. */
function pullIntoView(medium: HTMLElement): void {
  try {
    const { left, width } = medium.getBoundingClientRect()
    // A picture that shrank to its box would still like to be as wide as its style says.
    const wanted = Math.max(width, Number.parseFloat(medium.style.width) || 0)
    if (left + wanted <= window.innerWidth - PAGE_MARGIN) return
    textAncestors(medium).forEach(clearIndent)
  } catch (error) {
    host.logInfo('checkDomStyle', error)
  }
}

/** A picture brings its own size; boxes of a fixed size around it would cut it or leave a gap. */
function freeImageBoxes(image: HTMLElement): void {
  for (const { tagName, style } of textAncestors(image)) {
    if (!/^(SPAN|DIV|QZ-CONTENT-IMG)$/.test(tagName)) return
    if (!Number.parseInt(style.width, 10)) continue
    style.width = ''
    style.height = ''
  }
}

function fixTable(table: HTMLTableElement): void {
  const parent = table.parentElement
  if (parent && parent.childElementCount > 1) {
    const wrapper = document.createElement('div')
    wrapper.className = 'marvek-table-wrapper'
    table.replaceWith(wrapper)
    wrapper.append(table)
  }
  const [body] = Array.from(table.tBodies)
  for (const { style } of [table, body, ...(body ? all(body, 'td, th') : [])].filter(Boolean)) {
    if (!style.width) continue
    style.minWidth = style.width
    style.width = ''
  }
}

/** Cells that come out as towers of single letters, where nobody chose their width. */
function widenCells(root: HTMLElement): void {
  const cells = all(root, 'td:not([style*="min-width"])').map((cell) => ({
    cell,
    width: cell.offsetWidth,
    height: cell.offsetHeight,
  }))
  for (const { cell, width, height } of cells) {
    if (height / width > 10 && (cell.textContent ?? '').length > 10) {
      cell.style.minWidth = `${Math.sqrt(width * height)}px`
    }
  }
}

/** Fits a text that is in the page now to the screen and to dark mode. */
export async function checkDomStyle(container: Container): Promise<void> {
  await nextTick()
  const root = container.value
  if (!root) return
  limitIndents(root)
  freeLines(root)
  // Also those that are not there yet: they will find their room as it stays.
  const images = all(root, '.qz-content-image, .picture-place').filter(
    (image) => !image.querySelector('.qz-content-image'),
  )
  const media = [...all(root, '.video-container'), ...images, ...all(root, '.custom-emoji-wraper')]
  media.forEach(pullIntoView)
  images.forEach(freeImageBoxes)
  const tables = all(root, 'table') as HTMLTableElement[]
  tables.forEach(fixTable)
  adaptDarkColors(root)
  if (isCorvel()) {
    for (const { style } of all(root, '[style*="font-family" i]')) style.fontFamily = ''
  }
  if (!tables.length) return
  // Measuring lays the page out, which the first sight of the text shall not wait for.
  await nextPaint()
  widenCells(root)
}
