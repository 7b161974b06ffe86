import { ref } from 'vue'

/**
 * Everybody counts as a guest until the user information says otherwise, also after it was lost.
 * Ask `isKnownGuest` before you turn somebody away.
 */
export const isGuest = ref<boolean | 1>(1)
/** The user information was asked for once; its answer may have been lost. */
export const hasLoaded = ref(false)
/** The service itself has said that nobody is signed in. */
export const isKnownGuest = ref(false)
/** The service won't say who this is, however often it is asked: a disabled account, for one. */
export const isRefused = ref(false)

export const isUserKnown = (): boolean => !isGuest.value || isKnownGuest.value || isRefused.value
