import { initBullet, videoEvent } from './followPlayer'
import { httpGetSubtitle } from './loadBullets'
import { checkSendBullet, sendBullet } from './sendBullet'
import { barrageSocket } from './socket'
import {
  bulletFieldFocus,
  bulletRef,
  bulletStateData,
  findTNumData,
  forgetVideo,
  setData,
  showBulletLoading,
} from './state'

function setMaskId(maskId: string): void {
  bulletStateData.maskId = maskId
}

/** They fly on while they are hidden. */
function showHideBullet(): void {
  const isShown = !bulletStateData.showBullet
  bulletStateData.showBullet = isShown
  if (isShown) bulletStateData.qzBullet?.show()
  else bulletStateData.qzBullet?.hide()
}

/** For the page that closes: nothing of its video may go on. */
function stopBullets(): void {
  barrageSocket.destroy()
  bulletStateData.qzBullet?.destroy()
  bulletStateData.qzBullet = null
  bulletStateData.player = null
  bulletFieldFocus.value = false
  forgetVideo()
}

const service = {
  bulletFieldFocus,
  bulletRef,
  bulletStateData,
  checkSendBullet,
  findTNumData,
  httpGetSubtitle,
  initBullet,
  sendBullet,
  setData,
  setMaskId,
  showBulletLoading,
  showHideBullet,
  stopBullets,
  videoEvent,
}

/** The bullet comments of the video on the page. */
export const useBullet = () => service
