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

/** Removes indents made for wide pages, if they leave less than half of the width for the words. */
function limitIndents(root: HTMLElement): void {
  const indented = ['margin', 'padding', 'indent'].map((word) => `[style*="${word}" i]`).join()
  for (const element of all(root, indented)) {
    const { marginLeft, paddingLeft, textIndent } = window.getComputedStyle(element)
    const [margin, padding, firstLine] = [marginLeft, paddingLeft, textIndent].map(
      (length) => Number.parseFloat(length) || 0,
    )
    const indent = margin + padding + firstLine
    const room = (element.closest('td, th') ?? root).clientWidth
    // `clientWidth` is already reduced by the indents of lists around the element. It is 0 for
    // inline elements.
    const width = element.clientWidth ? element.clientWidth + margin : room
    // A negative indent would move the first words out of the page.
    if (indent < 0 || (indent > 0 && width - indent < room / 2)) clearIndent(element)
  }
}

/** Resets line heights that are smaller than the font size, because the lines would overlap. */
function fixLineHeights(root: HTMLElement): void {
  if (!root.querySelector('[style*="line-height" i]')) return
  for (const element of all(root, '[style*="line-height" i], [style*="font-size" i], font')) {
    const { fontSize, lineHeight } = window.getComputedStyle(element)
    if (Number.parseFloat(lineHeight) < Number.parseFloat(fontSize))
      element.style.lineHeight = '1.5'
  }
}

/** Removes the indents around a picture or video if they push it out of the page. */
function pullIntoView(medium: HTMLElement): void {
  try {
    const { left, width } = medium.getBoundingClientRect()
    // A picture may have been shrunk to fit its box. Its style contains the width that it needs.
    const neededWidth = Math.max(width, Number.parseFloat(medium.style.width) || 0)
    if (left + neededWidth <= window.innerWidth - PAGE_MARGIN) return
    textAncestors(medium).forEach(clearIndent)
  } catch (error) {
    host.logInfo('checkDomStyle', error)
  }
}

/** Removes fixed sizes of the boxes around a picture, which would cut it off or leave a gap. */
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

/** Widens cells without a set width that would show only one or two characters per line. */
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

/** Adapts a text on the page to the screen width and to dark mode. */
export async function checkDomStyle(container: Container): Promise<void> {
  await nextTick()
  const root = container.value
  if (!root) return
  limitIndents(root)
  fixLineHeights(root)
  // Includes placeholders: when pictures replace them later, nothing adapts the boxes around them.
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
  // Measuring the cells forces a layout, so the text is shown first.
  await nextPaint()
  widenCells(root)
}
