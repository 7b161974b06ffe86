/**
 * Review states of a post as numbers, with a type for them.
 */
export const WAITS_FOR_REVIEW = 0
export const PUBLISHED = 1
/** Deleted or rejected. */
export const REMOVED = 2

export type ReviewStatus = typeof WAITS_FOR_REVIEW | typeof PUBLISHED | typeof REMOVED
