import { ref } from 'vue'
import { host } from '#host'

/** While this is true, closing the page only ends full screen. */
export const isVideoFullscreen = ref(false)
export const fullscreenVideoId = ref('')

export function setVideoFullscreen(on: boolean, id = ''): void {
  fullscreenVideoId.value = on ? id : ''
  if (on) host.enterLandscape()
  else host.leaveLandscape()
  isVideoFullscreen.value = Boolean(on)
}
