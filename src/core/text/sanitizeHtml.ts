import DOMPurify, { type Config } from 'dompurify'

/** Placeholders, which a deployment can replace by comma-separated names. */
const deployed = { tags: '{wcm_qz_html_tags}', attributes: '{wcm_qz_html_attr}' }
const listOf = (text: string): string[] =>
  !text || /wcm_qz_html_(tags|attr)/.test(text) ? [] : text.split(',')

const config: Config = {
  FORBID_TAGS: [
    'form',
    'input',
    'select',
    'button',
    'textarea',
    'meta',
    'base',
    'link',
    'iframe',
    'object',
    'embed',
    'applet',
  ],
  ADD_TAGS: [
    'qz-content-img',
    'qz-content-image',
    'qz-content-emoji',
    'qz-content-video',
    'qz-editor-video',
    'qz-editor-img',
    'foreignObject',
    'use',
    ...listOf(deployed.tags),
  ],
  ADD_ATTR: [
    'maskid',
    'attachid',
    'stylestr',
    'lastImg',
    'imgid',
    'url',
    'videoId',
    'lastVideo',
    'data-class',
    'data-code',
    'data-emote',
    'data-mask-id',
    'data-emoji-type',
    'target',
    'contenteditable',
    ...listOf(deployed.attributes),
  ],
  HTML_INTEGRATION_POINTS: { foreignobject: true, 'annotation-xml': true },
}

/** Attributes of our own elements. DOMPurify would remove values such as "c:2" as unsafe URLs. */
const isOwnAttribute = (name: string) =>
  name.startsWith('qz-') || ['lastimg', 'imgid', 'videoid', 'stylestr', 'attachid'].includes(name)

/** Classes of our overlays, with which content could cover the page. */
const overlayClass =
  /^(?:van-|(?:full-page|reply-iframe|htmlfullLoading|qz-toast|ellipsis-tooltip)$)/i

/** Limits the text that `inlineStyles` adds to an icon. Megabytes of it would freeze the page. */
const MAX_ADDED_LENGTH = 1_000_000

/**
 * Moves the rules of an SVG icon's style sheets into `style` attributes of its elements, because
 * browsers apply a style sheet to the whole page. Keeps only rules for elements, classes and ids.
 */
function inlineStyles(icon: Element): void {
  const elements = [icon, ...Array.from(icon.querySelectorAll('*'))]
  const sheets = Array.from(icon.querySelectorAll<SVGStyleElement>('style'))
  const rules = sheets
    .flatMap(({ sheet }) => Array.from(sheet?.cssRules ?? []) as CSSStyleRule[])
    .filter(({ selectorText }) => /^[\w\s.,#*-]+$/.test(selectorText ?? ''))
  const length = rules.reduce((sum, { cssText }) => sum + cssText.length, 0)
  if (length * elements.length < MAX_ADDED_LENGTH) {
    for (const element of elements) {
      const styles = rules.filter(({ selectorText }) => element.matches(selectorText))
      const added = styles.map(({ style }) => style.cssText).join(' ')
      if (added) element.setAttribute('style', `${added} ${element.getAttribute('style') ?? ''}`)
    }
  }
  for (const sheet of sheets) sheet.textContent = ''
}

DOMPurify.addHook('beforeSanitizeElements', (node) => {
  const name = node.nodeName.toLowerCase()
  // Before the elements inside are examined, so that their new attributes are examined as well.
  if (name === 'svg') inlineStyles(node as Element)
  // Content must not restyle the page.
  if (name === 'style' && !(node as Element).closest('svg')) node.parentNode?.removeChild(node)
})

DOMPurify.addHook('uponSanitizeAttribute', (element, attribute) => {
  const { attrName, attrValue } = attribute
  if (isOwnAttribute(attrName)) attribute.forceKeepAttr = true
  // With this attribute, the scoped styles of our components would apply to the content.
  if (attrName.startsWith('data-v-')) attribute.keepAttr = false
  // Allow only icons of this page, because a file of another site could contain anything.
  const isReference = attrName === 'href' || attrName === 'xlink:href'
  if (isReference && element.nodeName.toLowerCase() === 'use' && !attrValue.startsWith('#')) {
    attribute.keepAttr = false
  }
})

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  // Content must not cover the page and its buttons.
  const { style } = element as HTMLElement
  if (style?.position && !/^(static|relative|absolute)$/.test(style.position)) style.position = ''
  const overlayClasses = Array.from(element.classList).filter((name) => overlayClass.test(name))
  if (overlayClasses.length) element.classList.remove(...overlayClasses)
  if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener noreferrer')
})

/** All HTML from users or services must pass through here before it is inserted into the page. */
export function sanitizeHtml(html: unknown): string {
  if (typeof html !== 'string') return ''
  // Skip plain text to save time: lists show hundreds of titles and names.
  return /[<&]/.test(html) ? DOMPurify.sanitize(html, config) : html
}
