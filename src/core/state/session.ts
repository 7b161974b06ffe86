import { ref } from 'vue'

/**
 * 1 before the first request for the user's record. Also true if that request has failed: check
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
