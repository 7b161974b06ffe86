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
const overlayClass = /^(?:van-|(?:htmlfullLoading|qz-toast|ellipsis-tooltip)$)/i

DOMPurify.addHook('beforeSanitizeElements', (node) => {
  // Content must not restyle the page. SVG icons need their styles.
  if (node.nodeName.toLowerCase() === 'style' && !(node as Element).closest('svg')) {
    node.parentNode?.removeChild(node)
  }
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
