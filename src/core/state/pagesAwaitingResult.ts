import { ref } from 'vue'

/**
 * Route paths of pages that have opened another page in the same document and wait for its result. The
 * application keeps them mounted, so that their input is not lost.
 */
export const pagesAwaitingResult = ref<string[]>([])
