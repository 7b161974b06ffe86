import { ref } from 'vue'

/**
 * Also true (or 1) while the user is unknown, for example after a failed request. Check
 * `isKnownGuest` before you refuse something to a guest.
 */
export const isGuest = ref<boolean | 1>(1)
/** True after the first request for the user's record, even if it has failed. */
export const hasLoaded = ref(false)
/** True if the service has confirmed that the user is not signed in. */
export const isKnownGuest = ref(false)
/** True if a guest has signed in since the page was opened. */
export const hasSignedIn = ref(false)
/** True if the service refuses the user's record, for example for a disabled account. */
export const isRefused = ref(false)

export const isUserKnown = (): boolean => !isGuest.value || isKnownGuest.value || isRefused.value
