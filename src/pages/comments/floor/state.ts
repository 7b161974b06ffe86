import { ref } from 'vue'

/** The page shows one comment with all its replies. */
export const isFloorPage = ref(false)
