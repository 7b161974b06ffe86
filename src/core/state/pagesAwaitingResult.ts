import { ref } from 'vue'

/**
 * Route paths of pages that have opened another page in the same document and wait for the user to
 * come back. They stay mounted, so that their input and scroll position aren't lost.
 */
export const pagesAwaitingResult = ref<string[]>([])
