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

/** These fields are above the text or replace it, and only the main program can show them. */
const drawnByProgram = /^(VIDEO|PICTURE|INTERVIEW|ARTICLE|CITY|ACTIVITY_|SECTION_|SPECIAL_|STORE_)/

const mentions = new RegExp(mentionMarker.source, 'g')
const emojis = new RegExp(emojiMarker.source, 'g')

function addText(parent: Element, tag: string, text: string, style = ''): HTMLElement {
  const element = document.createElement(tag)
  element.textContent = text
  element.style.cssText = style
  parent.appendChild(element)
  return element
}

/** Adds the paragraphs before the first picture, table or other block that isn't plain text. */
function addParagraphs(parent: Element, html: string): void {
  const { body } = new DOMParser().parseFromString(html, 'text/html')
  for (const block of Array.from(body.childNodes)) {
    const text = block.textContent ?? ''
    const isPlain =
      !/\[(img::::|::::video)/.test(text) && /^(#text|P|DIV|H\d)$/.test(block.nodeName)
    if (!isPlain) return
    const plainText = text.replace(mentions, '@$1$3').replace(emojis, '\u3000')
    addText(parent, block.nodeName === '#text' ? 'span' : block.nodeName, plainText)
  }
}

function applyFontSize(): void {
  const level = Number(window.localStorage.getItem('qz_app_common_fontsize_data'))
  if (level > 1) document.body.classList.add(`large${level - 1}-font-size`)
}

/** Keeps the scroll position when the real page replaces the text. */
function keepPosition(text: Element): void {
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
      const newText = page?.querySelector('.user-content-container')
      if (page?.clientHeight && newText?.children.length) {
        page.scrollTop += topOf(newText) - top
        return
      }
    }
    if (performance.now() < end) window.requestAnimationFrame(follow)
  }
  // If the user first scrolls in the real page, there is no position to keep.
  const start = () => text.isConnected && follow()
  window.addEventListener('scroll', start, { capture: true, once: true })
}

/** On a fast network the response can arrive before the browser has parsed `#app`. */
async function findApp(): Promise<HTMLElement | null> {
  while (!document.getElementById('app') && document.readyState === 'loading') {
    await new Promise((resolve) => window.setTimeout(resolve, 16))
  }
  return document.getElementById('app')
}

/**
 * Shows the text of a post as soon as its response arrives. On slow phones, users can start reading
 * a second before the main program shows the real page, which replaces the text.
 */
export async function showFirstText(answer: Promise<unknown>, { platform }: Entry): Promise<void> {
  // In mini-programs and the PC site's iframe, the page's title bar would push the text down later.
  if (platform === 'pexa' || isInIframe() || !addressHas(window.location.href, '#/index')) return
  const { status, data } = ((await answer) ?? {}) as { status?: string; data?: EarlyPost }
  const app = await findApp()
  if (status !== '0' || !data?.title || !app || app.childNodes.length) return
  const { title, fields = [], author } = data
  const content = fields.find(({ fieldType }) => fieldType === 'CONTENT')
  const isPublic = data.status === PUBLISHED && (!data.isHide || isApp() || isOstrel())
  if (!isPublic || !content || fields.some(({ fieldType }) => drawnByProgram.test(fieldType)))
    return

  ;(window as { qzFullLoadingHide?: () => void }).qzFullLoadingHide?.()
  // Use the font of the real page: a phone takes long to find the characters of a second font.
  document.body.classList.add(systemFontClass())
  applyFontSize()
  const page = addText(app, 'div', '', 'padding:16px')
  page.className = 'first-text'
  const titleStyle = 'font-size:var(--font-size-detail-title);line-height:var(--line-height-tight)'
  addText(page, 'h1', title.trim(), `font-weight:600;${titleStyle}`)
  const subtitle = (data.subTitle || data.subtitle || '').trim()
  const subtitleStyle =
    'margin-top:8px;color:var(--txt-gray-666-color);font-size:var(--font-size-large)'
  if (subtitle) addText(page, 'p', subtitle.replace(/^(?!-|–|——)/, '—— '), subtitleStyle)
  const authorStyle = 'height:40px;margin:16px 0;padding-left:52px;color:var(--txt-link-color)'
  addText(page, 'p', author?.maskName ?? '', authorStyle)
  const text = addText(page, 'div', '')
  text.className = 'user-content-container'
  addParagraphs(text, content.fieldValue)
  keepPosition(text)
}
