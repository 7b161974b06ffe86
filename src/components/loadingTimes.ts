/** Milliseconds of loading or sending after which a text asks the user to wait. */
export const SLOW_LOADING_DELAY = 4000
/** Milliseconds after which a page or list reports that loading has failed. */
export const LOADING_TIMEOUT = 7000
