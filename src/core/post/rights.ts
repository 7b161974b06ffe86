import { computed } from 'vue'
import { hasLoaded, isGuest } from '../state/session'
import { isBasicMode } from '../user/user'
import { isPreview, topic } from './screen'

/** Previews show all buttons, but these do nothing there. */
export const canLike = computed(() => {
  const { allowLike, isDisableLike } = topic.value ?? {}
  return isPreview.value || Boolean(allowLike && !isDisableLike && !isBasicMode.value)
})
export const canShare = computed(() => isPreview.value || topic.value?.isSharable === 1)

/** Archived posts will disappear from the favourites, so they can't be added. */
export const isArchived = computed(() => [2, 3].includes(Number(topic.value?.delSunsetStatus)))
export const canFavorite = computed(
  () => hasLoaded.value && !isGuest.value && !isArchived.value && topic.value?.allowFavorite === 1,
)
