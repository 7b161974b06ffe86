/** Classes by which other parts of the page, and the hosts, find the pieces of the comment area. */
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

/** What lies over the upper end of the list. */
export function findPageHeader(hasTopVideo: boolean): HTMLElement | null {
  const header = document.querySelector<HTMLElement>(hasTopVideo ? TOP_VIDEO : NAV_BAR)
  if (header || !window.location.href.toLowerCase().includes('#/shortvideo')) return header
  return document.querySelector<HTMLElement>(SHORT_VIDEO_HEADER)
}

/** Ids are compared, never built into a selector: they come from outside. */
const findById = (name: 'commentId' | 'replyId', id: unknown, within: ParentNode) =>
  Array.from(
    within.querySelectorAll<HTMLElement>(
      name === 'commentId' ? '[data-comment-id]' : '[data-reply-id]',
    ),
  ).find((element) => element.dataset[name] === String(id)) ?? null

/** The place of a comment in the list; it is there even while the card is not drawn. */
export const findComment = (id: unknown, within: ParentNode = document) =>
  findById('commentId', id, within)
export const findReply = (id: unknown, within: ParentNode = document) =>
  findById('replyId', id, within)
