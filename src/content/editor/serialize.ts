/*
 * Turns the HTML of an editor into the marker text that is sent, or into HTML that can be stored.
 * For sending, each picture and video placeholder is looked up by id and replaced by a text node,
 * then emojis are replaced, and finally writeLines walks the tree to produce the line feeds. The
 * media nodes are remembered in a set, because after the replacement only their identity tells
 * them from typed text. For storing, placeholders without an upload are removed and the rest stays
 * HTML.
 */
import {
  writeEmojiMarker,
  writeImageMarker,
  writeVideoMarker,
} from '../../core/text/contentMarkers'
import { escapeHtml } from '../../core/text/markupText'
import { busVideoList } from './busVideos'
import type { Editor } from './editor'
import type { EditorContent } from './types'

const MEDIA = 'qz-editor-img, qz-editor-video'

/** Uses a separate document, so that no pictures load and no custom elements start. */
const parse = (html: string): HTMLElement => new DOMParser().parseFromString(html, 'text/html').body

/**
 * Returns an empty string for a picture without uploadRes and for a video without an entry or
 * uuid, so unfinished media leave no trace in the text.
 */
function mediaMarker(editor: Editor, { nodeName, id }: Element, isDownloadable: 0 | 1) {
  if (nodeName === 'QZ-EDITOR-IMG') {
    const uploaded = editor.editorImages.find((image) => image.id === id)?.uploadRes
    return uploaded ? writeImageMarker(uploaded.id, uploaded) : ''
  }
  const video = editor.editorVideos.find((entry) => entry.id === id)
  const uuid = busVideoList.value.find((upload) => upload.id === id)?.uuid
  if (!video || !uuid) return ''
  const { fileName, cover } = video
  return writeVideoMarker({ uuid: String(uuid), cover: cover?.id, fileName, isDownloadable })
}

/**
 * The search for img keeps a paragraph that holds just an emoji, which has no text of its own
 * while the media are being replaced.
 */
const isBlank = (element: Element | null): element is Element =>
  element?.nodeName === 'BR' ||
  (element?.nodeName === 'P' && !element.textContent?.trim() && !element.querySelector('img'))

/**
 * Converts paragraphs and line breaks to line feeds. A paragraph that ends with a picture or video
 * adds none, because some browsers put inserted media into a paragraph that the user hasn't typed.
 */
function writeLines(root: Node, media: Set<Node>): string {
  let out = ''
  let last: 'start' | 'text' | 'media' = 'start'
  // A direct comparison after last = 'start' would not compile, because TypeScript doesn't see
  // that write changes the variable in between.
  const isAfter = (kind: typeof last) => last === kind

  function write(node: Node): void {
    if (node instanceof Text) {
      // Posts don't show tab characters. Spaces keep the columns of a pasted table apart.
      out += escapeHtml(node.data)
        .replace(/[\u00a0\t]/g, ' ')
        .replace(/\u200b/g, '')
      // Blank text leaves the state alone, so spaces after a picture don't count as typed text.
      // The empty marker of a failed upload also ends here.
      if (!node.data.trim()) return
      last = media.has(node) ? 'media' : 'text'
    } else if (node.nodeName === 'BR') {
      out += '\n'
      last = 'start'
    } else if (node.nodeName === 'P' || node.nodeName === 'DIV') {
      writeBlock(node, node.nodeName === 'P' ? '\n\n' : '\n')
    } else node.childNodes.forEach(write)
  }

  function writeBlock(node: Node, end: string): void {
    // Text directly before a block has no line end yet: a, then a div with b, gives a, line feed,
    // b. After a picture nothing is added.
    if (isAfter('text')) out += end
    const before = out
    last = 'start'
    node.childNodes.forEach(write)
    // A paragraph of nothing but breaks or spaces is undone completely. Three empty ones between a
    // and b therefore still give a single gap of two line feeds.
    if (end === '\n\n' && !out.slice(before.length).trim()) out = before
    else if (!isAfter('media')) out += end
    last = 'start'
  }

  root.childNodes.forEach(write)
  // Nested blocks each add their own end, so longer runs are cut to two line feeds.
  return out.replace(/\n{2,}/g, '\n\n').replace(/^\n+|\n+$/g, '')
}

export function serializeEditorHtml(
  editor: Editor,
  html: string,
  isDownloadable: 0 | 1 = 1,
): EditorContent {
  const root = parse(html)
  const media = new Set<Node>()
  // The list from querySelectorAll is static, so replacing elements during the loop skips none.
  for (const element of root.querySelectorAll(MEDIA)) {
    const marker = document.createTextNode(mediaMarker(editor, element, isDownloadable))
    media.add(marker)
    // Drops the empty paragraph or line break on either side of the media, which would otherwise
    // add line feeds around the marker.
    for (const neighbour of [element.previousElementSibling, element.nextElementSibling]) {
      if (isBlank(neighbour)) neighbour.remove()
    }
    element.replaceWith(marker)
  }
  // Has to follow the media loop, because isBlank recognises emojis by their img elements.
  for (const emoji of root.querySelectorAll('img[class="editor-emoji"]')) {
    emoji.replaceWith(writeEmojiMarker(emoji.getAttribute('data') ?? ''))
  }
  const text = writeLines(root, media)
  const checkText = text.replace(/\s/g, '')
  return {
    innerHTML: root.innerHTML,
    innerText: root.textContent ?? '',
    sendText: checkText && text,
    checkText,
  }
}

/**
 * An undefined isDownloadable falls back to the default of 1. The live element takes precedence
 * over the stored html.
 */
export const getEditorContent = (editor: Editor, isDownloadable?: 0 | 1): EditorContent =>
  serializeEditorHtml(editor, editor.editorElement?.innerHTML ?? editor.html, isDownloadable)

export function getUploadedEditorHtml(editor: Editor): string {
  const root = parse(editor.editorElement?.innerHTML ?? editor.html)
  const images = editor.editorImages.filter(({ uploadRes }) => uploadRes)
  // An entry in busVideoList is enough here, whatever its status, while mediaMarker also needs the
  // uuid.
  const videos = editor.editorVideos.filter(({ id }) =>
    busVideoList.value.some((upload) => upload.id === id),
  )
  const uploadedIds = [...images, ...videos].map(({ id }) => id)
  for (const element of root.querySelectorAll(MEDIA)) {
    if (!uploadedIds.includes(element.id)) element.remove()
  }
  return root.innerHTML
}
