import { lazyComponent } from '../../core/retry/lazyComponent'

export { type EnrollmentResult, enrollmentLimits } from './enrollment/limits'

/** Shows the gift campaign of a post. Its button opens the application form on another page. */
export const BlessingBlock = lazyComponent(() => import('./blessing/BlessingBlock.vue'))
