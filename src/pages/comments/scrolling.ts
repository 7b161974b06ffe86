import { nextTick, ref } from 'vue'
import { scrollToNextFrame } from '../../core/page/scrollToNextFrame'
import { isIOS } from '../../core/page/userAgent'
import {
  commentListState,
  commentScrollMemoryEnabled,
  hasEarlierComments,
  videoField,
} from '../../core/post'
import type { Id } from '../../core/records'
import { safeAreaTop } from '../../core/state/app'
import { inIframe } from '../../core/user/user'
import {
  findComment,
  findCommentArea,
  findPageHeader,
  findReply,
  findScrollBox,
  LIST_HEADER,
  SHOW_MORE_REPLIES,
} from './selectors'
import { CommentSortBy } from './sortOrder'

/** The floating button jumps to the end of the list if this is true, otherwise to its start. */
export const scrollHeadingDown = ref(true)
export const commentListScrollable = ref(false)
/** False while comments load: the list then moves without the user scrolling. */
export const scrollTrackingEnabled = ref(true)

export interface ScrollPosition {
  direction?: 'down' | 'up'
  clientHeight: number
  scrollHeight: number
  scrollTop: number
}

export interface NewText {
  commentId?: Id
  replyId?: Id
  /** Id of the sent comment or reply. */
  data: Id
}

const wait = (ms: number) => new Promise((resolve) => window.setTimeout(resolve, ms))
const nextFrame = () => new Promise((resolve) => window.requestAnimationFrame(resolve))

function visibleTop(box: HTMLElement): number {
  const header = findPageHeader(Boolean(videoField.value))
  // Without a header, the phone's status bar covers the top of the list.
  const bar = header?.getBoundingClientRect().bottom ?? (Number.parseFloat(safeAreaTop.value) || 0)
  return Math.max(box.getBoundingClientRect().top, bar)
}

function isListHeaderScrolledAway(): boolean {
  const box = findScrollBox()
  const header = document.querySelector(LIST_HEADER)
  return Boolean(box && header && header.getBoundingClientRect().bottom < visibleTop(box))
}

export async function scrollToComment(
  target: { commentId?: Id; replyId?: Id; showTop?: boolean } = {},
): Promise<void> {
  if (target.commentId || target.replyId) commentScrollMemoryEnabled.value = true
  await wait(40)
  await nextTick()
  await nextFrame()
  const box = findScrollBox()
  if (!box) return
  const { commentId, replyId, showTop } = target
  const card = replyId ? findReply(replyId, box) : commentId ? findComment(commentId, box) : null
  if (card) {
    // The PC site, which shows this page in an iframe, expects a list in the normal order to be
    // scrolled to its top, not to the comment.
    const startsAtTop = inIframe && commentListState.sortBy === CommentSortBy.NORMAL
    const top = box.scrollTop + card.getBoundingClientRect().top - visibleTop(box)
    box.scrollTo({ top: startsAtTop ? 0 : top - (showTop ? 50 : 0) })
  }
  await wait(10)
  scrollTrackingEnabled.value = true
  recheckScrollDirection()
}

let lastMove = 0
export function noteListMove(): void {
  lastMove = performance.now()
}

/**
 * On iPhones, waits until the list has stopped moving: the momentum of a swipe would override a
 * scroll position that is set meanwhile.
 */
export async function waitForScrollEnd(): Promise<void> {
  while (isIOS() && performance.now() - lastMove < 150) await wait(50)
}

export function findFirstInView(box: HTMLElement | null): HTMLElement | undefined {
  const edge = box ? visibleTop(box) : 0
  const cards = Array.from(box?.querySelectorAll<HTMLElement>('[data-comment-id]') ?? [])
  return cards.find((card) => card.getBoundingClientRect().bottom > edge)
}

/**
 * Remembers where the first visible comment is on the screen. Call the returned function after a
 * change of the list to scroll the comment back there.
 */
