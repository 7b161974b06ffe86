import { ref, shallowRef } from 'vue'
import type { ViewerImage } from '../../core/records'

/** False while a picture is zoomed or pinched: then a swipe moves the picture, not the list. */
export const viewerSwipeEnabled = ref(true)

export const previewImageList = shallowRef<ViewerImage[]>([])
