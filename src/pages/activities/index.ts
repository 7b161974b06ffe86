import { lazyComponent } from '../../core/retry/lazyComponent'

export { type EnrollmentResult, enrollmentLimits } from './enrollment/limits'

/** Shows the gift campaign of a post: its pictures, texts and form. */
export const BlessingBlock = lazyComponent(() => import('./blessing/BlessingBlock.vue'))
