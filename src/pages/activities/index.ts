import { lazyComponent } from '../../core/retry/lazyComponent'

export { type EnrollmentResult, enrollmentLimits } from './enrollment/limits'

/** Cards of the gift activity that a post contains. */
export const BlessingBlock = lazyComponent(() => import('./blessing/BlessingBlock.vue'))
