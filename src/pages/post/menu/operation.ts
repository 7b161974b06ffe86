import type { Ref } from 'vue'
import { host } from '#host'
import {
  type ConfirmOptions,
  confirmDialog,
  moderatorStyle,
} from '../../../components/overlays/confirmDialog'
import { loadTopicDetail, topic } from '../../../core/post'
import type { Post } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'
import { showOperationError } from '../../../core/requests/failureToasts'
import { showWait } from '../../../core/requests/showWait'
import { makeSure } from '../../../core/requests/unheard'
import { text } from '../../../locales'

interface Operation<T> {
  question: (post: Post) => string
  /** Look of the question; moderators have one of their own. */
  style?: ConfirmOptions
  request: (post: Post) => Promise<ResponseEnvelope<T>>
  /** For answers that must bring something; without it the status decides. */
  isDone?: (answer: ResponseEnvelope<T>) => boolean
  /** What of the post changes with it, and tells of it when the answer gets lost. */
  shownBy?: (post: Post) => unknown
  /** What happens after; by default the post comes anew, with what is allowed now. */
  after?: (post: Post, answer: ResponseEnvelope<T>) => unknown
  /** Milliseconds that the success stays in sight. */
  toastTime?: number
  /** Set from the answer to the question until everything is done. */
  busy?: Ref<boolean>
}

/** Loads the post again, unless the reader has gone on to another one. */
export async function reloadPost({ uuid }: Post): Promise<void> {
  if (topic.value?.uuid === uuid) await loadTopicDetail()
}

/** Asks, sends, says that it worked. It is about the post on screen when the question was asked. */
export function operation<T = null>({
  question,
  style = moderatorStyle,
  request,
  isDone = ({ status }) => status === '0',
  shownBy = question,
  after = reloadPost,
  toastTime,
  busy,
}: Operation<T>): () => Promise<void> {
  return async () => {
    const post = topic.value
    if (!post || busy?.value) return
    if (!(await confirmDialog({ ...style, message: question(post) }))) return
    if (busy) busy.value = true
    const shows = (now: Post) => now.uuid === post.uuid && shownBy(now) !== shownBy(post)
    const answer = await showWait(makeSure(request(post), () => loadTopicDetail(), shows))
    if (isDone(answer)) {
      host.showToastMessage({ message: text('detail.operationSucceeded'), time: toastTime })
      await after(post, answer)
    } else {
      const { status, message } = answer
      // An answer that lacks what it should bring still says "success".
      showOperationError({ status, message: status === '0' ? '' : message })
    }
    if (busy) busy.value = false
  }
}
