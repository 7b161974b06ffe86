/*
 * Derives what the viewer may do with the shown post; outside previews, a missing topic grants no
 * right.
 */
import { computed } from 'vue'
import { hasLoaded, isGuest } from '../state/session'
import { isBasicMode } from '../user/user'
import { isPreview, topic } from './screen'

/** Previews show the buttons for likes and sharing, but these do nothing there. */
export const canLike = computed(() => {
  const { allowLike, isDisableLike } = topic.value ?? {}
  return isPreview.value || Boolean(allowLike && !isDisableLike && !isBasicMode.value)
})
export const canShare = computed(() => isPreview.value || topic.value?.isSharable === 1)

/**
 * includes compares strictly, so Number lets the text "2" match too; a missing status becomes NaN
 * and does not match.
 */
export const isArchived = computed(() => [2, 3].includes(Number(topic.value?.delSunsetStatus)))
export const canFavorite = computed(
  () => hasLoaded.value && !isGuest.value && !isArchived.value && topic.value?.allowFavorite === 1,
)
