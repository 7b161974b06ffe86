import { ref } from 'vue'

/** Everybody counts as a guest until the user information says otherwise. */
export const isGuest = ref<boolean | 1>(1)
export const hasLoaded = ref(false)
