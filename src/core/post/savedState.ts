import { getLocalStorage, removeLocalStorage, setLocalStorage } from '../host/localStorage'
import { getQueryText, getRoutePath } from '../page/url'
import type { Post } from '../records'
import { isStandaloneWeb } from '../user/user'
import { type CommentListState, commentListState } from './commentState'
import { applyTopicDetail } from './load'
import { topic } from './screen'

const findScrollBox = () => document.querySelector('.scroll')

const KEY = 'weixin_ostrel_catch_data'
/** Milliseconds. Older comments are outdated. */
const LIFETIME = 30 * 60 * 1000

interface SavedDetailState {
  topic: Post | null
  commentStates: CommentListState
  scrollTop: number
  savedAt: number
}

/** Marks the page to restore: the history entry survives if the browser discards the document. */
const markHistoryEntry = (savedAt: number) =>
  window.history.replaceState({ ...window.history.state, savedAt }, '')
const isFromThisEntry = ({ savedAt }: Partial<SavedDetailState>) =>
  Boolean(savedAt) && window.history.state?.savedAt === savedAt

/**
 * Stores the post on screen while another page is open, since a phone's browser may discard the
 * document in the meantime. If it does not, the stored copy is deleted.
 */
export async function withSavedDetail<T>(openPage: () => Promise<T>): Promise<T> {
  if (!isStandaloneWeb) return openPage()
  const savedAt = Date.now()
  markHistoryEntry(savedAt)
  setLocalStorage(KEY, {
    topic: topic.value,
    commentStates: commentListState,
    scrollTop: findScrollBox()?.scrollTop ?? 0,
    savedAt,
  } satisfies SavedDetailState)
  const result = await openPage()
  removeLocalStorage(KEY)
  return result
}

/** Works only after going back to the same history entry. Returns false if nothing is restored. */
export function restoreDetailState(): boolean {
  const read = getLocalStorage(KEY)
  if (!isStandaloneWeb || !read.ok) return false
  const saved = read.value as Partial<SavedDetailState> | null
  if (!saved?.topic || saved.topic.uuid !== getQueryText('uuid') || !isFromThisEntry(saved))
    return false
  removeLocalStorage(KEY)
  if (!saved.commentStates || Date.now() - Number(saved.savedAt) > LIFETIME) return false

  const idle = { isLoadingComment: false, isFullLoading: false, topLoading: false }
  Object.assign(commentListState, saved.commentStates, idle, { scrollNotAllowRequest: false })
  if (!topic.value) applyTopicDetail({ status: '0', message: 'success', data: saved.topic }, false)
  // `/index` restores its own scroll position, because parts above that position may load later.
  if (getRoutePath() !== '/index')
    window.setTimeout(() => findScrollBox()?.scrollTo(0, saved.scrollTop ?? 0))
  return true
}
