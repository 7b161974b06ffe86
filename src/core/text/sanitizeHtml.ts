import DOMPurify, { type Config } from 'dompurify'

/** A deployment step may put names with commas between them here. */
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

/** Our own elements' attributes; their texts may look like an address with an unknown scheme. */
const isOwnAttribute = (name: string) =>
  name.startsWith('qz-') || ['lastimg', 'imgid', 'videoid', 'stylestr', 'attachid'].includes(name)

/** Classes of the program's own that lay an element over the page. */
const layer = /^(?:van-|(?:htmlfullLoading|qz-toast|ellipsis-tooltip)$)/i

DOMPurify.addHook('beforeSanitizeElements', (node) => {
  // A style sheet outside of an icon would change the whole page.
  if (node.nodeName.toLowerCase() === 'style' && !(node as Element).closest('svg')) {
    node.parentNode?.removeChild(node)
  }
})

DOMPurify.addHook('uponSanitizeAttribute', (element, attribute) => {
  const { attrName, attrValue } = attribute
  if (isOwnAttribute(attrName)) attribute.forceKeepAttr = true
  // The styles of a component are for what itself draws.
  if (attrName.startsWith('data-v-')) attribute.keepAttr = false
  // Icons of this page only: a foreign file could bring anything.
  const isReference = attrName === 'href' || attrName === 'xlink:href'
  if (isReference && element.nodeName.toLowerCase() === 'use' && !attrValue.startsWith('#')) {
    attribute.keepAttr = false
  }
})

DOMPurify.addHook('afterSanitizeAttributes', (element) => {
  // What others wrote stays in its place; it must not lie over the page and its buttons.
  const { style } = element as HTMLElement
  if (style?.position && !/^(static|relative|absolute)$/.test(style.position)) style.position = ''
  const layers = Array.from(element.classList).filter((name) => layer.test(name))
  if (layers.length) element.classList.remove(...layers)
  if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener noreferrer')
})

/** The one way for HTML that others wrote into a page. It is parsed in a document of its own. */
export function sanitizeHtml(html: unknown): string {
  if (typeof html !== 'string') return ''
  // Most titles and names are mere text, and a list shows hundreds of them.
  return /[<&]/.test(html) ? DOMPurify.sanitize(html, config) : html
}
