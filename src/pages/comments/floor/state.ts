import { ref } from 'vue'

/** All replies of one comment fill the page. */
export const isFloorPage = ref(false)
