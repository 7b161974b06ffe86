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

/** The reader is taken to read on downwards: the bubble then offers the end. */
export const scrollHeadingDown = ref(true)
export const commentListScrollable = ref(false)
/** Off while a page loads: what moves the list then is not the reader. */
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
  /** Id of what was sent. */
  data: Id
}

const wait = (ms: number) => new Promise((resolve) => window.setTimeout(resolve, ms))
const nextFrame = () => new Promise((resolve) => window.requestAnimationFrame(resolve))

/** Upper edge of what the reader sees of the list. */
function visibleTop(box: HTMLElement): number {
  const header = findPageHeader(Boolean(videoField.value))
  // Without a header the phone's own bar lies over the list.
  const bar = header?.getBoundingClientRect().bottom ?? (Number.parseFloat(safeAreaTop.value) || 0)
  return Math.max(box.getBoundingClientRect().top, bar)
}

/** The reader has the first comments behind them. */
function isHeaderAbove(): boolean {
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
    // The PC site scrolls the frame itself, from its start.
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

/** The momentum of a swipe overruns a position that is set meanwhile on iPhones. */
export async function listAtRest(): Promise<void> {
  while (isIOS() && performance.now() - lastMove < 150) await wait(50)
}

export function findFirstInView(box: HTMLElement | null): HTMLElement | undefined {
  const edge = box ? visibleTop(box) : 0
  const cards = Array.from(box?.querySelectorAll<HTMLElement>('[data-comment-id]') ?? [])
  return cards.find((card) => card.getBoundingClientRect().bottom > edge)
}

/** Remembers what the reader sees; the answer brings it back to where it was on the screen. */
export function markPlace(): () => void {
  const box = findScrollBox()
  const anchor = findFirstInView(box)
  const before = anchor?.getBoundingClientRect().top ?? 0
  return () => {
    if (!box || !anchor?.isConnected) return
    const moved = anchor.getBoundingClientRect().top - before
    if (moved) box.scrollTop += moved
  }
}

/** Makes a change above the list's visible part without moving what the reader sees. */
export async function keepView(change: () => void): Promise<void> {
  const restore = markPlace()
  change()
  await nextTick()
  restore()
}

export function scrollToCommentArea(): void {
  const area = findCommentArea()
  if (area) scrollToNextFrame(findScrollBox(), { top: area.offsetTop })
}

/** After another list has replaced the one on screen, which may have hidden the post above it. */
export async function scrollToNewList(hidPost: boolean): Promise<void> {
  await nextTick()
  if (hidPost || isHeaderAbove()) scrollToCommentArea()
}

export const scrollCommentsToTop = () => scrollToNextFrame(findScrollBox(), { top: 0 })

export function scrollCommentsToBottom(): void {
  const box = findScrollBox()
  if (box) scrollToNextFrame(box, { top: box.scrollHeight })
}

/** A list that stands exactly at its end would stay there, under everything that is added. */
export async function nudgeCommentScroll(): Promise<void> {
  await nextTick()
  const box = findScrollBox()
  if (box && box.scrollTop > 0 && box.scrollTop + box.clientHeight === box.scrollHeight) {
    box.scrollTop -= 1
  }
}

/** Scrolls just as far as it takes to see the element's lower edge. */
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

/** The list has changed under a reader who does not scroll. */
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
