/*
 * Opens a menu for one picture of the viewer, provided that the post allows sharing or saving and
 * basic mode is off.
 */
import { mountComponent } from '../../components/overlays/mountComponent'
import { canShare, topic, windowofAdministration } from '../../core/post'
import { isBasicMode } from '../../core/user/user'
import PictureMenu from './PictureMenu.vue'
import { previewImageList } from './state'

export function openImagePopMenu(id: string): void {
  const { isHide, watermark, title } = topic.value ?? {}
  const shareable = !windowofAdministration.value && canShare.value
  // A missing `watermark` gives NaN, which isn't above 0, so it doesn't prevent saving.
  const canSave = !isHide && !(Number(watermark) > 0)
  if (isBasicMode.value || !(shareable || canSave)) return
  // An unknown id gives an empty object, and the menu still opens.
  const picture = previewImageList.value.find((image) => String(image.id) === id) ?? {}
  mountComponent({ component: PictureMenu, props: { picture, shareable, canSave, title } })
}
