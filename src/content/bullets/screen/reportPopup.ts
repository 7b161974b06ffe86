/*
 * Builds the report popup of a bullet and calculates its place within the layer: below the bullet
 * if it fits there, otherwise above.
 */
import reportPicture from '../../../assets/bullet-report.svg'

interface Size {
  width: number
  height: number
}
interface Box extends Size {
  left: number
  top: number
}

const DISTANCE = 10

export function placePopup(bullet: Box, layer: Size, popup: Size) {
  const below = bullet.top + bullet.height + DISTANCE
  const isBelow = below + popup.height <= layer.height
  // Centres on the visible part of the bullet: with left -90 and width 100 that is 0 to 10. The
  // result is then limited to the layer.
  const start = Math.max(0, bullet.left)
  const end = Math.min(layer.width, bullet.left + bullet.width)
  const centred = (start + end - popup.width) / 2
  return {
    side: isBelow ? 'bottom' : 'top',
    top: isBelow ? below : bullet.top - popup.height - DISTANCE,
    left: Math.max(0, Math.min(centred, layer.width - popup.width)),
  }
}

export function createPopup(picture = reportPicture): HTMLElement {
  const popup = document.createElement('div')
  const icon = document.createElement('img')
  icon.src = picture
  icon.alt = ''
  popup.append(icon, '举报')
  return popup
}
