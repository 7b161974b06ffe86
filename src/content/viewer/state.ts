import { ref, shallowRef } from 'vue'
import type { ViewerImage } from '../../core/records'

/** False while a picture is zoomed or pinched, because it handles all touches then. */
export const viewerSwipeEnabled = ref(true)

/** The pictures that the viewer showed last. */
export const previewImageList = shallowRef<ViewerImage[]>([])
