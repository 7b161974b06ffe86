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

export async function openActionSheet(actions: SheetAction[], cancelText = ''): Promise<void> {
  actionSheetActions.value = actions
  actionSheetCancelText.value = cancelText
  actionSheetVisible.value = true
  try {
    const { default: component } = await import('./ActionSheet.vue')
    // Mount it again each time, so that it covers overlays that were opened since the last time.
    removeLast()
    if (actionSheetVisible.value) removeLast = mountComponent({ component }).remove
  } catch (error) {
    hideActionSheet()
    throw error
  }
}
