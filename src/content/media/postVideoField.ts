import { computed } from 'vue'
import { topic, videoField } from '../../core/post'
import type { PostVideo } from '../../core/records'
import { parseJsonSafe } from '../../core/text/markupText'

/** The main video of a video post. Its data is in a field of the post and in the list `videos`. */
export const postVideoField = computed<PostVideo | null>(() => {
  const value = parseJsonSafe<PostVideo>(videoField.value?.fieldValue ?? '')
  if (!value || typeof value !== 'object') return null
  return { ...value, ...topic.value?.videos?.find(({ id }) => id === value.id) }
})

export const bulletCommentsAllowed = computed(() => {
  const { openSubtitles, allowSendSubtitles } = postVideoField.value ?? {}
  const { isLock, allowReply } = topic.value ?? {}
  return Boolean(
    openSubtitles && Number(allowSendSubtitles) === 1 && Number(isLock) !== 1 && allowReply,
  )
})
