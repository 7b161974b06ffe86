/**
 * Builds a marker for automated tests: "like" gives "autotest-detail-comment-like", an empty
 * string just the prefix.
 */
export const commentAutotest = (marker: string): string =>
  `autotest-detail-comment${marker && `-${marker}`}`
