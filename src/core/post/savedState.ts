import { getLocalStorage, removeLocalStorage, setLocalStorage } from '../host/localStorage'
import { getQueryText } from '../page/url'
import type { Post } from '../records'
import { isStandaloneWeb } from '../user/user'
import { type CommentListState, commentListState } from './commentState'
import { applyTopicDetail } from './load'
import { topic } from './screen'

const findScrollBox = () => document.querySelector('.scroll')

const KEY = 'weixin_ostrel_catch_data'
/** Later the comments are old, and the reader has forgotten where they were. */
const LIFETIME = 30 * 60 * 1000

interface SavedDetailState {
  topic: Post | null
  commentStates: CommentListState
  scrollTop: number
  savedAt: number
}

/** Marks this page's step in the browser's history, which outlives the document. */
const markStep = (savedAt: number) =>
  window.history.replaceState({ ...window.history.state, savedAt }, '')
const isStepOf = ({ savedAt }: Partial<SavedDetailState>) =>
  Boolean(savedAt) && window.history.state?.savedAt === savedAt

/**
 * Keeps the post on screen while another page is open. A phone's browser may drop the document
 * meanwhile; otherwise the post lives on and what was kept is thrown away.
 */
export async function withSavedDetail<T>(openPage: () => Promise<T>): Promise<T> {
  if (!isStandaloneWeb) return openPage()
  const savedAt = Date.now()
  markStep(savedAt)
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

/**
 * Shows the post and its comments as they were left, to whoever goes back to that very page; answers
 * whether there was something.
 */
export function restoreDetailState(): boolean {
  const read = getLocalStorage(KEY)
  if (!isStandaloneWeb || !read.ok) return false
  const saved = read.value as Partial<SavedDetailState> | null
  if (!saved?.topic || saved.topic.uuid !== getQueryText('uuid') || !isStepOf(saved)) return false
  removeLocalStorage(KEY)
  if (!saved.commentStates || Date.now() - Number(saved.savedAt) > LIFETIME) return false

  const idle = { isLoadingComment: false, isFullLoading: false, topLoading: false }
  Object.assign(commentListState, saved.commentStates, idle, { scrollNotAllowRequest: false })
  if (!topic.value) applyTopicDetail({ status: '0', message: 'success', data: saved.topic }, false)
  window.setTimeout(() => findScrollBox()?.scrollTo(0, saved.scrollTop ?? 0))
  return true
}
