import { ref } from 'vue'

/** True while the page on screen shows a single comment with all its replies. */
export const isFloorPage = ref(false)
