/*
 * Derives the admin flags of the shown post; both are false in previews and while topic is empty.
 */
import { computed } from 'vue'
import { WAITS_FOR_REVIEW } from '../records/reviewStatus'
import { adminMode } from '../user/user'
import { isPreview, topic } from './screen'

export const isAdminMode = computed(
  () => adminMode.value && Boolean(topic.value?.isAdmin) && !isPreview.value,
)
export const isPendingReview = computed(
  () => isAdminMode.value && topic.value?.status === WAITS_FOR_REVIEW,
)