export function rememberPosition(): () => void {
  const box = findScrollBox()
  const anchor = findFirstInView(box)
  const before = anchor?.getBoundingClientRect().top ?? 0
  return () => {
    if (!box || !anchor?.isConnected) return
    const moved = anchor.getBoundingClientRect().top - before
    if (moved) box.scrollTop += moved
  }
}

export async function keepView(change: () => void): Promise<void> {
  const restore = rememberPosition()
  change()
  await nextTick()
  restore()
}

export function scrollToCommentArea(): void {
  const area = findCommentArea()
  if (area) scrollToNextFrame(findScrollBox(), { top: area.offsetTop })
}

/**
 * Call this after a new list has replaced the old one. `hidPost`: the old list didn't start with
 * the first comment, so the page hid the post above it. Now the post is back and pushes the new
 * list down.
 */
export async function scrollToNewList(hidPost: boolean): Promise<void> {
  await nextTick()
  if (hidPost || isListHeaderScrolledAway()) scrollToCommentArea()
}

export const scrollCommentsToTop = () => scrollToNextFrame(findScrollBox(), { top: 0 })

export function scrollCommentsToBottom(): void {
  const box = findScrollBox()
  if (box) scrollToNextFrame(box, { top: box.scrollHeight })
}

/**
 * Call this before comments are added. If the list is exactly at its end, the browser may keep it
 * there, and the user would miss the new comments. Scrolling up by one pixel prevents that.
 */
export async function nudgeCommentScroll(): Promise<void> {
  await nextTick()
  const box = findScrollBox()
  if (box && box.scrollTop > 0 && box.scrollTop + box.clientHeight === box.scrollHeight) {
    box.scrollTop -= 1
  }
}

function revealInCommentList(element: Element): void {
  const box = findScrollBox()
  if (!box) return
  const hidden = element.getBoundingClientRect().bottom - box.getBoundingClientRect().bottom
  if (hidden > 0) scrollToNextFrame(box, { top: box.scrollTop + hidden })
}

const isTallerThan = (box: HTMLElement, element: HTMLElement) =>
  element.offsetHeight > box.offsetHeight

export function scrollToNewComment({ data }: NewText): void {
  const box = findScrollBox()
  const card = box && findComment(data, box)
  if (card && isTallerThan(box, card)) void scrollToComment({ commentId: data })
  else scrollCommentsToBottom()
}

export function scrollToNewReply({ commentId, data }: NewText): void {
  const box = findScrollBox()
  const comment = box && findComment(commentId, box)
  if (!comment) return
  const reply = findReply(data, comment)
  if (reply && isTallerThan(box, reply)) void scrollToComment({ replyId: data })
  else {
    const shown = reply ?? comment.querySelector(SHOW_MORE_REPLIES)
    if (shown) revealInCommentList(shown)
  }
}

export function onCommentListScroll(position: ScrollPosition): void {
  const { direction, clientHeight, scrollHeight, scrollTop } = position
  if (!direction || !scrollTrackingEnabled.value) return
  commentListScrollable.value = scrollHeight > clientHeight
  if (!commentListScrollable.value) return
  const { hasNext, hasWaterNext } = commentListState
  const isAtEnd = scrollTop + clientHeight > scrollHeight - 5 && !hasNext && !hasWaterNext
  const isAtStart = scrollTop === 0 && !hasEarlierComments.value
  scrollHeadingDown.value = !isAtEnd && (isAtStart || direction === 'down')
}

/** Updates the direction of the floating button after the list has changed without scrolling. */
export function recheckScrollDirection(): void {
  window.setTimeout(() => {
    const box = findScrollBox()
    if (!box) return
    const { clientHeight, scrollHeight, scrollTop } = box
    const direction = scrollHeadingDown.value ? 'down' : 'up'
    commentListScrollable.value = scrollHeight > clientHeight
    onCommentListScroll({ direction, clientHeight, scrollHeight, scrollTop })
  }, 20)
}
