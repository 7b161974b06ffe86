/** Milliseconds of loading or sending after which the page asks for patience. */
export const SLOW_LOADING_DELAY = 4000
/** Milliseconds after which a page or list says that loading has failed. */
export const LOADING_TIMEOUT = 7000
