import { ref } from 'vue'

/**
 * Route paths of the pages that wait for the result of a page opened in the same document. The
 * application keeps them alive, as a host does, so that the result finds the form it belongs to.
 */
export const pagesAwaitingResult = ref<string[]>([])
