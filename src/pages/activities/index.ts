import { defineAsyncComponent } from 'vue'

export { type EnrollmentResult, enrollmentLimits } from './enrollment/limits'

/** The cards of the activity that a post hosts. */
export const BlessingBlock = defineAsyncComponent(() => import('./blessing/BlessingBlock.vue'))
