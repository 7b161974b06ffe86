/** Of posts, comments, replies and media. The build writes the bare numbers where the names stand. */
export const WAITS_FOR_REVIEW = 0
export const PUBLISHED = 1
/** Deleted or rejected. */
export const REMOVED = 2

export type ReviewStatus = typeof WAITS_FOR_REVIEW | typeof PUBLISHED | typeof REMOVED
