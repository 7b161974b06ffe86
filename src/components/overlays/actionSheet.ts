import {
  actionSheetActions,
  actionSheetCancelText,
  actionSheetVisible,
  hideActionSheet,
  type SheetAction,
} from './actionSheetState'
import { mountComponent } from './mountComponent'

export * from './actionSheetState'

let removeLast = () => {}

/** One sheet serves the whole page; its widget loads when it is first needed. */
export async function openActionSheet(actions: SheetAction[], cancelText = ''): Promise<void> {
  actionSheetActions.value = actions
  actionSheetCancelText.value = cancelText
  actionSheetVisible.value = true
  try {
    const { default: component } = await import('./ActionSheet.vue')
    // A new one each time, so that it lies above overlays that were opened meanwhile.
    removeLast()
    if (actionSheetVisible.value) removeLast = mountComponent({ component }).remove
  } catch (error) {
    hideActionSheet()
    throw error
  }
}
