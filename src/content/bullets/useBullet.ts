/*
 * Gathers the bullet functions and their shared state into one object, so all callers of
 * `useBullet` work on the same video and input.
 */
import { initBullet, videoEvent } from './followPlayer'
import { httpGetSubtitle } from './loadBullets'
import { checkSendBullet, sendBullet } from './sendBullet'
import { barrageSocket } from './socket'
import {
  bulletFieldFocus,
  bulletRef,
  bulletStateData,
  findTNumData,
  resetVideoState,
  setData,
  showBulletLoading,
} from './state'

function setMaskId(maskId: string): void {
  bulletStateData.maskId = maskId
}

function showHideBullet(): void {
  const isShown = !bulletStateData.showBullet
  bulletStateData.showBullet = isShown
  if (isShown) bulletStateData.qzBullet?.show()
  else bulletStateData.qzBullet?.hide()
}

/**
 * The layer and player are cleared by hand, because `resetVideoState` restores only the fields of
 * a video. `showBullet` and `maskId` keep their values.
 */
function stopBullets(): void {
  barrageSocket.destroy()
  bulletStateData.qzBullet?.destroy()
  bulletStateData.qzBullet = null
  bulletStateData.player = null
  bulletFieldFocus.value = false
  resetVideoState()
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

export const useBullet = () => service
