import { isApp, isInIframe, isOstrel, systemFontClass } from '../core/page/userAgent'
import { PUBLISHED } from '../core/records/reviewStatus'
import { addressHas } from './firstScreen'
import type { Entry } from './state'

interface EarlyField {
  fieldType: string
  fieldValue: string
}

interface EarlyPost {
  title?: string
  subTitle?: string
  subtitle?: string
  status?: number
  isHide?: number
  fields?: EarlyField[]
  author?: { maskName?: string }
}

/** A text alone can be read without the program; these fields are drawn above it, or instead of it. */
const drawnByProgram = /^(VIDEO|PICTURE|INTERVIEW|ARTICLE|CITY|ACTIVITY_|SECTION_|SPECIAL_|STORE_)/

/** A box with plain text; whatever an author wrote stays text. */
function addText(parent: Element, tag: string, text: string, style = ''): HTMLElement {
  const element = document.createElement(tag)
  element.textContent = text
  element.style.cssText = style
  parent.appendChild(element)
  return element
}

/** The paragraphs up to the first one that holds more than words. */
function addParagraphs(parent: Element, html: string): void {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const block of Array.from(body.childNodes)) {
    const text = block.textContent ?? ''
    const isPlain =
      !/\[(img::::|::::video)/.test(text) && /^(#text|P|DIV|H\d)$/.test(block.nodeName)
    if (!isPlain) return
    const words = text
      .replace(/\[at::::maskName=(.+?)::::maskId=\d+::::\]/g, '@$1')
      .replace(/\[emoji:[^\]]+\]/g, '\u3000')
    addText(parent, block.nodeName === '#text' ? 'span' : block.nodeName, words)
  }
}

/** On a fast line the answer can be here before the page's own place is. */
async function findApp(): Promise<HTMLElement | null> {
  while (!document.getElementById('app') && document.readyState === 'loading') {
    await new Promise((resolve) => window.setTimeout(resolve, 16))
  }
  return document.getElementById('app')
}

/**
 * Shows the words of a post as soon as its answer is there. The program replaces them by the real
 * page when it mounts; on a slow phone that is a second later, and the reader has begun by then.
 */
export async function showFirstText(answer: Promise<unknown>, { platform }: Entry): Promise<void> {
  // Hosts lay a bar of the program's over the top, and the text would jump below it.
  if (platform === 'pexa' || isInIframe() || !addressHas(window.location.href, '#/index')) return
  const { status, data } = ((await answer) ?? {}) as { status?: string; data?: EarlyPost }
  const app = await findApp()
  if (status !== '0' || !data?.title || !app || app.childNodes.length) return
  const { title, fields = [], author } = data
  const content = fields.find(({ fieldType }) => fieldType === 'CONTENT')
  const isOpen = data.status === PUBLISHED && (!data.isHide || isApp() || isOstrel())
  if (!isOpen || !content || fields.some(({ fieldType }) => drawnByProgram.test(fieldType))) return

  // In the letters of the real page: a phone takes long to find those of another font.
  document.body.classList.add(systemFontClass())
  const page = addText(app, 'div', '', 'padding:16px')
  page.className = 'first-text'
  const large = 'font-size:var(--font-size-detail-title);line-height:var(--line-height-tight)'
  addText(page, 'h1', title.trim(), `font-weight:600;${large}`)
  const subtitle = (data.subTitle || data.subtitle || '').trim()
  const quiet = 'margin-top:8px;color:var(--txt-gray-666-color);font-size:var(--font-size-large)'
  if (subtitle) addText(page, 'p', subtitle.replace(/^(?!-|–|——)/, '—— '), quiet)
  const row = 'height:40px;margin:16px 0;padding-left:52px;color:var(--txt-link-color)'
  addText(page, 'p', author?.maskName ?? '', row)
  const text = addText(page, 'div', '')
  text.className = 'user-content-container'
  addParagraphs(text, content.fieldValue)
}
