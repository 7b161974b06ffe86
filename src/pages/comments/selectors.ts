/** Apps that show this page may search for the classes in this file: do not rename them. */
export const SCROLL_BOX = '.scroll.comment'
const COMMENT_AREA = '.comment-wrap'
export const LIST_HEADER = '.scroll .commenttop'
export const SHOW_MORE_REPLIES = '.show-more-reply'
const NAV_BAR = '.detail-nav-bar'
const TOP_VIDEO = '.field-video'
const SHORT_VIDEO_HEADER = '.short-video-header'

export const findScrollBox = () => document.querySelector<HTMLElement>(SCROLL_BOX)
export const findCommentArea = () =>
  document.querySelector<HTMLElement>(`${SCROLL_BOX} ${COMMENT_AREA}`)

export function findPageHeader(hasTopVideo: boolean): HTMLElement | null {
  const header = document.querySelector<HTMLElement>(hasTopVideo ? TOP_VIDEO : NAV_BAR)
  if (header || !window.location.href.toLowerCase().includes('#/shortvideo')) return header
  return document.querySelector<HTMLElement>(SHORT_VIDEO_HEADER)
}

/** Compares the ids. A selector with an id from a URL could be invalid, or match other elements. */
const findById = (name: 'commentId' | 'replyId', id: unknown, within: ParentNode) =>
  Array.from(
    within.querySelectorAll<HTMLElement>(
      name === 'commentId' ? '[data-comment-id]' : '[data-reply-id]',
    ),
  ).find((element) => element.dataset[name] === String(id)) ?? null

/** Returns the row of a comment. Rows far from the screen may be empty, to keep the page fast. */
export const findComment = (id: unknown, within: ParentNode = document) =>
  findById('commentId', id, within)
export const findReply = (id: unknown, within: ParentNode = document) =>
  findById('replyId', id, within)
