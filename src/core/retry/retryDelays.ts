// Milliseconds before each automatic retry. A list contains one delay for each retry.

/** GET requests. Long enough for a short network failure to pass. */
export const REQUEST_DELAY = 1000

/** Failed requests in `retryRegistry`, such as those of the current post. */
export const REGISTRY_DELAY = 3000

/** The script of a page that the user opens. If the last retry fails, an error is shown. */
export const PAGE_FILE_DELAYS = [1000, 2000]

export const LAZY_IMAGE_DELAYS = [2000, 8000, 30_000]

/** Plain `<img>` elements, such as emojis in a text. */
export const PLAIN_IMAGE_DELAYS = [400, 1600, 6400, 25_600]

/** The script that reports page views. */
export const TRACKER_DELAYS = [1000, 2000, 4000, 8000]

/** Checks whether a slow service has made a change, although it has sent no response. */
export const CHANGE_CHECK_DELAY = 2000

/** Everything that is retried until it succeeds. Grows, to spare an overloaded server. */
export const growingDelay = (retries: number): number => Math.min(1000 * 2 ** retries, 30_000)
