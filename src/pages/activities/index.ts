import { lazyComponent } from '../../core/retry/lazyComponent'

export { type EnrollmentResult, enrollmentLimits } from './enrollment/limits'

/** The cards of the activity that a post hosts. */
export const BlessingBlock = lazyComponent(() => import('./blessing/BlessingBlock.vue'))
