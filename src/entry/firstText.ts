import { isApp, isInIframe, isOstrel, systemFontClass } from '../core/page/userAgent'
import { PUBLISHED } from '../core/records/reviewStatus'
import { emojiMarker, mentionMarker } from '../core/text/contentMarkers'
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

const mentions = new RegExp(mentionMarker.source, 'g')
const emojis = new RegExp(emojiMarker.source, 'g')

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
    const words = text.replace(mentions, '@$1$3').replace(emojis, '\u3000')
    addText(parent, block.nodeName === '#text' ? 'span' : block.nodeName, words)
  }
}

/** The reader's own letters; the program finds the same class there. */
function useChosenSize(): void {
  const level = Number(window.localStorage.getItem('qz_app_common_fontsize_data'))
  if (level > 1) document.body.classList.add(`large${level - 1}-font-size`)
}

/** Who has begun to scroll reads on at the same words when the program takes the text's place. */
function carryPlace(text: Element): void {
  const end = performance.now() + 20_000
  let block = 0
  let top = 0
  const topOf = (parent: Element) => parent.children[block]?.getBoundingClientRect().top ?? 0
  function follow(): void {
    if (text.isConnected) {
      const blocks = Array.from(text.children)
      block = Math.max(
        0,
        blocks.findIndex((one) => one.getBoundingClientRect().bottom > 0),
      )
      top = topOf(text)
    } else {
      const page = document.querySelector('.page-container-scroll')
      const real = page?.querySelector('.user-content-container')
      if (page?.clientHeight && real?.children.length) {
        page.scrollTop += topOf(real) - top
        return
      }
    }
    if (performance.now() < end) window.requestAnimationFrame(follow)
  }
  // Who scrolls only in the real page is where they want to be.
  const start = () => text.isConnected && follow()
  window.addEventListener('scroll', start, { capture: true, once: true })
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

  ;(window as { qzFullLoadingHide?: () => void }).qzFullLoadingHide?.()
  // In the letters of the real page: a phone takes long to find those of another font.
  document.body.classList.add(systemFontClass())
  useChosenSize()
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
  carryPlace(text)
}
