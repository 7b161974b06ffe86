import { lateComponent } from '../../core/page/loadAgain'

export { type EnrollmentResult, enrollmentLimits } from './enrollment/limits'

/** The cards of the activity that a post hosts. */
export const BlessingBlock = lateComponent(() => import('./blessing/BlessingBlock.vue'))
