import type { EnrollmentActivity } from '../../../core/records'
import { toMillis } from '../../../core/text/dates'
import { text } from '../../../locales'

/** Result of the enrolment page after the user has enrolled or cancelled. */
export interface EnrollmentResult {
  flag: true
  isEnrolled: boolean
}

const NO_LIMIT = 99999999

export function enrollmentLimits(activity: EnrollmentActivity | null | undefined) {
  const { enroleLimitTime, enroleLimitNumber, enrolledNumber } = activity ?? {}
  const limit = Number(enroleLimitNumber) || 0
  const enrolled = Number(enrolledNumber) || 0
  const isNumber = typeof enroleLimitNumber === 'number'
  return {
    isEnded: Date.now() > toMillis(enroleLimitTime),
    isFull: limit > 0 && limit <= enrolled,
    quota: limit ? `${limit}${isNumber ? text('detail.person') : ''}` : '不限',
    /** Highest number of people that the user can enrol. */
    joinNumberMax: Math.min((isNumber && limit ? limit : NO_LIMIT) - enrolled, NO_LIMIT),
  }
}
