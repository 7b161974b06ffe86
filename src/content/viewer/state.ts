import { ref, shallowRef } from 'vue'
import type { ViewerImage } from '../../core/records'

/** False while a picture is zoomed or pinched: its touches then belong to it, not to the carousel. */
export const viewerSwipeEnabled = ref(true)

/** What the last opening of the viewer showed. */
export const previewImageList = shallowRef<ViewerImage[]>([])
