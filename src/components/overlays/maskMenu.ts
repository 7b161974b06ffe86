/*
 * Opens a menu as an overlay of its own and returns the handles to it.
 */
import MaskMenu, { type MaskMenuOption } from './MaskMenu.vue'
import { type MountedOverlay, mountComponent } from './mountComponent'

export type { MaskMenuOption }

export const openMaskMenu = (options: MaskMenuOption[]): MountedOverlay =>
  mountComponent({ component: MaskMenu, props: { options } })
