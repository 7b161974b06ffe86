/** Prefix of the ids of a list's cards. */
export const commentAutotest = (marker: string): string =>
  `autotest-detail-comment${marker && `-${marker}`}`
