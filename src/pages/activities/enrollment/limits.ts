/*
 * Derives from an activity whether enrollment has ended or is full, the quota text and how many
 * people may still join.
 */
import type { EnrollmentActivity } from '../../../core/records'
import { toMillis } from '../../../core/text/dates'
import { text } from '../../../locales'

export interface EnrollmentResult {
  flag: true
  isEnrolled: boolean
}

const NO_LIMIT = 99999999

export function enrollmentLimits(activity: EnrollmentActivity | null | undefined) {
  const { enroleLimitTime, enroleLimitNumber, enrolledNumber } = activity ?? {}
  const limit = Number(enroleLimitNumber) || 0
  const enrolled = Number(enrolledNumber) || 0
  // Only a limit sent as a number caps `joinNumberMax`: 50 with 48 enrolled leaves 2. `isFull`
  // respects a limit sent as text too.
  const isNumber = typeof enroleLimitNumber === 'number'
  return {
    isEnded: Date.now() > toMillis(enroleLimitTime),
    isFull: limit > 0 && limit <= enrolled,
    quota: limit ? `${limit}${isNumber ? text('detail.person') : ''}` : '不限',
    joinNumberMax: Math.min((isNumber && limit ? limit : NO_LIMIT) - enrolled, NO_LIMIT),
  }
}
