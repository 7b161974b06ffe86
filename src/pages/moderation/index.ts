export { auditCheckApi, auditDeleteApi, auditTaskApi } from './adminDelete/api'
export type { AdminDeletePreset } from './adminDelete/deletion'
export { useDeleteReasons } from './adminDelete/useDeleteReasons'
export { default as ChoiceButtons } from './ChoiceButtons.vue'
export {
  buildDeleteRequest,
  chooseReason,
  type DeletionChoices,
  emptyChoices,
  OTHER,
} from './deletion/choices'
export { default as ScoreFields } from './deletion/ScoreFields.vue'
export { default as FormLabel } from './FormLabel.vue'
export { default as FormPage } from './FormPage.vue'
export { default as FormTip } from './FormTip.vue'
export { taskStatusDialog } from './taskProgress/taskStatusDialog'
