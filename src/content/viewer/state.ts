import { ref, shallowRef } from 'vue'
import type { ViewerImage } from '../../core/records'

/** False while a picture is zoomed or pinched, because it handles all touches then. */
export const viewerSwipeEnabled = ref(true)

export const previewImageList = shallowRef<ViewerImage[]>([])
