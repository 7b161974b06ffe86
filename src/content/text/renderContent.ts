import { nextTick, type Ref } from 'vue'
import { nextPaint } from '../../core/page/timing'
import { emojiData, isAdminMode, topic, windowofAdministration } from '../../core/post'
import type { CommentRecord, PostField, ReplyRecord } from '../../core/records'
import { PUBLISHED, WAITS_FOR_REVIEW } from '../../core/records/reviewStatus'
import { retryUntilLoaded } from '../../core/retry/retryUntilLoaded'
import { emojiMarker, imageMarker, videoMarker } from '../../core/text/contentMarkers'
import { scaleContentFontSize } from '../../core/user/contentFontSize'
import { computeImageSize } from '../media/imageSize'
import { checkDomStyle } from './checkDomStyle'
import { element, splitTags } from './markup'
import { highlightMatchedWords, stripMatchedWordClass } from './matchedWords'
import { renderMentions } from './mentions'

/** "commentReply": a reply below its comment. "commentReplyPopup": on the page with all replies. */
export type ContentType = 'topic' | 'comment' | 'commentReply' | 'commentReplyPopup'

export interface ContentRenderContext {
  type: ContentType
  /** The comment or reply with the text. Not used for posts: their data are in `topic`. */
  comment?: PostField | CommentRecord | ReplyRecord | null
}

const images = new RegExp(imageMarker.source, 'g')
const videos = new RegExp(videoMarker.source, 'g')
const emojis = new RegExp(emojiMarker.source, 'g')

const styleAttribute = /\sstyle\s*=\s*(?:"[^"]*"|'[^']*')/i
const classAttribute = /\sclass\s*=\s*(?:"[^"]*"|'[^']*')/i
const whiteSpaceRule = /white-space\s*:[^;"'<>]*;?/gi
/**
 * Classes of this client's own media elements. Texts copied from its pages contain them as well.
 * They would disturb the layout there, so `cleanTag` removes them.
 */
const reviewClasses =
  /custom-emoji-wraper|review-box-block|review-box|approval-cont|approval-user-img-doing/gi

/** Removes line breaks that word processors insert. Between Latin words, a space replaces them. */
const joinLines = (text: string): string =>
  text.replace(/([!-~])[\n\r\t]+(?=[!-~])/g, '$1 ').replace(/[\n\r\t]/g, '')

const cleanTag = (tag: string): string =>
  stripMatchedWordClass(tag)
    .replace(/[\n\r\t]+/g, ' ')
    .replace(styleAttribute, (style) => scaleContentFontSize(style.replace(whiteSpaceRule, '')))
    .replace(classAttribute, (classes) => classes.replace(reviewClasses, ''))
    // Browsers must not open links: the page does it, because each app needs a different call.
    .replace(/^(<a\b[^>]*?)\shref\s*=/i, '$1 data-href=')

/** A placeholder of the picture's size, so that the text doesn't move when the picture loads. */
function picturePlace(
  imgid: string,
  stylestr: string,
  { type, comment }: ContentRenderContext,
): string {
  const owner = type === 'topic' ? topic.value : (comment as CommentRecord | null)
  const image = owner?.images?.find(({ id }) => id === imgid)
  if (image?.status !== PUBLISHED) return ''
  const { imgWidth, imgHeight } = computeImageSize({ image, stylestr, type })
  if (!imgWidth || !imgHeight) return ''
  // Padding in percent keeps the proportions if the placeholder gets narrower.
  const shape = element('span', { style: `padding-top:${(100 * imgHeight) / imgWidth}%` })
  return element('span', { class: 'picture-place', style: `width:${imgWidth}px` }, shape)
}

function renderMarkers(text: string, context: ContentRenderContext): string {
  const { type, comment } = context
  const { commentId, commentReplyId } = (comment ?? {}) as Partial<ReplyRecord>
  const owner = { 'qz-type': type, 'qz-commentid': commentId, 'qz-replyid': commentReplyId }
  const marked = text
    .replace(videos, (_, id) => element('qz-content-video', { 'qz-video-id': id, ...owner }))
    .replace(images, (_, imgid, stylestr) =>
      element(
        'qz-content-img',
        { imgid, stylestr, ...owner },
        picturePlace(imgid, stylestr, context),
      ),
    )
    .replace(emojis, (marker, code) => {
      const emoji = emojiData.value.find((item) => item.code === code)
      if (!emoji) return marker
      const kind = { 'qz-emoji-type': emoji.type, 'qz-emoji-code': code }
      return element('qz-content-emoji', { url: emoji.url, 'qz-type': type, ...kind })
    })
  return renderMentions(marked, !windowofAdministration.value)
}

/** Wraps tables, so that wide ones scroll separately from the page. */
function wrapTables(html: string): string {
  if (html.includes('class="marvek-table-wrapper"')) return html
  let depth = 0
  return html.replace(/<table\b|<\/table>/gi, (tag) => {
    if (tag[1] !== '/') return depth++ ? tag : `<div class="marvek-table-wrapper">${tag}`
    if (!depth) return tag
    return --depth ? tag : `${tag}</div>`
  })
}

type Container = Readonly<Ref<HTMLElement | null | undefined>>

/** Loads the custom elements for media only after the text is shown. */
async function loadElements(container: Container): Promise<void> {
  if (customElements.get('qz-content-img')) return
  await nextPaint()
  const { defineContentElements } = await retryUntilLoaded(() => import('../elements'))
  defineContentElements()
  await checkDomStyle(container)
}

/** The result is unsafe: pass it through `sanitizeHtml` before inserting it. */
export function renderContentHtml(
  text: unknown,
  context: ContentRenderContext,
  container: Container,
): string {
  if (typeof text !== 'string' || !container.value) return ''
  let inPre = false
  const parts = splitTags(text).map((part, i) => {
    if (i % 2) {
      if (/^<\/?pre\b/i.test(part)) inPre = part[1] !== '/'
      return cleanTag(part)
    }
    // Browsers would show "&sect" in a URL like "?a=1&section=2" as a section sign.
    const plain = part.replace(/&sect(?!;)/gi, '&amp;sect')
    return renderMarkers(inPre ? plain : joinLines(plain), context)
  })
  let html = wrapTables(parts.join(''))

  const { status, matchedWordsDetail } =
    (context.type === 'topic' ? topic.value : (context.comment as CommentRecord | null)) ?? {}
  if (status === WAITS_FOR_REVIEW && isAdminMode.value)
    html = highlightMatchedWords(html, matchedWordsDetail)

  if (html.includes('<qz-content-')) void loadElements(container)
  void nextTick(() => checkDomStyle(container))
  return html
}
