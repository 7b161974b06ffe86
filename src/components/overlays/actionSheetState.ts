/*
 * Keeps the state of the single action sheet in module-level refs, shared by the code that opens
 * it and its component.
 */
import { ref, shallowRef } from 'vue'

export interface SheetAction {
  name: string
  fn?: (action: SheetAction) => void
  color?: string
  subname?: string
  disabled?: boolean
  [more: string]: unknown
}

export const actionSheetActions = shallowRef<SheetAction[]>([])
export const actionSheetVisible = ref(false)
export const actionSheetCancelText = ref('')

export function hideActionSheet(): void {
  actionSheetVisible.value = false
}

export function selectActionSheetItem(action: SheetAction): void {
  // Hide first: `fn` may open another sheet, which would otherwise be hidden.
  hideActionSheet()
  if (typeof action.fn === 'function') action.fn(action)
}
