import type { Ref } from 'vue'
import { confirmAndSend } from '../../../components/overlays/confirmAndSend'
import { type ConfirmOptions, moderatorStyle } from '../../../components/overlays/confirmDialog'
import { loadTopicDetail, topic } from '../../../core/post'
import type { Post } from '../../../core/records'
import type { ResponseEnvelope } from '../../../core/requests'

interface Operation<T> {
  question: (post: Post) => string
  style?: ConfirmOptions
  request: (post: Post) => Promise<ResponseEnvelope<T>>
  /** Returns whether the request has succeeded. By default the response's `status` decides. */
  isDone?: (response: ResponseEnvelope<T>) => boolean
  /**
   * Returns the state that the request changes, to check its success if no response comes. By
   * default this is `question`: for an action that turns something on or off, its text depends on
   * the state.
   */
  shownBy?: (post: Post) => unknown
  /** By default the post is reloaded, as the user's permissions may have changed too. */
  after?: (post: Post, response: ResponseEnvelope<T>) => unknown
  /** How many milliseconds the success message is shown. */
  toastTime?: number
  /** True from the user's consent until `after` has finished. */
  busy?: Ref<boolean>
}

export async function reloadPost({ uuid }: Post): Promise<void> {
  if (topic.value?.uuid === uuid) await loadTopicDetail()
}

export function operation<T = null>({
  question,
  style = moderatorStyle,
  request,
  isDone,
  shownBy = question,
  after = reloadPost,
  toastTime,
  busy,
}: Operation<T>): () => Promise<void> {
  return async () => {
    const post = topic.value
    if (!post || busy?.value) return
    const response = await confirmAndSend({
      question: { ...style, message: question(post) },
      send() {
        if (busy) busy.value = true
        return request(post)
      },
      reload: () => loadTopicDetail(),
      isChanged: (now: Post) => now.uuid === post.uuid && shownBy(now) !== shownBy(post),
      isDone,
      toastTime,
    })
    if (response) await after(post, response)
    if (busy) busy.value = false
  }
}
